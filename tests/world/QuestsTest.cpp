#include <gtest/gtest.h>

#include "game/battle/core/BattleFileRun.h"
#include "game/battle/core/BattleSkillData.h"
#include "game/masterdata/BattleMapData.h"
#include "game/masterdata/CardData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/battle/core/BattleStage.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"

namespace {

// A card as it is drawn, without equipment or passive skills.
std::shared_ptr<BattleUnitData> fighter(int id, int level, int rare, int team) {
    const auto card = CardData::GetDataInfo(id);
    auto unit = std::make_shared<BattleUnitData>();
    unit->id = id;
    unit->Team = team;
    unit->elem = card->elem;
    unit->hp = unit->maxHp = int(card->GetHP(level, rare, 0, true));
    unit->atk = int(card->GetATK(level, rare, 0, true));
    unit->def = int(card->GetDEF(level, rare, 0, true));
    unit->mag = int(card->GetMAG(level, rare, 0, true));
    unit->mdef = int(card->GetMDEF(level, rare, 0, true));
    unit->agi = card->agi;
    unit->attackRange = card->attackRange;
    unit->initPos = card->initPos;
    unit->radius = card->radius;
    unit->startSkillSequence = card->startSkillSequence;
    unit->loopSkillSequence = card->loopSkillSequence;
    for (int skill : card->skills) unit->SkillList.push_back(std::make_shared<BattleSkillData>(skill, 0));
    if (card->ultimate > 0) unit->ultimateSkill = std::make_shared<BattleSkillData>(card->ultimate, 0);
    return unit;
}

bool wins(const std::vector<int>& party, int level, const BattleMapData::Information& quest) {
    RBattleSystem::BattleFile battle;
    battle.timeLimit = quest.maxTurn;
    battle.autoAlly = battle.autoEnemy = true;
    for (int id : party) battle.units.push_back(fighter(id, level, CardData::GetDataInfo(id)->rare, 0));
    for (const auto& point : quest.pointObject) {
        if (point.id < 0) continue;
        battle.enemyGroups.resize(std::max<size_t>(battle.enemyGroups.size(), point.wave + 1));
        battle.enemyGroups[point.wave].push_back(fighter(point.id, point.level, point.rare, 1));
    }
    BattleStage stage;
    return RBattleSystem::BattleFileRun(battle, stage.host, true).IsWon();
}

}  // namespace

TEST(Quests, TheMainStoryIsWonAtItsLevelsButNotAlone) {
    DataFolder device;
    SampleWorld world;
    const LogRecorder everyHit;  // stays out of the test's output
    for (const auto& quest : BattleMapData::GetDataInfos(90000)) {
        if (quest->isPureStory) continue;
        const std::vector<int> party = quest->questID <= 5 ? std::vector{21001, 21002, 21003}
                                                           : std::vector{21004, 21005, 21006, 21007, 21008};
        EXPECT_TRUE(wins(party, quest->level, *quest)) << "quest " << quest->questID;
    }
    EXPECT_FALSE(wins({21002}, 1, *BattleMapData::GetDataInfo(90000, 14)));
}
