#pragma once

// Lets the tables load their icons, pictures and models. Called once, when the program starts.
void StartAssets();
