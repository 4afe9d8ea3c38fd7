/*
 * Replaces tags in angle brackets by the player's data, names from tables and captions. RegText
 * scans the input from left to right, hands the inside of each candidate tag to answerTo and
 * copies the stretches between answered tags unchanged. Without a named profile it turns to
 * RegTex_ProcessAvatarMode instead, which knows only the name being typed.
 */
#include "game/masterdata/language/RegText.h"

#include <optional>
#include <vector>

#include "engine/base/Text.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/AreaNames.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/masterdata/things/ItemData.h"

namespace {

using Answer = std::optional<std::string>;

template <class Data>
Answer nameOf(int id) {
    const auto row = Data::GetDataInfo(id);
    return row ? Answer(row->GetName()) : std::nullopt;
}

Answer cardTitle(int id) {
    const Row<CardInformation> card = CardData::GetDataInfo(id);
    return card ? Answer(card->GetTitle()) : std::nullopt;
}

std::string playerTitle(const UserInfo& profile) {
    return Caption::Get(profile.gender == Gender::FEMALE ? "eventmode_femaleTitle" : "eventmode_maleTitle");
}

// What a tag like "<questName_1_2>" stands for, given what is between its brackets.
Answer answerTo(const std::string& tag, const UserInfo& profile) {
    if (tag == "title") return playerTitle(profile);
    if (tag == "name") return player().GetEventName();
    if (tag.starts_with("key_")) return Caption::Get(tag.substr(4));

    const std::vector<std::string> parts = engine::split(tag, "_");
    // Behind the family only digits and underscores may follow: "cardName_20001" passes,
    // "cardName_2a" gets no answer.
    if (tag.find_first_not_of("_0123456789", parts[0].size()) != std::string::npos) return std::nullopt;
    const std::string family = engine::toLowerAscii(parts[0]);
    // The checks of parts.size() must come before a call, as the place isn't checked here. An
    // unreadable number counts as 0.
    auto number = [&](size_t place) { return engine::parseInt(parts[place]).value_or(0); };
    if (parts.size() == 3)
        return family == "questname" || family == "qusetname" ? questName(number(1), number(2))
                                                              : std::nullopt;
    if (parts.size() != 2) return std::nullopt;
    if (family == "nickname") return player().GetNickName(parts[1]);
    if (family == "areaname") return areaName(number(1));
    if (family == "cardname") return nameOf<CardData>(number(1));
    if (family == "cardtitle") return cardTitle(number(1));
    if (family == "itemname") return nameOf<ItemData>(number(1));
    return std::nullopt;
}

}  // namespace

namespace MiscUtilities {

std::string RegTex_ProcessAvatarMode(const std::string& input) {
    const Answer typed = player().nameBeingTyped();
    return typed ? engine::replaceAll(input, "<name>", *typed) : input;
}

std::string RegText(const std::string& input) {
    const auto profile = player().profile();
    if (!profile) return RegTex_ProcessAvatarMode(input);
    // The title needs only the gender, so it can be filled before there is a name.
    if (profile->name.empty())
        return RegTex_ProcessAvatarMode(engine::replaceAll(input, "<title>", playerTitle(*profile)));

    // One pass: a player's name that looks like a tag stays a name. Only the keys of captions may hold a "<".
    std::string text;
    // `done` is the end of the input dealt with so far, `close` the last ">" found.
    size_t done = 0, close = 0;
    for (size_t open = input.find('<'); open != std::string::npos; open = input.find('<', open + 1)) {
        // While `open` is still before `close`, that ">" is also the nearest one for the new "<",
        // so no new search is needed.
        if (close <= open) close = input.find('>', open);
        if (close == std::string::npos) break;
        const std::string_view tag = std::string_view(input).substr(open + 1, close - open - 1);
        // In "a < b <name>" the first "<" would give " b <name"; it is skipped, and the next round
        // finds "name".
        if (tag.find('<') != tag.npos && !tag.starts_with("key_")) continue;
        const Answer answer = answerTo(std::string(tag), *profile);
        if (!answer) continue;
        text.append(input, done, open - done).append(*answer);
        done = close + 1;
        // Goes on behind the tag, so a "<" within an answered caption key isn't scanned again.
        open = close;
    }
    return text.append(input, done);
}

}  // namespace MiscUtilities
