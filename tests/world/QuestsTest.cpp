#include <gmock/gmock.h>

#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuildBattle.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/battle/core/BattleStage.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"

namespace {

// Cards as they are drawn, raised to a level and nothing more.
BattleLineUp lineUpOf(const std::vector<int>& party, int level) {
    BattleLineUp lineUp;
    lineUp.player->profile = std::make_shared<UserInfo>();
    for (int id : party) {
        const auto card =
            std::make_shared<Card>(std::to_string(id), id, CardData::GetDataInfo(id)->rare, 0, 0);
        card->SetLevel(level);
        lineUp.player->cards.push_back(card);
        lineUp.team.member.push_back(card->assetID);
    }
    return lineUp;
}

bool wins(const std::vector<int>& party, int level, const BattleMapData::Information& quest,
          bool usesUltimates = true, int seed = 0) {
    BattleStage stage;
    RBattleSystem::BattleSystemVer2 battle(stage.host);
    battle.Initialize(RBattleSystem::BuildBattle(quest, lineUpOf(party, level), seed).value().battleData);
    battle.SetAutoUseUltimateSkill(usesUltimates);
    battle.SetEnemyAutoUseUltimateSkill(true);
    battle.GenerateBattleLog();
    return battle.GetBattleResult() && battle.GetBattleLog().back()->isAllyWin;
}

}  // namespace

TEST(Quests, TheMainStoryIsWonAtItsLevelsButNotAlone) {
    DataFolder device;
    SampleWorld world;
    const LogRecorder log;
    for (const auto& quest : BattleMapData::GetDataInfos(90000)) {
        if (quest->isPureStory) continue;
        const std::vector<int> party = quest->questID <= 5 ? std::vector{21001, 21002, 21003}
                                                           : std::vector{21004, 21005, 21006, 21007, 21008};
        EXPECT_TRUE(wins(party, quest->level, *quest)) << "quest " << quest->questID;
    }
    EXPECT_FALSE(wins({21002}, 1, *BattleMapData::GetDataInfo(90000, 14)));
    for (size_t i = 0; i < log.lines.size(); i++)
        EXPECT_EQ(log.kinds[i], engine::LogKind::Information) << log.lines[i];
}

// Until the tutorials end, a player can neither grow cards nor change the team, and may never tap a portrait.
TEST(Quests, TheFirstCompanionsWinTheNewPlayersRoadOnItsOwnExperience) {
    DataFolder device;
    SampleWorld world;
    const LogRecorder quiet;
    Card grown("first", 21002, 3, 0, 0);
    grown.experience = 0;
    for (const auto& quest : BattleMapData::GetDataInfos(90000)) {
        if (quest->isPureStory || quest->questID > 13) continue;
        // One level less leaves room for bad luck.
        const int level = std::max(grown.GetLevel() - 1, 1);
        for (int seed = 0; seed < 10; ++seed)
            EXPECT_TRUE(wins({21001, 21002, 21003}, level, *quest, seed % 2 == 0, seed))
                << "quest " << quest->questID << " at level " << level << ", seed " << seed;
        grown.experience += quest->cardExperience;
    }
}

// Battles award no other stars. The text of the one for speed can't tell its time by itself: what it is given
// are ticks.
TEST(Quests, EveryStarCanBeWonAndNamesItsTime) {
    DataFolder device;
    SampleWorld world;
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id))
            for (int i = 0; i < std::ssize(quest->starType); i++) {
                SCOPED_TRACE(quest->GetName());
                if (quest->starType[i] == StarCondition::Victory) continue;
                ASSERT_EQ(quest->starType[i], StarCondition::PassedInTurns);
                const std::string seconds = std::to_string(quest->GetStarCondition(i)->front() / 60);
                EXPECT_THAT(quest->GetStarConditionInfo(i), testing::HasSubstr(" " + seconds + " "));
            }
}
