#pragma once

// Removes the downloaded bundles and banners from the device. The next update asks about all of them again.
void ClearDownloadedContent();
