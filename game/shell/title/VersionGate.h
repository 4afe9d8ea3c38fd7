#pragma once

#include <string_view>

// Whether a client may talk to a server: the first parts of their versions are the same, and the client's
// second part is not behind. The server's last part never counts. Versions that can't be read don't fit.
bool IsVersionAccepted(std::string_view client, std::string_view server);
