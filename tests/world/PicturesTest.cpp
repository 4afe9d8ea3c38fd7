/*
 * Looks up the pictures that rows of the sample tables name. expectSprites loads atlases and finds
 * icons in them, while expectAssets only searches the list of files in a bundle's archive. Both go
 * by the names of members, so a row of whatever table is checked as soon as it has such a member.
 * Errors and warnings that the stage has gathered by the end fail the test as well.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "engine/base/Archive.h"
#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "engine/draw/Atlas.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "tests/stage/GameStage.h"
#include "tests/world/SampleTables.h"

namespace {

// The members that name a bundle or an atlas, and what is looked up in it.
using Members = std::initializer_list<std::pair<const char*, const char*>>;

bool hasSprite(const std::string& atlasName, const std::string& sprite) {
    const auto atlas = FileManager::LoadIcon(atlasName);
    return atlas && atlas->find(sprite);
}

void expectSprites(const SampleRow& row) {
    const std::string bundle = row.text("bundleName").empty() ? "" : row.text("bundleName") + "/";
    for (const auto& [atlas, icon] : Members{
             {"atlasName", "iconName"}, {"s_atlasName", "s_iconName"}, {"atlasName_sec", "iconName_sec"}}) {
        if (row.text(icon).empty()) continue;
        // With bundleName "a", atlasName "b" and iconName "c#d" the path is a/b/c#d: the sprites c
        // and d in the atlas a/b. Without an atlas name the icon's name is the whole path, and the
        // bundle isn't put before it.
        const std::string path =
            row.text(atlas).empty() ? row.text(icon) : bundle + row.text(atlas) + "/" + row.text(icon);
        const size_t slash = path.rfind('/');
        for (const std::string& sprite : engine::split(path.substr(slash + 1), "#"))  // one for each gender
            EXPECT_TRUE(hasSprite(path.substr(0, slash), sprite)) << path << " in " << row.table;
    }
}

// Only looked for: drawing all large pictures would take many seconds.
bool isPacked(const std::string& bundle, const std::string& asset) {
    // An archive that can't be opened counts as lacking the asset. The dot in the comparison below
    // keeps "hero" from being found in hero2.png.
    const auto archive =
        engine::ZipArchive::open(DefaultSite() / "bundles" / engine::device().bundleFolder / bundle);
    return archive && std::ranges::any_of(archive->entries(), [&](const auto& entry) {
               return entry.name.starts_with(asset + ".");
           });
}

// The main character has one asset for each gender.
void expectAssets(const SampleRow& row, const std::string& suffix, Members members) {
    // The suffix is added after the split, so "a#b" asks for a_SkeletonData and b_SkeletonData. A
    // member that the row lacks reads as empty and asks for nothing.
    for (const auto& [bundle, assets] : members)
        for (const std::string& asset : engine::split(row.text(assets), "#"))
            EXPECT_TRUE(asset.empty() || isPacked(row.text(bundle), asset + suffix))
                << row.text(bundle) << "/" << asset << " in " << row.table;
}

}  // namespace

TEST(Pictures, EveryOneThatARowNamesIsInItsBundle) {
    GameStage stage;
    stage.loadWorld();
    forEachRow([](const SampleRow& row) {
        expectSprites(row);
        expectAssets(row, "",
                     {{"textureBundle", "textureName"},
                      {"tachieBundle", "tachieAsset"},
                      {"btIconBundle", "btIconAsset"},
                      {"bgBundle", "bgAsset"},
                      {"bannerBundle", "bannerAsset"},
                      {"previewBundle", "previewAsset"}});
        expectAssets(row, "_SkeletonData",
                     {{"tachieSpineBundle", "tachieSpineAsset"},
                      {"btSpineBundle", "btSpineAsset"},
                      {"mapSpineBundle", "mapSpineAsset"}});
        for (const char* member : {"bgTexture", "previewTexture", "BattleBG"})
            EXPECT_TRUE(row.text(member).empty() || FileManager::LoadBG(row.text(member))) << row.where();
    });
    // For rarity 3, for example, ui_border_rare_atlas_3 names the atlas and
    // ui_border_rare_sprite_3 the sprite in it.
    for (const std::string kind : {"ui_alphabet_rare_", "ui_border_rare_"})
        for (const char* rare : {"1", "2", "3", "4", "5"})
            EXPECT_TRUE(hasSprite(ConfigStringData::GetConfig(kind + "atlas_" + rare),
                                  ConfigStringData::GetConfig(kind + "sprite_" + rare)));
    EXPECT_EQ(stage.errors, std::vector<std::string>());
    EXPECT_EQ(stage.warnings, std::vector<std::string>());
}
