/*
 * Sets up the shared ground for tests of the battle core: a handful of table rows, a player and a
 * line-up that belongs to that player. The constructor starts the core and ties `me` to `lineUp`,
 * but these tables are not in place until a test calls loadWorld. Cards then come from give, which
 * puts them into a player's own list. The battle cache and the hooks are global state, so the
 * destructor resets both before the next test starts.
 */
#pragma once

#include "game/battle/core/BattleCoreHooks.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/BattleLineUp.h"
#include "game/battle/core/StartBattleCore.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "tests/game/masterdata/PlayerWithTables.h"

// Tables just large enough to build battles from, and a player of level 3 to line up. A card's values are its
// row's times 1 + level / 20 + rare / 4 + limit / 6.
class SmallWorld : public PlayerWithTables {
  protected:
    // These ids have to match the rows that loadWorld writes to Card.json; the first is also the
    // value of guild_masterID there.
    static constexpr int heroine = 20002, fighter = 21001, archer = 21002, memory = 22001, slime = 23001;

    SmallWorld() {
        StartBattleCore();
        // Level n begins at n * 100 experience in the curves of loadWorld, so 250 lies between
        // level 2 and level 3 as totals, and the player counts as level 3.
        me->experience = 250;
        lineUp.player->profile = me;
    }
    ~SmallWorld() override {
        BattleDataCache::ClearSetting();
        // Hooks set by one test would otherwise still be called in the next, as they outlive the
        // fixture.
        battleCoreHooks = {};
    }

    // `quests` are those of area 1.
    void loadWorld(const std::string& quests = "[]") {
        std::string curves;
        // Both curves get the same 30 levels. The two zeros after {1} in the pattern are plain
        // text, which turns level 3 into a total of 300.
        for (int curve : {0, 1})
            for (int level = 1; level <= 30; level++)
                curves +=
                    engine::compose(R"(,{"curve":{0},"level":{1},"totalExperience":{1}00})", curve, level);
        // Every row was written with a comma in front, so the first character is cut off to leave
        // a valid JSON array.
        load({{"ExpCurve.json", "[" + curves.substr(1) + "]"},
              {"ConfigInt.json", R"([{"key":"guild_masterID","content":20002},
                  {"key":"btf_unitSpawnPos","content":300},{"key":"btf_unitSpawnOffset","content":120},
                  {"key":"btf_moveTime","content":1},{"key":"btf_waitingTimeAfterAttacking","content":30},
                  {"key":"btf_knockbackSpeed","content":40},{"key":"btf_wallPos","content":1000},
                  {"key":"btf_maxMP","content":160},{"key":"btf_addMPPerAction","content":80},
                  {"key":"btf_addMPPerKill","content":80},{"key":"btf_heroineAddMPPerAction","content":40}])"},
              {"Card.json", R"([{"id":20002,"hp":100,"atk":100,"skills":[1]},
                  {"id":21001,"rare":1,"hp":20000,"atk":100,"def":60,"agi":8,"attackRange":100,"initPos":10,
                   "elem":2,"skills":[1,2],"awakenSkills":[0,12],"pskill":3,"ultimate":4,"awakenUltimate":14},
                  {"id":21002,"hp":20000,"atk":100,"def":60,"agi":6,"attackRange":400,"initPos":20,
                   "skills":[1],"ultimate":5},
                  {"id":22001,"hp":1000,"atk":20,"pskill":3},
                  {"id":23001,"hp":20000,"atk":40,"def":60,"agi":8,"attackRange":100,"skills":[1],"ultimate":4}])"},
              {"Skill.json",
               R"([{"id":1,"bonusSkillID":11,"skillTime":30},{"id":2,"effects":[1],"skillTime":30},
                  {"id":3,"passiveFlag":1},{"id":4},{"id":5,"effects":[4],"timeline":"cut"},
                  {"id":11},{"id":12},{"id":14}])"},
              {"SkillEffect.json", R"([{"id":1,"target":1,"num":1,"powerAD":0.3,"delay":10},
                  {"id":4,"target":1,"num":1,"powerAD":0.6,"knockback":60,"delay":5}])"},
              {"Equipment.json", R"([{"id":40001,"atk":50,"tag":[7]}])"},
              {"Build.json", R"([{"id":45001,"conditionNumber":1}])"},
              {"Map/BattleArea.json", R"([{"id":1,"mapName":"Main"}])"},
              {"Map/Main.json", quests}});
    }

    // The returned pointer shares the card with `owner.cards`, so a test that changes it changes
    // the player's card too.
    static std::shared_ptr<Card> give(PlayerData& owner, const std::string& assetID, int id, int level = 1) {
        const auto card = std::make_shared<Card>(assetID, id, 0, 0, 0, id == memory ? 1 : 0);
        card->SetLevel(level);
        return owner.cards.emplace_back(card);
    }

    BattleLineUp lineUp;
};
