// Texts and rules that depend on who plays.
#include <gtest/gtest.h>

#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/UnlockCondition.h"
#include "game/masterdata/language/RegText.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/UserInfo.h"
#include "tests/game/masterdata/PlayersLanguage.h"

namespace {

// Gives the texts a player called Ann and two cards, the second of which is the main character.
// The hooks read me at each call, so a test can rename the player or take the profile away at any
// time.
class PlayerTexts : public testing::Test {
  protected:
    PlayerTexts() {
        me->name = "Ann";
        masterDataHooks.player.profile = [this] { return me; };
        masterDataHooks.player.GetEventName = [this] { return me->name; };
        CardData::SetDataInfo(R"([{"id":20001,"name":{"en":"Iris"}},{"id":20002,"isMain":true}])");
    }
    ~PlayerTexts() override { masterDataHooks = former; }

    std::shared_ptr<UserInfo> me = std::make_shared<UserInfo>();

  private:
    // Copied before the constructor's body replaces the hooks, so the destructor can put the
    // former ones back.
    MasterDataHooks former = masterDataHooks;
    PlayersLanguage english{"en"};
};

}  // namespace

TEST_F(PlayerTexts, TagsAreFilledOnce) {
    // Tags are found in any case, and the main character's card bears the player's name. The <a
    // that is never closed stays as it is and does not hide the tag after it.
    EXPECT_EQ(MiscUtilities::RegText("<name> <a <CARDNAME_20001>, <cardName_20002>!"), "Ann <a Iris, Ann!");
    // An unknown card, a tag without a number and a lone bracket stay as they were written.
    EXPECT_EQ(MiscUtilities::RegText("<cardName_7> <nickname_x> <"), "<cardName_7> <nickname_x> <");
    me->name = "<cardName_20001>";
    // A player's name that looks like a tag is shown as typed and not filled again.
    EXPECT_EQ(MiscUtilities::RegText("<name>"), "<cardName_20001>");

    me = nullptr;
    EXPECT_EQ(MiscUtilities::RegText("<name>"), "<name>");
    // Without a profile, the name being typed is the one that fills the tag.
    masterDataHooks.player.nameBeingTyped = [] { return "Bo"; };
    EXPECT_EQ(MiscUtilities::RegText("<name>"), "Bo");
}

TEST_F(PlayerTexts, StoriesKeepThePassagesOfTheAvatarAndTheCard) {
    // The configuration gives the form of each tag. In the one for faces, {0} is the gender and
    // {1} the face.
    ConfigStringData::SetDataInfo(R"([
        {"key":"x_HTMLlike_tagStart","content":"<{0}>"}, {"key":"x_HTMLlike_tagEnd","content":"</{0}>"},
        {"key":"x_HTMLlike_story_month","content":"month{0}"}, {"key":"x_HTMLlike_story_day","content":"day{0}"},
        {"key":"x_HTMLlike_story_limit","content":"limit{0}"}, {"key":"x_HTMLlike_story_rare","content":"rare{0}"},
        {"key":"x_HTMLlike_story_genderFace","content":"face{0}_{1}"},
        {"key":"x_HTMLlike_story_genderHair","content":"hair{0}_{1}"}])");
    CharBaseInformation iris;
    iris.info = {
        {"en", "<name>:<face0_1>a</face0_1><face0_2>b</face0_2><face1_1>c</face1_1><rare2>d</rare2>"}};
    Card card;
    card.rare = 2;
    me->faceID = 1;
    // Gender 0 with face 1 keeps a, and rarity 2 keeps d. The passages b and c belong to other
    // avatars and are cut along with their tags.
    EXPECT_EQ(iris.GetStory(&card, me.get()), "Ann:ad");
    UserInfo other;
    other.UID = "7";
    other.name = "Bo";
    other.gender = Gender::MALE;
    other.faceID = 1;
    // The given user decides and not the player: the name is Bo, and MALE with face 1 keeps c
    // instead of a.
    EXPECT_EQ(iris.GetStory(&card, &other), "Bo:cd");
}

TEST_F(PlayerTexts, TheFirstConditionDecidesWhetherAFeatureOpens) {
    std::string hint;
    // A condition without any demand stays locked and gives no hint.
    EXPECT_FALSE(UnlockCondition().IsUnLock(hint));
    EXPECT_EQ(hint, "");

    masterDataHooks.player.GetLevel = [] { return 5; };
    UnlockCondition condition;
    condition.PlayerLevel = 5;
    condition.VIPLevel = 9;
    // Level 5 is reached and settles it; the VIP level of 9 is not asked for.
    EXPECT_TRUE(condition.IsUnLock(hint));

    // Static, because the hook returns a reference that must outlive its call. In area 90000,
    // stage 3 has an entry and stage 4 has none.
    static const QuestProgress progress = {{"90000", {{"3", {1}}, {"4", {}}}}};
    masterDataHooks.player.myQuestProgress = []() -> const QuestProgress& { return progress; };
    condition.LimitArea = 90000;
    condition.LimitStage = 3;
    EXPECT_TRUE(condition.IsUnLock(hint));
    condition.LimitStage = 4;
    // The stage comes before the level: the player's level would still suffice, but stage 4 is not
    // cleared.
    EXPECT_FALSE(condition.IsUnLock(hint));

    // Pass 1 has no end date, which counts as held for good and meets any number of days. Pass 2
    // has one and does not open the feature here.
    static const std::vector<Qualify> passes = {{1, ""}, {2, "2999/1/1"}};
    masterDataHooks.player.myQualifies = []() -> const std::vector<Qualify>& { return passes; };
    EXPECT_TRUE((UnlockCondition{.QualifyDayCount = 3, .QualifyID = 1}.IsUnLock(hint))) << "held for good";
    EXPECT_FALSE((UnlockCondition{.QualifyDayCount = 3, .QualifyID = 2}.IsUnLock(hint)));
}
