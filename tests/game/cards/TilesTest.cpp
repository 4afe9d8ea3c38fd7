// Card tiles, and the rows of skills and episodes.
#include "engine/widgets/ProgressBar.h"
#include "game/cards/CardHooks.h"
#include "game/cards/library/UICardLibrary.h"
#include "game/cards/skills/UISkillFlow.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/cards/tiles/RoleIconDisplayer.h"
#include "game/cards/tiles/UICard.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/cards/TagData.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "tests/game/cards/CardsTest.h"

namespace {

class Tiles : public CardsTest {
  protected:
    // The hooks and the other-player flag are globals that outlive a test, so both are put back
    // here, even after a failed assertion. Without this a later test would still see the edited
    // team or another player's profile.
    ~Tiles() override {
        cardHooks = {};
        ProfileState::isOtherPlayerData = false;
    }

    // Rows are hidden in their templates.
    template <class T>
    T* shownRow(const std::string& address) {
        T* made = open<T>(address);
        // Decided at compile time from the type alone: templates deriving from UITemplateCard stay
        // as open() returns them, and other rows are switched on.
        if constexpr (!std::derived_from<T, UITemplateCard>) made->object()->setActive(true);
        return made;
    }
};

TEST_F(Tiles, LevelAndBarOfOwnedAndUnownedCards) {
    auto* tile = open<UICard>("ui/cards/Tile");
    tile->expBar = open<engine::ProgressBar>("ui/common/Bar");
    const auto shown = [&] { return std::pair(tile->levelLabel->text(), tile->expBar->value()); };
    // A card given as plain Stuff shows level 32 and an empty bar. The owned one takes both from
    // its experience: 145 gives level 3 and a quarter of the bar.
    tile->Setup(0, Stuff(SAFFI, 1));
    EXPECT_EQ(shown(), std::pair(std::string("32"), 0.f));
    tile->Setup(0, own(SAFFI, "a", 145));
    EXPECT_EQ(shown(), std::pair(std::string("3"), 0.25f));
    // The total of the curve's last row must give a full bar, although no further level is left to
    // measure progress against.
    tile->Setup(0, own(BRAM, "b", ExpCurveData::GetDataInfos(10).back()->totalExperience));
    EXPECT_EQ(tile->expBar->value(), 1);
    EXPECT_EQ(tile->roleIconDisplayer->iconSprite->spriteName(), "icon_job_def");

    // The same tile now shows something that is no card, so the level and role icon set by the
    // calls above have to be hidden again.
    tile->Setup(0, Stuff(GOLD, 1));
    EXPECT_FALSE(tile->levelLabel->isActive() || tile->roleIconDisplayer->isActive());
}

TEST_F(Tiles, TheyTellTheirPlaceInTheEditedTeam) {
    auto* tile = open<UICard>("ui/cards/Tile");
    tile->correctTeamHint = open<engine::Label>("ui/common/Text");
    cardHooks.GetEditedTeam = [] {
        return std::make_shared<Team>(0, std::vector<std::string>{"a", "", "c"});
    };
    // "a" stands first and leads, "c" is a plain member and "x" is absent. The empty ID must not
    // match the team's empty second slot, so it gets no hint either.
    for (const auto& [assetID, text] :
         {std::pair{"a", "Leader"}, {"c", "In the team"}, {"x", ""}, {"", ""}}) {
        tile->Setup(0, own(SAFFI, assetID));
        EXPECT_EQ(tile->correctTeamHint->text(), text);
    }
}

TEST_F(Tiles, TagLabelsAreUsedAgainAndExplainThemselves) {
    auto* tile = open<UICard>("ui/cards/Tile");
    tile->tagTable = engine::createObject("Tags", tile->object())->add<engine::Container>();
    tile->tagPrefab = stage.openTemplate("ui/common/Text");
    tile->infoLabel = open<engine::Label>("ui/common/Text");
    tile->infoBtn = tile->object()->add<SwitchGOButton>();
    // Two cards in turn on one tile. Afterwards the object still has two label children while the
    // container counts one, so a label the second card does not need is kept for later use, not
    // laid out.
    for (const int id : {23004, SAFFI}) tile->Setup(0, Stuff(id, 1));
    EXPECT_EQ(tile->tagTable->object()->childList().size(), 2u);
    ASSERT_EQ(tile->tagTable->childList().size(), 1u);

    // Pressing the same tag again closes the explanation, so three calls give open, closed, open.
    // The text is checked after the last one, while it is open.
    for (const bool isOpen : {true, false, true}) {
        tile->WatchInfo(&stage.get("tag_101"));
        EXPECT_EQ(tile->infoBtn->GetStatus(), isOpen);
    }
    EXPECT_EQ(tile->infoLabel->text(), TagData::GetDataInfo(101)->GetInfo());
}

TEST_F(Tiles, MemoryStatsSkipWhatIsMissing) {
    auto* tile = open<UICard>("ui/cards/Tile");
    tile->abilityList = {open<engine::Label>("ui/common/Text"), open<engine::Label>("ui/common/Text")};
    AbilityStatus::ForInt stats;
    stats.mp = 7, stats.atk = 50;
    // Three stats are asked for and two labels exist. HP was never set and MP is left out despite
    // its 7, so ATK moves up to the first label and the second is emptied.
    tile->SetMemoryCardAbility({{"HP", 0}, {"MP", 0}, {"ATK", 0}}, stats);
    EXPECT_EQ(tile->abilityList[0]->text(), "ATK：\n50");
    EXPECT_EQ(tile->abilityList[1]->text(), "");
}

TEST_F(Tiles, AReusedLibraryRowKeepsNoRewardOfTheCardBefore) {
    auto* tile = shownRow<UICardLibrary>("ui/cards/LibraryRow");
    tile->Setup(0, own(SAFFI, "a", ExpCurveData::GetTotalExpByLevel(24, 10)));
    EXPECT_EQ(stage.text("LevelLine/Earned"), "HP+40");
    // The second card has no earned reward yet, so the line filled for the first card must
    // disappear while the next reward is still announced.
    tile->Setup(0, own(BRAM, "b"));
    EXPECT_FALSE(stage.find("LevelLine/Earned"));
    EXPECT_EQ(stage.text("LevelLine/Next"), "HP+20");
    tile->Setup(0, Stuff(KOA, 1));
    EXPECT_FALSE(stage.find("Rewards"));
}

TEST_F(Tiles, ASkillRowAsksToEnhanceUnlessTheCardIsAnothers) {
    auto* skill = open<UISkillInfo>("ui/cards/SkillRowWithButtons");
    const auto card = own(SAFFI, "a");
    const int id = row(SAFFI)->ultimate;
    std::vector<int> asked;
    // Both setups share this callback, so the list of asked IDs spans the whole test.
    const auto setUp = [&] {
        skill->Setup(nullptr, card, row(SAFFI), {1, 0, id}, 0, true, [&](int of) { asked.push_back(of); });
    };
    setUp();
    stage.step();
    stage.press("Enhance");
    EXPECT_EQ(stage.text("Kind"), "Ultimate");

    card->attribute["awakenSkill@" + std::to_string(id)] = 1;
    ProfileState::isOtherPlayerData = true;
    // The row is set up again after the flag changes. A click on another player's card must not
    // reach the callback, so the list still holds the single ID from the first press.
    setUp();
    skill->ClkSkill();
    EXPECT_THAT(asked, testing::ElementsAre(id));
    EXPECT_TRUE(stage.find("Awakened"));
    EXPECT_FALSE(stage.find("Enhance"));
}

TEST_F(Tiles, ASkillFlowLeavesOutWhatItsSkillsLack) {
    auto* flow = open<UISkillFlow>("ui/cards/SkillFlow");
    const auto card = own(SAFFI, "a");
    // Writes a table as text: ">" before a link whose arrow is shown, then its ID, then "*" if its
    // loop mark is shown. Three links of which the last loops read "60201>60201>60202*".
    const auto chain = [&](const BaseUITable* table) {
        std::string links;
        for (const auto* link : table->object()->getAllBelow<UISkillFlowObj>())
            links += (link->nextSkill->isActive() ? ">" : "") + std::to_string(link->id) +
                     (link->loop->isActive() ? "*" : "");
        return links;
    };
    flow->Setup(card, row(SAFFI), true);
    stage.wait(0.4);
    stage.snapshot("skill-flow");
    EXPECT_EQ(chain(flow->loopTable), "60201>60201>60202*");
    // The order list holds positions in the two given skills: 1 is 60102 and 0 is 60101, while 7,
    // -1 and 2 lie outside and are skipped. The other order list is empty, so the start table is
    // hidden.
    flow->Setup(card, row(SAFFI), {60101, 60102}, {}, {1, 7, -1, 0, 2}, true);
    EXPECT_EQ(chain(flow->loopTable), "60102>60101*");
    EXPECT_FALSE(flow->startTable->isActive());
}

TEST_F(Tiles, AnEpisodeHintsAtItsFirstRewardAndTellsWhyItIsClosed) {
    auto* story = shownRow<UIStoryCard>("ui/cards/StoryRow");
    const auto episode = CharEventData::GetDataInfo(3);
    const auto card = own(21003, "a");
    int watched = 0;
    // Setup returns true while the episode is open and its first reward is still to be had. It is
    // false at first because the card is below level 5, and false again at the end because of the
    // recorded progress.
    const auto setUp = [&] { return story->Setup(episode, card, [&](const auto&) { ++watched; }, {}); };
    EXPECT_FALSE(setUp());
    EXPECT_TRUE(stage.shows("Needs level 5"));
    stage.snapshot("episode-closed");

    card->SetLevel(5);
    card->attribute["kizuna"] = 50;
    EXPECT_TRUE(setUp());
    EXPECT_TRUE(stage.find("Reward"));
    story->WatchStory();
    EXPECT_EQ(watched, 1);
    // Progress is keyed by the episode's ID and then by "0". Once it exists, the reward hint must
    // go although the episode stays open.
    player().myQuestProgress["3"]["0"] = {0};
    EXPECT_FALSE(setUp());
    EXPECT_FALSE(stage.find("Reward"));
}

}  // namespace
