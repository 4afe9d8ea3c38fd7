#pragma once

// Gives the folders below the server's clock, the proxy's addresses and the digest of the tables. Called
// once, when the program starts.
void StartNet();
