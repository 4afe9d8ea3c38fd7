/*
 * Turns the stored profile of a character into what is shown: captions in the current language, an
 * age, and a written birthday. It also answers questions that need live data, namely whether the
 * birthday is today and whether the player owns a card of the character. The table functions build
 * on the rows, so the list of today's birthdays asks each row in turn. A month and day of 0 stand
 * for an unknown birthday throughout.
 */
#include "game/masterdata/cards/CharBaseData.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/foundation/ChineseNumerals.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/Card.h"

std::string CharBaseInformation::GetInfo() const {
    return LanguageLoader::GetCaption(info);
}

std::string CharBaseInformation::GetLastName() const {
    return LanguageLoader::GetCaption(lastName);
}

std::string CharBaseInformation::GetCV() const {
    return LanguageLoader::GetCaption(cv);
}

std::string CharBaseInformation::GetAge() const {
    // An age below 0 is shown as a caption instead of a number.
    std::string text = age < 0 ? Caption::Get("2_lobby_system_Library_c_age_-1") : std::to_string(age);
    if (age_hint.empty()) return text;
    return text + engine::compose(Caption::Get("2_lobby_system_Library_c_age_hint"),
                                  LanguageLoader::GetCaption(age_hint));
}

bool CharBaseInformation::IsTodayBirthday() const {
    if (birthMonth == 0 && birthDay == 0) return false;
    // The date is taken from the server's time in the game's zone, so the clock and zone of the
    // device don't shift a birthday.
    const engine::WallTime today = foundationHooks.inGamesZone(foundationHooks.serverTime());
    return today.month() == birthMonth && today.day() == birthDay;
}

// A card counts if it passes `IsPlayerCard` and its base ID is this row's; the search ends at the
// first such card.
bool CharBaseInformation::HasOwnThisChar() const {
    return std::ranges::any_of(player().myCards(), [&](const std::shared_ptr<Card>& card) {
        return CardData::IsPlayerCard(card->id) && CardData::GetCardBaseID(card->id) == id;
    });
}

std::vector<int> CharBaseData::BaseCharIDList() {
    std::vector<int> ids;
    for (const Row<CharBaseInformation>& row : GetTable())
        if (findRow(row->id) == row) ids.push_back(row->id);
    return ids;
}

Rows<CharBaseInformation> CharBaseData::GetTodayBirthDayCharList() {
    return selectRows([](const CharBaseInformation& row) { return row.IsTodayBirthday(); });
}

std::string CharBaseData::GetBirth(int type, int month, int day) {
    auto none = [] { return Caption::Get("x_calendar_format_none2"); };
    std::string format = Caption::Get(type == 1 ? "x_calendar_format_rco_1" : "x_calendar_format_rco_0");
    // A wholly unknown date has one caption of its own in type 1, while type 0 puts the "none"
    // text in both places of its format.
    if (month == 0 && day == 0)
        return type == 1 ? Caption::Get("x_calendar_format_none") : engine::compose(format, none(), none());
    if (type != 1) return engine::compose(format, month, day);
    // Here each half can be unknown by itself: month 5 with day 0 gives the caption of
    // `x_calendar_month_5` and the "none" text.
    return engine::compose(format,
                           month == 0 ? none() : Caption::Get("x_calendar_month_" + std::to_string(month)),
                           day == 0 ? none() : MiscUtilities::GetCountRefundInfoInChinese(day));
}
