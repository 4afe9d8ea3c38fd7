/*
 * Ties the large portraits to the action parts of the units' widgets. When an ActionObject is
 * enabled, it opens the portrait under its unit's key and switches off the part that was open
 * before; when disabled, it hides the portraits only if it is still the current one. AddNewSpine
 * has to have made a portrait for the key, or opening changes no picture.
 */
#include "game/battle/legacy/units/BattleCutController.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/PlayerData.h"

void ActionObject::enabled() {
    if (BattleUnitData && BattleCutController::instance)
        BattleCutController::instance->OpenSpine(BattleUnitData->cacheKey, *this);
}

void ActionObject::disabled() {
    if (BattleCutController::instance) BattleCutController::instance->CloseSpine(*this);
}

std::string BattleCutController::AddNewSpine(const Row<CardInformation>& cardInfo,
                                             const PlayerData& playerData) {
    if (!spineRef) return "";
    // Bundle `b` and asset `a` give `b_a`. A main card adds the mark of the player's avatar, so
    // that different avatars don't share one portrait.
    std::string key = cardInfo->GetTachieSpineBundle() + "_" + cardInfo->tachieSpineAsset;
    if (cardInfo->isMain && playerData.profile) key += "_" + MyUnitSprite::MarkOfAvatar(*playerData.profile);
    if (spineList.contains(key)) return key;

    engine::Object* portrait = engine::copyObject(spineRef->object(), spineRef->object()->parent());
    MiscUtilities::ResetLocalTransformation(portrait);
    spineList[key] = portrait->get<MyUnitSprite>();
    CoRoutineHub::GetInstance()->start(spineList[key]->Setup_big(cardInfo, playerData.profile));
    return key;
}

void BattleCutController::OpenSpine(const std::string& key, ActionObject& rActionObject) {
    if (prevActionObject && prevActionObject != &rActionObject) prevActionObject->object()->setActive(false);
    // Switching off the previous part can run its CloseSpine, which hides the portraits. The new
    // part is therefore recorded and shown only afterwards.
    prevActionObject = &rActionObject;
    if (spineList.contains(key)) ShowOnly(key);
}

void BattleCutController::CloseSpine(const ActionObject& rActionObject) {
    if (prevActionObject.get() == &rActionObject) ShowOnly("");
}

void BattleCutController::ShowOnly(const std::string& key) {
    for (const auto& [own, portrait] : spineList)
        if (portrait) portrait->object()->setActive(own == key);
}
