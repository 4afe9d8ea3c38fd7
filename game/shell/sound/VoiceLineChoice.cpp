/*
 * Collects the candidate lines for an occasion, and for the home screen merges several sources.
 * There, birthdays are asked first: the first one not yet heard today is written to the settings
 * and its lines are returned alone, so the call changes stored state. Otherwise the birthday
 * lines, those of the hour and those of the special window join the card's own.
 */
#include "game/shell/sound/VoiceLineChoice.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/TimePeriod.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/records/UserInfo.h"

namespace {

using enum VoiceLineType;

struct Birthday {
    std::string key;  // of the setting that tells on which day it was last heard
    VoiceLines lines;
};

void Append(VoiceLines& to, const VoiceLines& lines) {
    to.insert(to.end(), lines.begin(), lines.end());
}

// Lines that name a crafted id win; without one, the lines that name no id are left. With lines
// {5, 7} and {}, crafting 5 gives the first and crafting 9 the second. The result can be empty.
VoiceLines LinesAboutCrafted(VoiceLines lines, const std::vector<int>& crafted) {
    VoiceLines particular = lines;
    std::erase_if(particular, [&](const auto& line) {
        return std::ranges::find_first_of(line->paramList, crafted) == line->paramList.end();
    });
    if (!particular.empty()) return particular;
    std::erase_if(lines, [](const auto& line) { return !line->paramList.empty(); });
    return lines;
}

// On the day of joining the birthday is as a rule the one that was filled in, not the player's.
bool HasJoinedToday(const UserInfo& profile) {
    // Both times are brought to the game's zone before the date is taken, or the days could differ
    // around midnight.
    const auto dayOf = [](engine::DateTime time) { return foundationHooks.inGamesZone(time).date(); };
    return dayOf(profile.createdAt) == dayOf(foundationHooks.serverTime());
}

// The order is the priority in HomeLines: the player's birthday, the speaker's own, then those of
// other characters.
std::vector<Birthday> BirthdaysOf(const CardInformation& card) {
    std::vector<Birthday> birthdays;
    const auto add = [&](VoiceLineType type) -> Birthday& {
        return birthdays.emplace_back(Birthday{engine::compose("{0}_{1}", type, card.originIDBind),
                                               CharLinesData::GetDataInfo(card.dialog, type)});
    };
    const auto profile = player().profile();
    if (profile && profile->isTodayBirthday() && !HasJoinedToday(*profile)) add(birthday_toMain);
    const auto celebrants = CharBaseData::GetTodayBirthDayCharList();
    if (std::ranges::any_of(celebrants, [&](const auto& one) { return one->id == card.originIDBind; }))
        add(birthday_toSelf);
    for (const auto& other : celebrants) {
        if (!other->HasOwnThisChar()) continue;
        // The reference points into the vector and the next add may move the elements, so it is
        // used up within this turn.
        Birthday& birthday = add(birthday_toOther);
        // The id gives each celebrant a setting of its own; otherwise hearing one would mark the
        // others as heard.
        birthday.key += "_" + std::to_string(other->id);
        std::erase_if(birthday.lines, [&](const auto& line) { return line->param1 != other->id; });
    }
    // A birthday without lines must go, or HomeLines would mark it as heard and return an empty
    // list.
    std::erase_if(birthdays, [](const Birthday& birthday) { return birthday.lines.empty(); });
    return birthdays;
}

// A line's hours reach from its own start to the next other start in the table.
VoiceLines LinesOfHour(const VoiceLines& lines, int hour) {
    VoiceLines fitting;
    for (auto line = lines.begin(); line != lines.end(); ++line) {
        const int start = (*line)->param1;
        // Rows with the same start share their hours. With starts 6, 6, 12 and 20, hour 7 gives
        // both first rows, hour 13 the third, hour 22 the last, and hour 3 none. This needs the
        // rows in ascending order of start.
        const auto next =
            std::find_if(line, lines.end(), [&](const auto& row) { return row->param1 != start; });
        if (start <= hour && hour < (next == lines.end() ? 24 : (*next)->param1)) fitting.push_back(*line);
    }
    return fitting;
}

bool IsInWindow(const std::string& json, engine::DateTime now) {
    TimePeriod window;
    const engine::JsonResult result = engine::readJson(json, window);
    if (result.failed()) engine::logWarning("home sp time parse error: " + result.message);
    return result.hasValue() && !window.dateBegin.empty() && !window.dateEnd.empty() && window.IsInTime(now);
}

}  // namespace

VoiceLines LinesFor(int id, VoiceLineType type, const VoiceLineWish& wish) {
    VoiceLines lines = CharLinesData::GetDataInfo(id, type);
    if (type == crafting_successful) return LinesAboutCrafted(lines, wish.paramList);
    if (type == enter_gacha && wish.param >= 0)
        Append(lines, CharLinesData::GetDataInfo(id, enter_gacha_with_timeLimit));
    return lines;
}

VoiceLines HomeLines(const CardInformation& card, const std::string& specialWindow) {
    const engine::DateTime now = foundationHooks.serverTime();
    VoiceLines lines = CharLinesData::GetDataInfo(card.id, home);
    for (const Birthday& birthday : BirthdaysOf(card)) {
        // With two birthdays, the first call returns the one, the second call the other, and the
        // third the merged list.
        if (!ClientConfig::AlreadyWatched(birthday.key)) {
            ClientConfig::SetWatched(birthday.key, now);
            return birthday.lines;
        }
        Append(lines, birthday.lines);
    }
    Append(lines, LinesOfHour(CharLinesData::GetDataInfo(card.dialog, home_time), now.onDevice().hour()));
    if (IsInWindow(specialWindow, now)) Append(lines, CharLinesData::GetDataInfo(card.dialog, home_sp));
    return lines;
}
