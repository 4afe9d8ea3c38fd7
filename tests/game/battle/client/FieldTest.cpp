/*
 * Tests the battle's field on a game stage by giving BattleSceneSystem its log entries by hand. A
 * test starts a move, a hit or a skill, lets stage time pass, and then reads positions,
 * animations, cameras and objects. The fixture builds the scene and numbers the units in the order
 * they are placed, and tests refer to units by that number. Several tests build a small template
 * of their own and use the fixture just for its loaded world.
 */
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/media/VideoPlayer.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/motion/timeline/Timeline.h"
#include "engine/widgets/ContentBounds.h"
#include "engine/widgets/UIRoot.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/effects/BattleVFXPool.h"
#include "game/battle/client/hud/BattleVellumSystem.h"
#include "game/battle/client/panels/BattleUnitAbilityInfoPanel.h"
#include "game/battle/client/popups/PopUpRooms.h"
#include "game/battle/client/scene/BattleSceneSystem.h"
#include "game/battle/client/scene/CharacterSpineController.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/battle/client/scene/CutinMode.h"
#include "game/battle/client/scene/CutscenePlayer.h"
#include "game/battle/client/scene/SequenceController.h"
#include "game/battle/client/scene/SpineDissolveTrack.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/ui/figures/SpineAvatarHelper.h"
#include "game/ui/figures/SpineDissolveController.h"
#include "tests/stage/GameStage.h"

namespace {

// The field's template without its controller: Saffi and two allies against two puddles.
class Field : public testing::Test {
  protected:
    using Entry = RBattleSystem::Data::BattleLogEntry;
    using Result = RBattleSystem::Data::EffectResult;

    Field() {
        stage.loadWorld();
        root = FileManager::LoadPrefab("battlefield", "BattleField")->copy();
        // Taken away while the copy is still inactive, so that it can't start to run the field by
        // itself.
        root->get<RBattleSystem::Client::BattleController>()->destroy();
        root->setActive(true);
        scene = root->get<RBattleSystem::Client::BattleSceneSystem>();
        scene->SetBattleDataRef(std::make_shared<RBattleSystem::Data::BattleData>());
        // Each test begins with no cutscene noted as played.
        scene->playedCutSceneKeyHashSet.clear();
        // The order gives the numbers used below: 0 to 2 are the allies, with 21002 first, and 3
        // and 4 are the enemies 23001 and 23002.
        for (const int card : {21002, 21001, 21003, 23001, 23002}) place(card);
    }

    void place(int cardID) {
        BattleUnitData data;
        data.id = cardID;
        // Cards from 23000 on belong to team 1, the others to team 0.
        data.Team = cardID >= 23000;
        data.infoRef = CardData::GetDataInfo(cardID);
        const auto unit = std::make_shared<RBattleSystem::Client::ObservableBattleUnitData>(
            std::make_shared<RBattleSystem::Data::BattleUnit>(data));
        unit->idx = placed++;
        scene->CreateNewUnit(unit);
    }

    // The search includes inactive objects, so a hidden figure can be asked too. The unit must
    // have a skeleton.
    std::string animationOf(int unit) const {
        return scene->GetCharacter(unit)->object()->getBelow<engine::Skeleton>(true)->animation();
    }

    // The walk starts at tick 10 and ends the given number of ticks later. The actor is left at
    // its default, which the tests use as unit 0.
    static Entry move(int from, int to, int ticks) {
        Entry entry;
        entry.actorPos = from;
        entry.movingGoalPos = to;
        entry.time = 10;
        entry.movingReachTime = 10 + ticks;
        entry.forward = 1;
        return entry;
    }

