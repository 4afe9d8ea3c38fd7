// The profile story of a character as a card has earned it.
#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/HTMLlikeParser.h"
#include "game/masterdata/language/RegText.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/UserInfo.h"

namespace {

// The text with the passage of a tag shown, or taken out and replaced.
std::string keepOrRemove(const std::string& text, bool keep, const std::string& tag,
                         const std::string& replacement = "") {
    return keep ? HTMLlikeParser::KeepContent(text, tag)
                : HTMLlikeParser::RemoveContent(text, tag, replacement);
}

// Fits the story to one avatar by going through all possible tags, not just the avatar's own,
// because passages meant for others must be taken out as well. For a birthday in March the passage
// of month 3 stays and the other eleven go.
std::string keepOwnPassages(std::string text, const UserInfo& avatar) {
    auto keepIf = [&](bool isOwn, const char* tagKey, int a, int b = 0) {
        // The configured tag is a format: months and days fill its first place, faces and hair
        // take the gender and then the ID.
        text = keepOrRemove(text, isOwn, engine::compose(ConfigStringData::GetConfig(tagKey), a, b));
    };
    for (int month = 1; month <= 12; month++)
        keepIf(month == avatar.birthMonth, "x_HTMLlike_story_month", month);
    for (int day = 1; day <= 31; day++) keepIf(day == avatar.birthDay, "x_HTMLlike_story_day", day);
    for (Gender gender : {Gender::FEMALE, Gender::MALE}) {
        auto keepParts = [&](const CharGenderDiff& parts, int ownID, const char* tagKey) {
            // The gender is compared along with the ID, so an ID that is in both lists keeps the
            // passage of the avatar's gender alone.
            for (int id : gender == Gender::FEMALE ? parts.FEMALE : parts.MALE)
                keepIf(gender == avatar.gender && id == ownID, tagKey, static_cast<int>(gender), id);
        };
        keepParts(ProjectConfig::CHAR_FACE, avatar.faceID, "x_HTMLlike_story_genderFace");
        keepParts(ProjectConfig::CHAR_HAIR, avatar.hairID, "x_HTMLlike_story_genderHair");
    }
    // With no profile of the player at hand, the avatar counts as someone else's, and its own name
    // is filled in.
    auto own = player().profile();
    bool isOwnProfile = own && own->UID == avatar.UID;
    return isOwnProfile ? MiscUtilities::RegText(text) : engine::replaceAll(text, "<name>", avatar.name);
}

// Passages for steps that the card has not reached give way to a hint.
std::string keepReached(std::string text, const std::string& step, int first, int last, int reached) {
    // With limit 2 of 0 to 6, the passages 0 to 2 stay and 3 to 6 each turn into a hint that names
    // the step.
    for (int i = first; i <= last; i++) {
        std::string tag = engine::compose(ConfigStringData::GetConfig("x_HTMLlike_story_" + step), i);
        std::string hint =
            i <= reached ? "" : engine::compose(Caption::Get("x_HTMLlike_story_notReach_" + step), i);
        text = keepOrRemove(text, i <= reached, tag, hint);
    }
    return text;
}

}  // namespace

std::string CharBaseInformation::GetStory(const Card* card, const UserInfo* avatar) const {
    std::string text = GetInfo();
    // Without a card the text is returned as stored, with its tags, and an empty one stays empty;
    // the caption for an empty story needs a card.
    if (!card) return text;
    if (text.empty()) return Caption::Get("x_HTMLlike_empty");
    if (avatar) text = keepOwnPassages(text, *avatar);
    // Limits count from 0 and rarities from 1, hence the different ranges. The second pass works
    // on the result of the first, so a passage must pass both if it is nested in two tags.
    text = keepReached(text, "limit", 0, 6, card->limit);
    return keepReached(text, "rare", 1, 5, card->rare);
}
