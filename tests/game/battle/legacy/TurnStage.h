#pragma once

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/assets/TreeText.h"
#include "engine/base/Files.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/scripts/LuaBattleController.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/userdata/ClientData.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/game/masterdata/PlayerWithTables.h"

// Practice battles in automatic mode on the empty screen, in a world of a few rows. Cards 1 to 9 are alike:
// 1000 HP, and skill 1, which hits one foe for exactly 100. Skill 2 does nothing.
class TurnStage : public PlayerWithTables {
  protected:
    using Unit = TurnRules::Unit;

    // Each is a piece of JSON: `quest` has further members of the quest, the others have further rows.
    struct World {
        std::string points;
        std::string quest = R"("maxTurn":-1)";
        std::string skills = {}, buffs = {}, cards = {};
    };

    ~TurnStage() override {
        runtime.reset();
        BattleDataCache::ClearSetting();
        BuffManager::GetInstance().Reset();
        ClientData::Reset();
    }

    void loadTables(const World& world) {
        const auto rows = [](std::string usual, const std::string& own) {
            return "[" + usual + (own.empty() ? "" : "," + own) + "]";
        };
        std::string cards = R"({"id":20002,"hp":100,"atk":16,"skills":[1]})";
        for (int id = 1; id <= 9; id++) cards += fmt::format(R"(,{{"id":{},"skills":[1]}})", id);
        load({{"ConfigInt.json", R"([{"key":"guild_masterID","content":20002},
                                     {"key":"btf_confusedPenaltyRate","content":100}])"},
              {"ExpCurve.json", R"([{"curve":0,"level":1,"totalExperience":100}])"},
              {"Card.json", rows(cards, world.cards)},
              {"Skill.json",
               rows(R"({"id":1,"target":1,"num":1,"powerAD":0.105,"criRate":-1},{"id":2,"target":-1})",
                    world.skills)},
              {"Buff.json", rows(R"({"id":89904,"maxStack":2147483647})", world.buffs)},
              {"Map/BattleArea.json", R"([{"id":1,"mapName":"Main"}])"},
              {"Map/Main.json", fmt::format(R"([{{"areaID":1,"questID":1,{},"pointObject":[{}]}}])",
                                            world.quest, world.points)}});
    }

    // A unit on a spot of its own; the higher its id, the later it acts. `more` may replace any of this.
    static std::string point(int id, int team, const std::string& more = "") {
        return fmt::format(
            R"({{"id":{0},"_type":{1},"x":{0},"level":1,"hp":1000,"atk":16,"def":1,"mag":16,"mdef":1,)"
            R"("agi":{2},"mp":0{3}}})",
            id, team, 100 - id, more.empty() ? "" : "," + more);
    }

    void begin(const World& world, int seed = 1) {
        loadTables(world);
        ClientData::instance().myProfile = me;
        ClientConfig::Set("battle_autoMode", true);
        BattleDataCache::Start(
            {.areaID = 1, .questID = 1, .randomSeed = seed, .battleMode = BATTLE_MODE::PRACTICE});
        openEmptyScreen();
    }

    void openEmptyScreen() {
        if (battle) battle->object()->root()->destroy();
        const std::string text =
            *engine::readText(SampleWorldFolder() / "bundles/turnbattle/EmptyScene.template");
        engine::Object* scene = engine::copyObject(engine::makeTemplate(text, "EmptyScene"));
        scene->setActive(true);
        battle = scene->getBelow<TurnBaseBattleController>();
        step();
    }

    // The way back to the lobby clears the cache, so what it held last is kept here.
    void step() {
        replayLog = BattleDataCache::battleReplayLog;
        runtime->step(1);
        if (!hasLeft()) text = BattleDataCache::battleLog;
    }

    static bool hasLeft() { return BattleDataCache::areaID == -1; }

    void playUntil(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 20000 && !hasLeft() && !condition(); frame++) step();
    }

    void playToEnd() {
        playUntil([] { return false; });
        ASSERT_TRUE(hasLeft());
    }

    void playUntilLogged(const std::string& entry) {
        playUntil([&] { return count(entry) > 0; });
        ASSERT_THAT(text, testing::HasSubstr(entry));
    }

    // The turn has begun and nobody has moved yet.
    void playToTurn(int turn) { playUntilLogged(fmt::format("t0p{};", turn)); }

    int count(const std::string& part) const {
        return static_cast<int>(engine::split(text, part).size()) - 1;
    }

    Unit unit(int id) const {
        return *std::ranges::find(battle->OriginListUnitData, id, &BattleUnitData::id);
    }
    std::string card(int id) const { return "c" + TurnRules::CardText(*unit(id)); }

    void give(int id, int buffID, int stacks = 1) {
        const std::string& owner = unit(id)->OwnerID();
        BuffManager::GetInstance().AddBuff(owner, buffID, owner, stacks, 0, stacks);
    }

    DataFolder folder;
    std::optional<engine::Runtime> runtime{std::in_place};
    engine::Ref<TurnBaseBattleController> battle;
    std::string text;
    std::shared_ptr<BattleReplayLog> replayLog;
};