    GameStage stage;
    engine::Object* root = nullptr;
    RBattleSystem::Client::BattleSceneSystem* scene = nullptr;
    int placed = 0;
};

TEST_F(Field, AMoveTakesItsTicksAndASnapEndsIt) {
    scene->HandleStartMoving(move(250, 500, 30));
    // A position in the log is turned into x by a factor of -0.016: 250 becomes -4, 500 becomes -8
    // and 125 becomes -2.
    EXPECT_EQ(scene->GetCharacterPosition(0).x, -4);
    stage.wait(0.54);
    EXPECT_EQ(scene->GetCharacterPosition(0).x, -8);

    scene->HandleStartMoving(move(250, 500, 30));
    // Comes while the second walk is still under way. The unit must stand at 125 at once and stay
    // there, instead of being drawn on towards 500.
    scene->HandleEndWait(move(125, 0, 0));
    stage.wait(0.2);
    EXPECT_EQ(scene->GetCharacterPosition(0).x, -2);
}

TEST_F(Field, TheCameraShowsAllWhoStandThere) {
    // Makes 24 units, twelve on each side.
    for (int more = 0; more < 19; more++) place(more < 9 ? 21004 : 23007);
    const auto* camera = scene->mainCameraObj->get<engine::Camera>();
    // Larger positions lie further left, because x has the opposite sign; so the right end is the
    // smaller number.
    const std::pair<int, int> ends[] = {{-200, 200}, {-700, -100}, {-100, 800}, {-850, 650}};
    for (const auto& [right, left] : ends) {
        for (int unit = 0; unit < placed; unit++) {
            Entry stop;
            stop.actorIdx = unit;
            // Spreads the units evenly from end to end. From -200 to 200, unit 0 stands at -200,
            // unit 1 at -183 and unit 23 at 200.
            stop.actorPos = right + (left - right) * unit / (placed - 1);
            stop.forward = 1;
            scene->HandleEndWait(stop);
        }
        // The camera gets time to follow before it is measured.
        stage.wait(3);
        for (int unit = 0; unit < placed; unit++) {
            const float x = camera->worldToViewport(scene->GetCharacterPosition(unit)).x;
            // Viewport x goes from 0 to 1 across the picture, so each unit needs a margin of 4 per
            // cent.
            EXPECT_TRUE(x > 0.04f && x < 0.96f) << "unit " << unit << " from " << right << " to " << left;
        }
    }
}

TEST_F(Field, TextsOverItCoverNoneOfTheOthers) {
    using RBattleSystem::Client::PopUpRooms;
    engine::UIRoot* screen = engine::createUIRoot();
    const engine::Template look(R"({"Label": {"text": "12345", "fontSize": 40}})", "number");
    std::vector<engine::Object*> numbers;
    std::vector<engine::Rect> rooms;
    // Some numbers start on the same spot and some close to the edges, so Settle() has to keep
    // them apart and inside the screen at once.
    for (const float x : {0.0f, 60.0f, -30.0f, 0.0f, 310.0f, -310.0f, 300.0f}) {
        engine::Object* number = numbers.emplace_back(look.copy(screen->object()));
        number->setActive(true);
        number->setLocalPosition({x, 100, 0});
        PopUpRooms::current().Settle(*number);
        const engine::Rect room = *engine::boundsInParent(*number);
        EXPECT_LE(std::max(-room.min.x, room.max.x), screen->visibleSize().x / 2 + 0.01f);
        for (const engine::Rect& other : rooms) EXPECT_FALSE(room.overlaps(other)) << x;
        // Made a little smaller on all sides, so that rooms which just touch don't count as
        // overlapping.
        rooms.push_back({room.min + 0.01f, room.max - 0.01f});
    }
    // Hidden numbers must give up their room: the first one, shown again at its old height, may
    // stay there.
    for (engine::Object* number : numbers) number->setActive(false);
    numbers.front()->setActive(true);
    numbers.front()->setLocalPosition({0, 100, 0});
    PopUpRooms::current().Settle(*numbers.front());
    EXPECT_EQ(numbers.front()->localPosition().y, 100) << "nobody else is left";
}

TEST_F(Field, TheMainCharactersOfTwoPlayersKeepTheirOwnLooks) {
    const engine::Template look(R"({"AssetDepot": {}, "children": [{"name": "Stage"}],
        "BattleUnitAbilityInfoPanel": {"spineRoot": "Stage", "assetDepot": ""}})",
                                "panel");
    engine::Object* panel = look.copy();
    panel->setActive(true);
    std::map<int, std::shared_ptr<PlayerData>> players;
    // The third round is the first player again, as the map returns the entry made for hair 3.
    for (const int hair : {3, 5, 3}) {
        std::shared_ptr<PlayerData>& player = players[hair];
        if (!player) {
            player = std::make_shared<PlayerData>();
            player->profile = std::make_shared<UserInfo>();
            player->profile->hairID = hair;
        }
        BattleUnitData data;
        data.id = 20002;
        data.infoRef = CardData::GetDataInfo(data.id);
        data.playerDataRef = player;
        panel->get<RBattleSystem::Client::BattleUnitAbilityInfoPanel>()->Setup(
            RBattleSystem::Data::BattleUnit(data));
        EXPECT_EQ(panel->getBelow<SpineAvatarHelper>()->HairID, hair);
    }
    // Three setups leave two figures, counting the inactive one: each look has its own, and the
    // first is used again.
    EXPECT_EQ(panel->getAllBelow<SpineAvatarHelper>(true).size(), 2u);
}

TEST_F(Field, AWalkerWalksOnAfterAnUltimatesHit) {
    // A long walk, so there is still some way to go when the hit has been played.
    scene->HandleStartMoving(move(0, 500, 600));
    scene->SetPause(true);
    scene->HandleUltimateHit(0);
    // The hit's animation must show although the field is paused, and the pause isn't lifted
    // before the walk is checked either.
    EXPECT_EQ(animationOf(0), "wound_f");
    stage.wait(1.5);
    EXPECT_EQ(animationOf(0), "walk_f");
}

