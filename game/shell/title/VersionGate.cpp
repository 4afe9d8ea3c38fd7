/*
 * Compares the first two dotted parts of two versions as text and number.
 */
#include "game/shell/title/VersionGate.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"

bool IsVersionAccepted(std::string_view client, std::string_view server) {
    const auto mine = engine::split(client, ".");
    // A server "3.4.7" is cut to "3.4"; "3.4" becomes "3" and is refused.
    const auto wanted = engine::split(server.substr(0, server.rfind('.')), ".");
    if (mine.size() < 2 || wanted.size() < 2 || mine[0] != wanted[0]) return false;
    const auto myMinor = engine::parseInt(mine[1]), wantedMinor = engine::parseInt(wanted[1]);
    return myMinor && wantedMinor && *myMinor >= *wantedMinor;
}
