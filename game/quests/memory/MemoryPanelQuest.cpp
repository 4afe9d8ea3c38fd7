/*
 * Adds a preview picture, a name and a battle hint to a quest row, then leaves the rest to
 * QuestSelectorQuest.
 */
#include "game/quests/memory/MemoryPanelQuest.h"

#include "game/assets/FileManager.h"
#include "game/ui/cards/OptionalWidgets.h"

bool MemoryPanelQuest::Initialize(BattleMapData::Quest mapInfo, Callback cb) {
    using namespace OptionalWidgets;
    // Without a quest the row keeps its old look, and the base is not called.
    if (!mapInfo) return false;
    const bool hasPreview = !mapInfo->previewTexture.empty();
    for (engine::Object* part : previewList) Show(part, hasPreview);
    for (engine::Object* part : noPreviewList) Show(part, !hasPreview);
    if (hasPreview && preview) preview->setTexture(FileManager::LoadTexture(mapInfo->previewTexture));
    Write(previewName, mapInfo->GetName());
    Show(hasBattleHint, mapInfo->canBattleInMemory);
    // Has to come last: mapInfo is moved away here, and everything above reads it.
    return QuestSelectorQuest::Initialize(std::move(mapInfo), std::move(cb));
}
