#pragma once

// Presets the commands that lead to the route, the errands and the collection.
void StartExpeditions();
