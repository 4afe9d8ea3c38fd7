/*
 * Loads the templates of the sample world, runs them on a stage without a player's input and looks
 * at what the stage has collected as errors, warnings or exceptions. The names come from walking
 * the folders, so a new template is tested without being listed here. The table of cards tells
 * which figures a battle needs, and the last test builds its layouts from the registered classes
 * instead of from files. Tests that open objects set a profile first.
 */
#include "engine/assets/Template.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/PlainTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/draw/CameraImpulseSource.h"
#include "engine/motion/timeline/SignalReceiver.h"
#include "game/masterdata/cards/CardData.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/GameStage.h"

namespace {

namespace fs = std::filesystem;
using testing::IsEmpty;

// As templates name them: by their path below the folder, without ending.
std::vector<std::string> templatesIn(const std::string& folder) {
    // For the folder "bundles", the file bundles/effects/hit.template gives "effects/hit". The
    // folders are walked to any depth, in no fixed order.
    const fs::path top = SampleWorldFolder() / folder;
    std::vector<std::string> names;
    for (const auto& file : fs::recursive_directory_iterator(top))
        if (file.path().extension() == ".template")
            names.push_back(file.path().lexically_relative(top).replace_extension());
    return names;
}

TEST(Templates, AllLoadWithoutComplaint) {
    GameStage stage;
    stage.loadWorld();
    // What lies in the folder "builtin" is found only under a name with that prefix.
    for (const auto& [folder, prefix] : {std::pair{"bundles", ""}, {"builtin", "builtin:"}})
        for (const std::string& name : templatesIn(folder)) {
            if (name.starts_with("gallery/")) continue;  // its own test has their classes
            const auto found = engine::findAsset<engine::Template>(prefix + name);
            EXPECT_TRUE(found && found->root()) << name;
        }
    EXPECT_THAT(stage.errors, IsEmpty());
    EXPECT_THAT(stage.warnings, IsEmpty());
}

TEST(Templates, EveryFigureOfABattleHasWhatTimelinesAskFor) {
    GameStage stage;
    stage.loadWorld();
    for (const auto& card : CardData::GetTable()) {
        if (card->skills.empty()) continue;  // it never fights
        // A card without bundle and asset leaves just the slash. Its figure is then sought by the
        // card's id, as in "battleunitprefabs/21001".
        const std::string model = card->bt3DBundle + "/" + card->bt3DAsset;
        const std::string address = model == "/" ? "battleunitprefabs/" + std::to_string(card->id) : model;
        const auto figure = engine::findAsset<engine::Template>(address);
        if (!figure) {
            ADD_FAILURE() << "Card " << card->id << " has skills, but would fight unseen: it needs "
                          << address << ".template (see \"Battles\" in world/README.md)";
            // The figure is dereferenced below, so the card has to be left here. The others are
            // still checked.
            continue;
        }
        EXPECT_TRUE(figure->root()->get<engine::SignalReceiver>()) << address;
        EXPECT_TRUE(figure->root()->get<engine::CameraImpulseSource>()) << address;
    }
}

// Much of this only rare battles, errands or rewards bring.
TEST(Templates, EffectsFiguresAndPiecesOfScreensRunByThemselves) {
    // These are beginnings of names: one that ends in a slash takes a whole folder, while
    // "gachabanners_" takes each name that starts so.
    const char* pieces[] = {"effects/",
                            "battleunitprefabs/",
                            "wanderers/",
                            "gachabanners_",
                            "lobbyui1/animate_card",
                            "ui/equipment/CardSheet",
                            "ui/quests/2_lobby_questEmpty"};
    GameStage stage;
    stage.loadWorld();
    ClientData::instance().myProfile = std::make_shared<UserInfo>();
    for (const std::string& name : templatesIn("bundles")) {
        if (std::ranges::none_of(pieces, [&](const char* piece) { return name.starts_with(piece); }))
            continue;
        const engine::Ref<engine::Object> shown = stage.openTemplate(name);
        stage.step(10);
        if (shown) shown->destroy();
    }
    EXPECT_THAT(stage.errors, IsEmpty());
    EXPECT_THAT(stage.warnings, IsEmpty());
}

// Builds each registered component from its plain layout, lets it run for ten steps and takes it
// away again. Only exceptions count here, not errors or warnings.
TEST(Templates, ThePlainLayoutOfEveryComponentOpensRunsAndCloses) {
    // This stage is a temporary, gone at the end of the line. Loading once here spares each stage
    // of the loop from doing so.
    GameStage().loadWorld();  // the tables stay
    for (const engine::RegisteredClass* kind : engine::registeredClasses()) {
        // A class that can't be created has no layout to show.
        if (!kind->create) continue;
        // A fresh stage for each class, so that an exception is charged to the class that threw
        // it.
        GameStage stage;
        ClientData::instance().myProfile = std::make_shared<UserInfo>();  // no screen opens without a player
        const engine::Template plain(engine::plainTemplate(kind->name), std::string(kind->name));
        const engine::Ref<engine::Object> screen = stage.show(plain.root());
        stage.step(10);
        if (screen) screen->destroy();
        // One more step after the end, to catch what goes wrong only once the object is gone.
        stage.step();
        EXPECT_THAT(stage.exceptions, IsEmpty()) << kind->name;
    }
}

}  // namespace
