#pragma once

#include <string>

namespace server {

// The codes that clients tell apart; any other refusal is a warning.
enum class ErrorCode {
    Warning = -1,
    ScreenOutdated = -2,  // clients close the screen, which fetches anew when it opens
    AccountRefused = -3,
    NotEnoughPoints = -20,
    NotEnoughCoins = -101,
    NameRefused = -110
};

// Thrown by a command that can't be done. Nothing that it has changed until then is kept.
struct Refusal {
    std::string caption;  // world/tables/LanguageClient.json/server*.json
    ErrorCode code = ErrorCode::Warning;
    int cdTimeSec = 0;
};

inline void require(bool holds, const char* caption, ErrorCode code = ErrorCode::Warning) {
    if (!holds) throw Refusal{caption, code};
}

// The row of what a command names. Accounts outlive tables: what they hold stays, but can't be used while the
// tables don't have it.
template <class Data, class ID>
auto requireRow(const ID& id) {
    auto row = Data::GetDataInfo(id);
    require(row != nullptr, "server_unknownThing");
    return row;
}

// For what the sender's screen wouldn't have offered, had it known what others have done meanwhile.
inline void requireStill(bool holds, const char* caption) {
    require(holds, caption, ErrorCode::ScreenOutdated);
}

// For what no honest client sends.
inline void requireValid(bool holds) {
    require(holds, "server_badRequest");
}

}  // namespace server