TEST_F(Field, ADeathComesToItsEndEvenWithoutAFigure) {
    // Becomes unit 5. The logged error shows that this card has no figure to load.
    place(29999);
    EXPECT_FALSE(stage.errors.empty());
    // Unit 3 has a figure and unit 5 has none; both must be gone in the end, so a death can't
    // depend on an animation that finishes.
    for (const int unit : {3, 5}) {
        scene->HandleDealDamage(unit, false, true, 60201, false);
        scene->GetCharacter(unit)->Run(false);
    }
    stage.wait(3);
    for (const int unit : {3, 5}) EXPECT_FALSE(scene->GetCharacter(unit)->object()->isActive()) << unit;
}

TEST_F(Field, APoolKeepsTwentyOfItsEffects) {
    for (int hit = 0; hit < 25; hit++) scene->PlayHitVFX(3, "hit_fire");
    // Without an argument just active effects are counted; with true the resting ones count as
    // well. Of the 25 played, 20 are kept for later use and 5 are gone.
    EXPECT_EQ(root->getAllBelow<RBattleSystem::Client::BattleVFX>().size(), 25u);
    stage.wait(1);
    EXPECT_EQ(root->getAllBelow<RBattleSystem::Client::BattleVFX>().size(), 0u);
    EXPECT_EQ(root->getAllBelow<RBattleSystem::Client::BattleVFX>(true).size(), 20u);
}

TEST_F(Field, ATimelineGetsOneCopyOfEachTarget) {
    // Without a cut-in the timeline is there as soon as the routine has started, and can be looked
    // at without waiting.
    SetCutinMode(CutinMode::Never);
    std::vector<int> numbers;
    scene->SetPopEffectResultEvent([&](glm::vec3, int number, auto, float) { numbers.push_back(number); });
    Entry cast;
    // The damage is 10 plus the place in the list: 10 and 11 for unit 3, 12 for unit 0 and 13 for
    // unit 4.
    for (const int target : {3, 3, 0, 4})
        cast.effectResults.emplace_back(Result::EffectType::Damage, false, false, 0,
                                        10 + cast.effectResults.size(), target);
    const engine::RoutineHandle run = scene->start(scene->HandleUltimateSkill(cast, 60203, 21002, 0, false));

    const auto& bound = engine::findFirst<engine::TimelineDirector>()->bindings;
    // Unit 3 is hit twice but gets one copy, so the next target is unit 4. Unit 0 is the caster
    // itself and takes no target's place, which leaves the third one hidden.
    EXPECT_TRUE(bound.at("Target0")->name.starts_with("23001"));
    EXPECT_TRUE(bound.at("Target1")->name.starts_with("23002"));
    EXPECT_FALSE(bound.at("Target2")->isActive());
    EXPECT_TRUE(numbers.empty()) << "the field shows them afterwards";
    // Sent by hand, as many as there are results.
    for (int signal = 0; signal < 4; signal++)
        engine::findFirst<RBattleSystem::Client::SequenceController>()->PopDamageText();
    stage.wait(2);
    EXPECT_FALSE(run.isRunning());
    // These are the two hits on unit 3, in the order of the list.
    EXPECT_EQ(numbers, (std::vector{10, 11}));
    EXPECT_TRUE(scene->mainCameraObj->isActive());
}

TEST_F(Field, ACutinIsShownAsThePlayerWishes) {
    // Starts the skill, looks for the cut-in in the same frame and stops the routine. Stopping
    // must also remove the cut-in, or the next call would find the old one.
    const auto isShown = [&](CutinMode mode, int faction) {
        SetCutinMode(mode);
        const engine::RoutineHandle run =
            scene->start(scene->HandleUltimateSkill({}, 60103, 21001, faction, false));
        const bool shown = engine::findFirst<CutinControllor>() != nullptr;
        run.stop();
        return shown;
    };
    // The order matters. A skill cast under Never doesn't use up the one showing; after that, each
    // faction has its own, and Always ignores what has been shown.
    EXPECT_FALSE(isShown(CutinMode::Never, 0));
    EXPECT_TRUE(isShown(CutinMode::Once, 0));
    EXPECT_FALSE(isShown(CutinMode::Once, 0));
    EXPECT_TRUE(isShown(CutinMode::Once, 1));
    EXPECT_TRUE(isShown(CutinMode::Always, 0));
}

