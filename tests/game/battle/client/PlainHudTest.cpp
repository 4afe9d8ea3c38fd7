/*
 * Builds a battle HUD from a small JSON template and checks how it turns observable unit data into
 * buttons, icons and pop-up names. The fixture copies the template under a new UI root, gives it
 * battle data and sets up one ally whose tap raises a counter. Tests then change the ally's values
 * or call the HUD's handlers, and read the outcome from the scene through GameStage.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Template.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "game/battle/client/hud/BattleUISystem.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "tests/stage/GameStage.h"

namespace {

// Components name their targets by path from the template's root. The entries that prefab fields
// name (Unit, Skill, Name, Buff) are inactive; what shows up is a copy, such as Unit0 for the ally
// with idx 0.
constexpr auto plainHud = R"({"Panel": {},
    "BattleUISystem": {"autoUltButton": "Auto", "autoUltLabel": "Auto/Label", "battleUnitUIPrefab": "Unit",
                       "playerSkillBtnPrefab": "Skills/Skill", "skillTextPool": "Names"},
    "children": [
      {"name": "Auto", "at": [0, 300], "Widget": {}, "BoxCollider": {}, "UIButton": {},
       "children": [{"name": "Label", "Label": {}}]},
      {"name": "Skills", "children": [{"name": "Skill", "active": false, "at": [0, -300], "Sprite": {},
                                       "BoxCollider": {"size": [80, 80, 0]}, "UIButton": {}}]},
      {"name": "Names", "PopUpTextPool": {"componentPrefab": "Names/Name"}, "children": [
        {"name": "Name", "active": false, "Label": {}, "PopUpText": {"label": "Names/Name"}}]},
      {"name": "Unit", "active": false, "Widget": {}, "BoxCollider": {}, "UIButton": {},
       "UIBattleUnitController": {"icon": "Unit/Face", "frame": "Unit/Frame", "buffsLayout": "Unit/Buffs",
                                  "buffIconPrefab": "Unit/Buff"},
       "children": [{"name": "Face", "Sprite": {}}, {"name": "Frame", "Sprite": {}}, {"name": "Buffs", "Grid": {}},
                    {"name": "Buff", "active": false, "Sprite": {}}]}]})";

// With one ally, whose MP is full at 100.
class PlainHud : public testing::Test {
  protected:
    PlainHud() {
        stage.loadWorld();
        masterDataHooks.LoadIcon = [this](const std::string& name) {
            atlases.push_back(name);
            return loadIconBefore(name);
        };
        engine::Object* copy = engine::Template(plainHud, "hud").copy(engine::createUIRoot()->object());
        copy->setActive(true);
        hud = copy->get<RBattleSystem::Client::BattleUISystem>();
        const auto battle = std::make_shared<RBattleSystem::Data::BattleData>();
        battle->settings.MaxMP = 100;
        hud->SetBattleDataRef(battle);

        BattleUnitData data;
        data.id = 21001;
        data.infoRef = CardData::GetDataInfo(data.id);
        unit = std::make_shared<RBattleSystem::Client::ObservableBattleUnitData>(
            std::make_shared<RBattleSystem::Data::BattleUnit>(data));
        unit->idx = 0;
        hud->SetupUIForUnit(unit, [this](int) { requests++; });
        stage.step();
    }

    ~PlainHud() override { masterDataHooks.LoadIcon = loadIconBefore; }

    GameStage stage;
    // Initialised before the constructor body swaps the global hook, so it holds the earlier
    // loader. The destructor must put that back, since the replacement captures this fixture.
    decltype(masterDataHooks.LoadIcon) loadIconBefore = masterDataHooks.LoadIcon;
    std::vector<std::string> atlases;
    RBattleSystem::Client::BattleUISystem* hud = nullptr;
    RBattleSystem::Client::ShownUnit unit;
    int requests = 0;
};

TEST_F(PlainHud, OnlyAFullUnitIsAskedAndArmingChangesNothing) {
    EXPECT_FALSE(stage.canPress("Unit0"));
    unit->mp.SetValue(100);
    unit->autoImmediately.SetValue(true);
    stage.press("Unit0");
    EXPECT_EQ(requests, 1);

    stage.press("Auto");
    // 101 differs from the value already held and still exceeds the maximum of 100, so this is a
    // change to a unit that stays full.
    unit->mp.SetValue(101);
    // The tap gave one request; the automatic switch and the MP change add two more.
    EXPECT_EQ(requests, 3);
    EXPECT_EQ(stage.text("Auto"), "On");
    EXPECT_FALSE(ClientConfig::Get<bool>("battle_autoMode"));

    hud->SetupUIForUnit(unit, [this](int) { requests++; });
    EXPECT_EQ(requests, 4) << "automatic mode also asks a unit that begins full";
}

TEST_F(PlainHud, BuffsAndSkillsHaveIconsOfTheirOwn) {
    for (int twice = 0; twice < 2; twice++) hud->HandleBuffStart(*unit, 80001);
    hud->HandleUnitMoved(*unit);
    // The prefab Buff lies beside Buffs, not below it, so copies alone are counted. Two starts of
    // one buff share an icon, and a single end removes it.
    EXPECT_EQ(stage.get("Unit0/Buffs").getAllBelow<engine::Sprite>().size(), 1u);
    hud->HandleBuffEnd(*unit, 80001);
    EXPECT_FALSE(stage.get("Unit0/Buffs").getBelow<engine::Sprite>());

    int chosen = -1;
    hud->SetupPlayerSkillListUI({64000}, [&](int index) { chosen = index; });
    stage.step();
    stage.press(*stage.get("Skills").getBelow<engine::Sprite>()->object());
    // The callback gets the position in the list, not the skill's ID.
    EXPECT_EQ(chosen, 0);
    EXPECT_THAT(stage.errors, testing::Contains("PSkill_64000 icon not found"));
    EXPECT_THAT(atlases, testing::IsSupersetOf(
                             {"icons/CharIcon_", "icons/Rare_", "icons/BuffIcon_", "icons/PSkill_"}));
}

TEST_F(PlainHud, NamesOfSkillsDoNotCoverEachOther) {
    // Equal heights would merge in the set, so a size of 4 means four different places.
    std::set<float> heights;
    for (int unit = 0; unit < 4; unit++) hud->PopSkillText({}, "Hot Edge");
    for (const engine::Object* name : stage.get("Names").children())
        if (name->isActive()) heights.insert(name->localPosition().y);
    // Has to end the test on a mismatch: with an empty set, std::next(begin()) below would be
    // undefined.
    ASSERT_EQ(heights.size(), 4u);
    for (auto lower = heights.begin(); std::next(lower) != heights.end(); ++lower)
        EXPECT_GT(*std::next(lower) - *lower, 30);
}

}  // namespace
