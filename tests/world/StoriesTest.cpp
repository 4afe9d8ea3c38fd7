/*
 * Parses the stories in two languages and looks for what their nodes refer to. The names come from
 * the configuration, the rows of tables and the folder of English texts, so a story there is
 * checked even if no row mentions it. For each node, expectAllThatIsAskedFor tries the loaders
 * that fit its members and its command, and expectFigureOf checks the card's skeleton for the
 * animations named.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>

#include "engine/assets/TextAsset.h"
#include "engine/motion/skeleton/SkeletonData.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/story/EventMode.h"
#include "game/story/script/StoryScript.h"
#include "tests/stage/GameStage.h"
#include "tests/world/SampleTables.h"

namespace {

std::set<std::string> namesOfAllStories() {
    std::set<std::string> names{ConfigStringData::GetConfig("1_avatar_prologueEvent")};
    forEachRow([&](const SampleRow& row) {
        for (const char* member : {"story", "endStory"})
            if (row.table.starts_with("Map/")) names.insert(row.text(member));
        if (row.table.starts_with("CharEvent") || row.table.starts_with("CharGossip"))
            names.insert(row.text("eventName"));
    });
    for (const auto& file : std::filesystem::directory_iterator(SampleWorldFolder() / "bundles/event_en"))
        if (!file.path().stem().string().starts_with("Tutorial_")) names.insert(file.path().stem());
    // Rows without a story have put an empty name into the set.
    names.erase("");
    return names;
}

bool isStoryProp(const std::string& path) {
    const auto [bundle, asset] = FileManager::AnalysisPath(path);
    return FileManager::LoadPrefab(bundle, asset) != nullptr;
}

void expectFigureOf(const EventNode& node) {
    const auto card = CardData::GetDataInfo(node.faceID);
    ASSERT_TRUE(card) << node.faceID;
    // Of "a#b" this takes a. Without a '#', find returns npos and the whole name is taken.
    const std::string asset = card->tachieSpineAsset.substr(0, card->tachieSpineAsset.find('#'));
    const auto skeleton = FileManager::LoadSpineAsset(card->tachieSpineBundle, asset);
    ASSERT_TRUE(skeleton) << asset;
    for (const std::string& mood : node.skinAnimate) EXPECT_TRUE(skeleton->findAnimation(mood)) << mood;
}

void expectAllThatIsAskedFor(const EventNode& node) {
    using namespace FileManager;
    const std::string& command = node.command;
    // Each check reads "not asked for, or found", so members left empty pass.
    EXPECT_TRUE(command.empty() || EventMode::IsCommand(command)) << command;
    EXPECT_TRUE(node.music.empty() || LoadBGM(node.music)) << node.music;
    EXPECT_TRUE(node.sound.empty() || LoadSFX(node.sound)) << node.sound;
    EXPECT_TRUE(node.cv.empty() || LoadVoice(node.cv)) << node.cv;
    EXPECT_TRUE(node.prefab.empty() || LoadPrefab("eventprefab", node.prefab)) << node.prefab;
    EXPECT_TRUE(node.background.empty() || LoadBG(node.background) || isStoryProp(node.background))
        << node.background;
    EXPECT_TRUE(command != "image on" || LoadBG(node.cg)) << node.cg;
    EXPECT_TRUE(command != "sub title" || isStoryProp(node.assetName)) << node.assetName;
    EXPECT_TRUE(command != "spine on" || LoadSpineAsset(node.param)) << node.param;
    EXPECT_TRUE(!command.starts_with("fx") || LoadFX(node.param)) << node.param;
    // A negative faceID stands for no figure.
    if (node.faceID >= 0) expectFigureOf(node);
}

TEST(Stories, AllAreToldInBothLanguagesAndFindWhatTheyAskFor) {
    GameStage stage;
    stage.loadWorld();
    for (const std::string& name : namesOfAllStories()) {
        // Equal lengths fall together in the set, so a single entry means that both languages have
        // the same number of nodes.
        std::set<size_t> lengths;
        for (const char* language : {"en", "tw"}) {
            SCOPED_TRACE(name + " in " + language);
            const auto asset = FileManager::LoadTextAsset(name, language);
            const auto nodes = asset ? StoryScript::Parse(asset->text, name) : std::nullopt;
            ASSERT_TRUE(nodes);
            lengths.insert(nodes->size());
            // Linked for each of the four combinations, as a tag that fails for one of them need
            // not fail for the others.
            for (const bool isAdult : {false, true})
                for (const Gender gender : {Gender::FEMALE, Gender::MALE})
                    StoryScript::Link(*nodes, {isAdult, gender});
            for (const auto& node : *nodes) expectAllThatIsAskedFor(*node);
            // Emptied after each language, so that an error is reported under the trace of the one
            // that caused it.
            EXPECT_THAT(std::exchange(stage.errors, {}), testing::IsEmpty());  // of tags
        }
        EXPECT_EQ(lengths.size(), 1) << name;  // a played part is named by its indices
    }
}

}  // namespace
