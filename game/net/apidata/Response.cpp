/*
 * Moves the server clock only for a positive time; zero leaves it alone.
 */
#include "game/net/apidata/Response.h"

#include "game/net/ServerUtil.h"

void APIData::Response::SetTimeTicks(int64_t milliseconds) {
    if (milliseconds > 0) ServerUtil::SetServerTime(milliseconds);
}