TEST_F(Field, ACutinWithAVideoIsDrawnWithTheHudsCameras) {
    const engine::Template hud(
        R"({"BattleVellumSystem": {"VellumBaseCamera": ""}, "Camera": {"overlays": ["A", "B"]},
        "children": [{"name": "A", "Camera": {}}, {"name": "B", "Camera": {}}]})",
        "hud");
    engine::Object* hudCopy = hud.copy();
    hudCopy->setActive(true);
    // The film has no video to play, so the cutscene has to come to its end without one.
    const auto film = std::make_shared<engine::Template>(
        R"({"CutinControllor": {}, "VideoPlayer": {"playsWhenShown": false}, "children": [{"name": "Film", "Camera": {}}]})",
        "film");
    const engine::RoutineHandle run = scene->start(
        root->get<RBattleSystem::Client::CutscenePlayer>()->PlayCutscene(21001, 60103, {}, film));

    // The film's camera must have become an overlay, or it couldn't be drawn on top of the base
    // camera.
    const engine::Camera& second = *hudCopy->get<engine::Camera>()->overlays.at(1);
    EXPECT_EQ(second.object()->name, "Film");
    EXPECT_EQ(second.kind, engine::CameraKind::Overlay);
    stage.wait(1.6);
    EXPECT_FALSE(run.isRunning());
}

TEST_F(Field, ATransitionDarkensTheBackgroundAndBringsItBack) {
    const engine::Template look(R"({"SpriteRenderer": {}, "CutscenePlayer": {"bgSprite": ""}})", "backdrop");
    engine::Object* backdrop = look.copy();
    backdrop->setActive(true);
    // Darkens the sprite to 0.2 and then brings it back to 1. Each transition takes 0.3 s and is
    // checked after 0.4 s, when the final value must be reached exactly.
    for (const auto& [isIn, brightness] : {std::pair(true, 0.2f), std::pair(false, 1.0f)}) {
        scene->start(backdrop->get<RBattleSystem::Client::CutscenePlayer>()->Transition(isIn, 0.3f));
        stage.wait(0.4);
        EXPECT_FLOAT_EQ(backdrop->get<engine::SpriteRenderer>()->colour.r, brightness);
    }
}

TEST_F(Field, ParticlesComeBackToTheirPool) {
    const engine::Template look(R"({"ParticleSystemPool": {"componentPrefab": "Sparks"},
        "children": [{"name": "Sparks", "active": false, "ParticleSystem": {}}]})",
                                "pool");
    engine::Object* pool = look.copy();
    pool->setActive(true);
    // The second burst starts when the first has gone back, so it takes the same copy again and no
    // further one is made.
    for (int burst = 0; burst < 2; burst++) {
        pool->get<RBattleSystem::Client::ParticleSystemPool>()->SpawnPS(0.5f, {3, 1, 0});
        EXPECT_EQ(pool->getBelow<engine::ParticleSystem>()->object()->position(), glm::vec3(3, 1, 0));
        stage.wait(0.6);
        // The search for active objects finds nothing: the used system has been switched off, not
        // left to run.
        EXPECT_FALSE(pool->getBelow<engine::ParticleSystem>());
    }
    EXPECT_EQ(pool->getAllBelow<engine::ParticleSystem>(true).size(), 2u) << "the original and one copy";
}

TEST_F(Field, ATrackerStandsOnThePictureWhereTheCameraSeesItsTarget) {
    // Eye and Target share x 50 and y 0, so the target is seen in the middle of the picture. The
    // middle of View is at 100, 40, and the offset of 7 makes that 100, 47.
    const engine::Template look(R"({"children": [
        {"name": "Eye", "at": [50, 0, -10], "Camera": {}}, {"name": "Target", "at": [50, 0]},
        {"name": "View", "at": [100, 40], "Widget": {"width": 400, "height": 200}},
        {"name": "Mark", "VellumPositionTrackerForRenderTexture":
            {"cam": "Eye", "trackingTarget": "Target", "targetTextrue": "View", "offset": [0, 7]}}]})",
                                "view");
    look.copy()->setActive(true);
    stage.step();
    EXPECT_NEAR(glm::distance(stage.get("Mark").position(), glm::vec3(100, 47, 0)), 0, 0.01);
}

TEST_F(Field, DissolveClipsBlendByWeight) {
    engine::TimelineTrack track;
    // Just the second clip gets values of its own; the first keeps its defaults, so both kinds
    // take part in the blend.
    track.clips.resize(2);
    engine::readJson(R"({"startValue": 0, "endValue": 80})", track.clips[1].values);
    auto* dissolve = root->add<SpineDissolveController>();
    // The weights 0.25 and 0.75 add up to 1, and the clips have different lengths, so each must be
    // measured against its own.
    const engine::TimelineMixer::Input inputs[] = {{0.25, 1, 2}, {0.75, 1, 4}};
    SpineDissolveMixerBehaviour(track).mix(*root, inputs);
    EXPECT_FLOAT_EQ(dissolve->animationValue, 12.5f);
}

}  // namespace
