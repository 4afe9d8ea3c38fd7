#pragma once

// Removes the downloaded bundles and banners from the device. The next update asks about all of them again.
// False if bundles have stayed behind.
bool ClearDownloadedContent();
void ClearDownloadedBanners();
