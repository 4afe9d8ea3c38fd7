/*
 * Opens each tutorial by name, reads the scripts of its steps in both languages and walks through
 * them without playing. Two things are compared or traced: whether the languages differ in
 * anything but their words, and whether the player can always get on. For the latter the walk
 * keeps track of which covers are switched on.
 */
#include <gtest/gtest.h>
#include <map>

#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "game/assets/FileManager.h"
#include "game/lobby/tutorial/TutorialStep.h"
#include "game/masterdata/cards/CardData.h"
#include "tests/stage/GameStage.h"

namespace {

// If the text is missing or can't be read, the failure is noted and the test goes on with the
// nodes read so far, perhaps none.
std::vector<TutorialNode> tutorialScript(const std::string& name, const std::string& language) {
    std::vector<TutorialNode> nodes;
    const auto text = FileManager::LoadTextAsset(name, language);
    EXPECT_TRUE(text && engine::readJson(text->text, nodes).hasValue()) << language;
    return nodes;
}

// Takes copies, because it blanks the names and messages, which may differ between languages. What
// is left is compared as JSON, so every other field that is written counts, as do the number and
// order of the nodes.
void expectSameCourse(std::vector<TutorialNode> first, std::vector<TutorialNode> second) {
    for (auto* nodes : {&first, &second})
        for (TutorialNode& node : *nodes) {
            // A node either speaks or commands: having both fails, and so does having neither.
            EXPECT_EQ(node.message.empty(), !node.command.empty());
            node.name = node.message = "";
        }
    EXPECT_EQ(engine::writeJson(first), engine::writeJson(second));
}

// Speech and shield cover the whole screen.
void expectNoDeadEnd(const std::vector<TutorialNode>& nodes, const engine::Object& step) {
    // The state in which a step begins: speech is shown, the shield is not.
    std::map<std::string, bool> isOn{{"Speech", true}, {"Shield", false}};
    for (const TutorialNode& node : nodes) {
        if (node.command == "on" || node.command == "off") {
            EXPECT_TRUE(step.child(node.param)) << node.param;
            isOn[node.param] = node.command == "on";
        }
        // While the script waits for the player, neither cover may be in the way. A message is the
        // opposite case: it needs the speech on and no shield over it.
        if (node.command == "wait") EXPECT_FALSE(isOn["Speech"] || isOn["Shield"]) << node.param;
        if (node.command.empty()) EXPECT_TRUE(isOn["Speech"] && !isOn["Shield"]) << node.message;
        // A negative face means that nobody is shown.
        if (node.faceID >= 0) EXPECT_TRUE(CardData::GetDataInfo(node.faceID));
    }
}

}  // namespace

TEST(Tutorials, AllHaveScriptsThatAgreeInBothLanguagesAndLeaveAWayOn) {
    GameStage stage;
    stage.loadWorld();
    for (const std::string name :
         {"1_battle", "2_battle", "7_battle", "guildSkill_battle", "3", "4", "5_gacha", "5_goStage", "6",
          "8_1", "8_2", "8_3", "9", "cardLevelUp", "idleGameCollection", "rune", "crafting", "mission"}) {
        SCOPED_TRACE(name);
        const auto tutorial = FileManager::LoadUI("tutorialforce", "Tutorial_" + name);
        ASSERT_TRUE(tutorial);
        const std::vector<TutorialStep*> steps = tutorial->root()->getAllBelow<TutorialStep>(true);
        ASSERT_FALSE(steps.empty());
        // The last step must have no flag by which it could be skipped.
        EXPECT_EQ(steps.back()->SkipFlag, "") << "a tutorial that skips itself whole opens again without end";
        for (const TutorialStep* step : steps) {
            const std::vector<TutorialNode> nodes = tutorialScript(step->EventName, "en");
            expectSameCourse(nodes, tutorialScript(step->EventName, "tw"));
            expectNoDeadEnd(nodes, *step->object());
        }
    }
}
