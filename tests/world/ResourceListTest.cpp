/*
 * Goes through the workbench's resource list and loads what each row names. The row's catalog
 * decides which loader is asked: for CharSpine the asset is a card's id in digits, and a catalog
 * without a case of its own is taken for prefabs.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "game/assets/FileManager.h"
#include "game/debug/resources/ResourceListData.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/masterdata/cards/CardData.h"
#include "tests/stage/GameStage.h"

namespace {

bool hasAsset(const ResourceListInformation& row) {
    if (row.Catalog == "CharSpine") return CardData::GetDataInfo(std::stoi(row.Asset)) != nullptr;
    if (row.Catalog == "Audio") return FileManager::LoadSFX(row.Bundle, row.Asset) != nullptr;
    if (row.Catalog == "Event") return FileManager::LoadTextAsset(row.Path(), "en") != nullptr;
    return FileManager::LoadPrefab(row.Bundle, row.Asset) != nullptr;
}

TEST(ResourceList, EveryRowNamesAnAsset) {
    GameStage stage;
    stage.loadWorld();
    ResourceListData::SetDataInfo(
        engine::readText(SampleWorldFolder() / "workbench" / ResourceListData::fileName));
    // With an empty list the loop would pass without checking anything.
    EXPECT_FALSE(ResourceListData::GetTable().empty());
    for (const auto& row : ResourceListData::GetTable()) EXPECT_TRUE(hasAsset(*row)) << row->Path();
}

}  // namespace
