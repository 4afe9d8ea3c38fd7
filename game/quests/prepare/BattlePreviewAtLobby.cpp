/*
 * Shows the battlefield of a quest: the background, the enemies if wanted, and either the
 * characters fixed by the quest or the player's team. Setup stores the quest and restarts a
 * routine that builds these parts. Meanwhile the frame update holds the stage in place and matches
 * the role icons to the team. `isRolePlayQuest`, set at the start of the routine, tells both which
 * of the two sides to show. Setup has to come first, since the building steps read the quest.
 */
#include "game/quests/prepare/BattlePreviewAtLobby.h"

#include "engine/assets/Template.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/tiles/RoleIconDisplayer.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/teams/UITeamForNormal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/figures/RenderTextureSceneObject.h"

namespace {

// Hidden without a card.
void ShowRoleOf(const CardInformation* card, RoleIconDisplayer* icon) {
    if (!icon) return;
    if (!card) return icon->object()->setActive(false);
    // Called every frame, so the icon is redrawn only when it was hidden or its role differs.
    if (!icon->object()->isActive() || icon->GetRole() != card->role) icon->Show(card->role);
}

}  // namespace

void BattlePreviewAtLobby::Setup(BattleMapData::Quest quest) {
    mapInfo = std::move(quest);
    // An earlier refresh may still be waiting for its next frame and would go on to reopen the
    // team for the new quest.
    refreshing.stop();
    refreshing = CoRoutineHub::GetInstance()->start(RefreshSceneUI());
}

engine::Routine<> BattlePreviewAtLobby::RefreshSceneUI() {
    // Set before the rest, because UpdateRolePlayUI and ShowRoles depend on it.
    isRolePlayQuest = mapInfo->IsRolePlay();
    UpdateRolePlayUI();
    InactiveTeammateUI();
    ShowBackground();
    if (needCreateEnemy) ShowEnemies();
    if (!teammate) co_return;
    if (isRolePlayQuest) co_return teammate->object()->setActive(false);

    teammate->SetupForQuest(mapInfo, {});
    co_await engine::nextFrame();
    teammate->ReOpen();
}

void BattlePreviewAtLobby::frame() {
    ShowStage();
    ShowRoles();
}

// Out of every other camera's sight, and in the world's own size however the screen is scaled.
void BattlePreviewAtLobby::ShowStage() {
    if (!stage || !stageView) return;
    stage->object()->setPosition({0, -1000, 0});
    stage->object()->setScale({1, 1, 1});
    // Asked for again each frame until the picture has a texture.
    if (!stageView->texture()) stageView->setTexture(stage->GetRenderTexture());
}

void BattlePreviewAtLobby::ShowBackground() {
    const std::string path =
        mapInfo->BG.empty() ? ConfigStringData::GetConfig("4_battle_default_bg") : mapInfo->BG;
    const auto [bundle, asset] = FileManager::AnalysisPath(path);
    // The same path keeps the scene that already stands there.
    if (!sceneTransform || path == lastSceneBG || bundle.empty() || asset.empty()) return;
    const auto background = FileManager::LoadPrefab(bundle, asset);
    if (!background) return;

    // The old scene goes only after the new one has loaded. If loading fails, it stays, and so
    // does `lastSceneBG`, so the next set-up tries again.
    if (sceneObject) sceneObject->destroy();
    lastSceneBG = path;
    sceneObject = background->copy(sceneTransform);
    sceneObject->setActive(true);
}

void BattlePreviewAtLobby::ShowEnemies() {
    const std::vector<int> cardIDs = mapInfo->GetMembers(MapPointType::Enemy);
    // Three enemies in five slots leave the last two hidden; enemies beyond the slots aren't
    // shown.
    for (int i = 0; i < std::ssize(enemy); ++i) {
        const bool isUsed = i < std::ssize(cardIDs);
        if (enemy[i] && isUsed) enemy[i]->Setup(i, std::make_shared<Card>("", cardIDs[i], 0, 0, 0));
        OptionalWidgets::Show(enemy[i], isUsed);
    }
}

// -- The team --

void BattlePreviewAtLobby::UpdateRolePlayUI() {
    // For other quests the list is empty, which hides all the figures and icons below.
    const std::vector<int> cardIDs =
        isRolePlayQuest ? mapInfo->GetMembers(MapPointType::Teammate) : std::vector<int>();
    // The two lists may differ in length. With two figures and three icons, the third turn has no
    // figure, hence no card, and its icon is hidden.
    for (size_t i = 0; i < std::max(rolePlayTeammate.size(), rolePlayRoleIconList.size()); ++i) {
        MyUnitSprite* figure = i < rolePlayTeammate.size() ? rolePlayTeammate[i].get() : nullptr;
        const Row<CardInformation> card = figure && i < cardIDs.size() ? GetCardInfo(cardIDs[i]) : nullptr;
        OptionalWidgets::Show(figure, card != nullptr);
        if (card) figure->Setup_btChar_spine(card);
        if (i < rolePlayRoleIconList.size()) ShowRoleOf(card.get(), rolePlayRoleIconList[i]);
    }
}

void BattlePreviewAtLobby::InactiveTeammateUI() {
    // ShowRoles brings the icons back on a later frame, for the members present by then.
    for (RoleIconDisplayer* icon : teammateRoleIconList) ShowRoleOf(nullptr, icon);
}

// The formation fills its slots over several frames, and tells nobody.
void BattlePreviewAtLobby::ShowRoles() {
    if (!teammate || isRolePlayQuest) return;
    const auto& members = teammate->targetMembers();
    for (size_t i = 0; i < teammateRoleIconList.size(); ++i) {
        // An icon without a member, or whose member has no card yet, is hidden until a card turns
        // up.
        const Card* card = i < members.size() ? members[i]->myCard.get() : nullptr;
        ShowRoleOf(card ? GetCardInfo(card->id).get() : nullptr, teammateRoleIconList[i]);
    }
}

Row<CardInformation> BattlePreviewAtLobby::GetCardInfo(int cardID) {
    // One search serves both to find and to add. An ID without data is kept as null, so it isn't
    // looked up again each frame.
    const auto [entry, isNew] = cardInfoCachedDictionary.try_emplace(cardID);
    if (isNew) entry->second = CardData::GetDataInfo(cardID);
    return entry->second;
}
