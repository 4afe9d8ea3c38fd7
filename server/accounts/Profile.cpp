/*
 * Checks what players choose for their profiles and copies it into their accounts. A client sends
 * a whole working copy, from which changeProfile and changePrivateProfile pass single parts to the
 * setters, so members not named here are ignored. Names of all kinds go through trimmedName and
 * share one set of rules. A failed check ends the command through require or requireValid.
 */
#include "server/accounts/Profile.h"

#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/masterdata/things/ItemData.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

// Both limits count UTF-16 units, so a sign outside the basic plane, such as most emoji, takes
// two.
constexpr int longestName = 12;
constexpr int longestIntroduction = 200;

// No year is known, so a leap year is used to let 29 February pass. For month 2, the first of the
// month plus a month less a day is 29 February, so day 30 is refused.
bool isBirthday(int month, int day) {
    constexpr int leapYear = 2024;
    if (month < 1 || month > 12 || day < 1) return false;
    return day <= engine::WallTime::of(leapYear, month, 1).addMonths(1).addDays(-1).day();
}

bool isOffered(const CharGenderDiff& parts, Gender gender, int id) {
    return std::ranges::count(gender == Gender::MALE ? parts.MALE : parts.FEMALE, id) > 0;
}

// Checks everything before it assigns anything. An empty asset id is accepted as no card.
void showCards(Player& player, const UserInfo& wanted) {
    const auto requireOwn = [&](const std::string& assetID) {
        require(assetID.empty() || findCard(player, assetID), "server_notOwned");
    };
    for (const auto& [occasion, assetID] : wanted.reference) {
        requireValid(engine::enumFromName<SupportTime>(occasion).has_value());
        requireOwn(assetID);
    }
    for (const std::string& assetID : wanted.lobbyDisplayList) requireOwn(assetID);
    // A list that is longer than the limit passes if it is unchanged, so that a lowered limit
    // doesn't block other edits of the profile.
    requireValid(wanted.lobbyDisplayList == player.userdata.lobbyDisplayList ||
                 std::ssize(wanted.lobbyDisplayList) <= ConfigIntData::GetLimit("2_lobbyDisplaySize"));
    player.userdata.reference = wanted.reference;
    player.userdata.lobbyDisplayList = wanted.lobbyDisplayList;
}

// Titles, tags and cards that are worn or on show already may stay, whatever the tables say by now.
void wearTitle(Player& player, int id) {
    // An id of 0 or less takes the title off and needs no check.
    if (id > 0 && id != player.userdata.titleID) {
        require(amountOf(player, id) > 0, "server_notOwned");
        const Row<ItemInformation> item = ItemData::GetDataInfo(id);
        requireValid(item && item->usage == ItemUsageType::Title);
    }
    player.userdata.titleID = id;
}

void requireOffered(const std::vector<int>& tags) {
    const std::vector<int> offered = TagData::GetTagIDByUsage(TagUsage::UserProfile);
    const int most = ConfigStringData::GetConfigIntByLang("2_profile_personal_changeTagMax");
    // A negative maximum means no limit.
    requireValid(most < 0 || std::ssize(tags) <= most);
    // The count of 1 refuses a tag that is listed twice.
    for (const int tag : tags) requireValid(isAmong(tag, offered) && std::ranges::count(tags, tag) == 1);
}

void wearTags(Player& player, std::vector<int> tags) {
    // Compared before the unknown tags are dropped. Otherwise a player whose worn tag has left the
    // table would seem to make a change, and the remaining tags would have to be on offer still.
    const bool isChange = tags != player.userdata.profileTagList;
    std::erase_if(tags, [](int tag) { return !TagData::GetDataInfo(tag); });
    if (isChange) requireOffered(tags);
    player.userdata.profileTagList = tags;
}

// A blank at its end would show in every sentence that holds the name.
std::string trimmedName(const std::string& name) {
    // Trimmed before the check, so blanks at the ends don't count towards the length.
    std::string trimmed(engine::trim(name));
    requireName(trimmed);
    return trimmed;
}

}  // namespace

// The spaces of all scripts, and what takes no room or fills some invisibly.
bool isBlank(const std::string& text) {
    constexpr std::pair<char16_t, char16_t> blanks[] = {
        {0x0000, 0x0020}, {0x007F, 0x00A0}, {0x00AD, 0x00AD}, {0x034F, 0x034F}, {0x061C, 0x061C},
        {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},
        {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},
        {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF9, 0xFFFB}};
    // True for an empty text as well, which is how requireName refuses empty names.
    return std::ranges::all_of(engine::toUtf16(text), [&](char16_t sign) {
        return std::ranges::any_of(blanks,
                                   [=](auto range) { return range.first <= sign && sign <= range.second; });
    });
}

bool hasControls(const std::string& text) {
    // The unsigned type matters: as signed chars, the bytes of non-ASCII letters in UTF-8 would be
    // negative and pass for controls.
    return std::ranges::any_of(text, [](unsigned char letter) { return letter < ' '; });
}

void requireName(const std::string& name) {
    require(!isBlank(name) && !hasControls(name) && engine::utf16Length(name) <= longestName,
            "server_nameRefused", ErrorCode::NameRefused);
}

void setName(Player& player, const std::string& name) {
    player.userdata.name = trimmedName(name);
}

void setStoryName(Player& player, const std::string& name) {
    player.userdataprivate.eventName = trimmedName(name);
}

// All checks come before the first assignment. The gender is checked first because isOffered
// treats everything but MALE as FEMALE.
void setLooksAndBirthday(Player& player, const UserInfo& wanted) {
    requireValid(wanted.gender == Gender::FEMALE || wanted.gender == Gender::MALE);
    requireValid(isOffered(ProjectConfig::CHAR_HAIR, wanted.gender, wanted.hairID) &&
                 isOffered(ProjectConfig::CHAR_FACE, wanted.gender, wanted.faceID) &&
                 isBirthday(wanted.birthMonth, wanted.birthDay));
    UserInfo& profile = player.userdata;
    profile.gender = wanted.gender;
    profile.hairID = wanted.hairID;
    profile.faceID = wanted.faceID;
    profile.birthMonth = wanted.birthMonth;
    profile.birthDay = wanted.birthDay;
}

void changeProfile(Player& player, const UserInfo& wanted) {
    setName(player, wanted.name);
    setLooksAndBirthday(player, wanted);
    showCards(player, wanted);
    wearTitle(player, wanted.titleID);
    requireValid(engine::utf16Length(wanted.introduction) <= longestIntroduction &&
                 !hasControls(wanted.introduction));
    player.userdata.introduction = wanted.introduction;
    // An absent list leaves the tags as they are, while an empty one takes them all off.
    if (wanted.profileTagList) wearTags(player, *wanted.profileTagList);
}

void changePrivateProfile(Player& player, const UserInfoPrivate& wanted) {
    setStoryName(player, wanted.eventName);
    UserInfoPrivate& profile = player.userdataprivate;
    profile.nickName = wanted.nickName;
    // An empty nickname is kept as it is; any other must meet the rules for names.
    for (auto& [character, name] : profile.nickName)
        if (!name.empty()) name = trimmedName(name);
    profile.warningStoryTagList = wanted.warningStoryTagList;
    profile.displayMainCharOnWipe = wanted.displayMainCharOnWipe;
}

}  // namespace server
