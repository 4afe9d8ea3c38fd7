/*
 * Lends out stages by key and counts who uses them. A request either finds its stage in RTSObjects
 * or has open copy a template into a slot, if need be at the cost of the oldest stage. A release
 * counts down, and RemoveObj drops the entry and destroys the stage. Some changes of the active
 * scene clear out all of them.
 */
#include "game/ui/figures/RenderTextureSceneManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/figures/FigureHooks.h"

namespace {

// With the default offset, slot 0 stands at x 10000 and slot 2 at 30000.
constexpr int FIRST_SLOT_X = 10000;

// Card 12 alone gives "12_". An owned card adds its four weapon names, so the same character with
// another weapon gets a stage of its own.
std::string modelKey(const CardInformation& cardInfo, const Card* card) {
    const std::string key = std::to_string(cardInfo.id) + "_";
    if (!card) return key;
    const Card::Weapon weapon = card->GetWeapon("");
    return key + engine::compose("{0}_{1}_{2}_{3}", weapon.bundleN_main, weapon.assetN_main,
                                 weapon.bundleN_sub, weapon.assetN_sub);
}

// True on the way to the start or title scene, and between the lobby and the gacha or battle in
// either direction. Going from "3_Gacha" straight to "4_battle" keeps the stages.
bool dropsAllScenes(const std::string& from, const std::string& to) {
    if (to == "0_Initial" || to == "0_Title") return true;
    if (to == "2_Lobby") return from == "1_Download_Avatar" || from == "3_Gacha" || from == "4_battle";
    return from == "2_Lobby" && (to == "3_Gacha" || to == "4_battle");
}

}  // namespace

RenderTextureSceneManager* RenderTextureSceneManager::GetInstance() {
    if (ins) return ins;
    engine::Object* host = engine::createObject("RenderTextureSceneManager");
    // The stages outlive a change of scene, so their manager has to as well.
    host->surviveLoads();
    ins = host->add<RenderTextureSceneManager>();
    engine::Runtime::current().scenes().activeChanged +=
        {ins.get(), &RenderTextureSceneManager::ActiveSceneChanged};
    return ins;
}

std::string RenderTextureSceneManager::GetRenderTextureSceneObject(const CardInformation* cardInfo,
                                                                   const Card* card, Texture& texture) {
    texture = nullptr;
    if (!cardInfo) return "";
    const std::string key = "CG_" + std::to_string(cardInfo->id);
    // The key holds only the card's id, so a new picture replaces an earlier one of the same card,
    // whatever its count.
    RemoveObj(key);
    RenderTextureSceneObject* scene = open(key, "RenderTextureCG");
    if (!scene) return "";
    scene->item = figureHooks.OpenCardPicture(*cardInfo, card, scene->RTCharRoot);
    texture = scene->GetRenderTexture();
    return key;
}

std::string RenderTextureSceneManager::GetRenderTextureSceneObject(const CardInformation* cardInfo,
                                                                   Texture& texture, const Card* card) {
    texture = nullptr;
    if (!cardInfo) return "";
    const std::string key = modelKey(*cardInfo, card);
    RenderTextureSceneObject* scene = GetRenderTextureSceneRawObject(key);
    if (scene) {
        Entry& entry = RTSObjects.at(key);
        ++entry.references;
        // Makes this stage the last in line to be given up.
        entry.lastRequest = engine::time().now();
    } else {
        // The dead entry still holds a slot, which must be free before open looks for one.
        RemoveObj(key);  // one that somebody else has destroyed
        scene = open(key, "RenderTextureObj");
        if (!scene) return "";
        scene->ShowModel(cardInfo->Get3DModel());
    }
    texture = scene->GetRenderTexture();
    return key;
}

// Null for an unknown key and also for a stage that is gone. Asking here takes no reference.
RenderTextureSceneObject* RenderTextureSceneManager::GetRenderTextureSceneRawObject(
    const std::string& key) const {
    const auto found = RTSObjects.find(key);
    return found == RTSObjects.end() ? nullptr : found->second.scene.get();
}

RenderTextureSceneObject* RenderTextureSceneManager::open(const std::string& key,
                                                          const std::string& templateName) {
    const auto original = FileManager::LoadPrefab(templateName);
    if (!original || !original->root()) return nullptr;
    // Tested on the template, before a slot is taken, so that a useless one costs no other stage
    // its place.
    if (!original->root()->getBelow<RenderTextureSceneObject>(true)) {
        engine::logInfo("Miss RenderTextureSceneObject in Prefab : " + key);
        return nullptr;
    }
    // A maximum of 0 or less turns the slots off: -1 sets no limit and leaves the stage where the
    // template has it.
    const std::optional<int> slot = RTSMaxCount > 0 ? takeSlot() : -1;
    if (!slot) return nullptr;

    engine::Object* stage = original->copy();
    stage->surviveLoads();
    if (*slot >= 0) stage->setPosition({*slot * RTSOffset + FIRST_SLOT_X, 0, 0});
    stage->setActive(true);
    auto* scene = stage->getBelow<RenderTextureSceneObject>(true);
    // The caller that opened the stage holds the first reference.
    RTSObjects[key] = {scene, 1, *slot, engine::time().now()};
    return scene;
}

// Takes the lowest free slot, or else that of the stage with the oldest request.
std::optional<int> RenderTextureSceneManager::takeSlot() {
    for (int slot = 0; slot < RTSMaxCount; ++slot)
        if (std::ranges::none_of(RTSObjects, [=](const auto& entry) { return entry.second.slot == slot; }))
            return slot;

    engine::logWarning("RenderTextureSceneManager : 同時存在的物件已超過 RTSMaxCount，移除參考時間最早物件");
    const auto oldest = std::ranges::min_element(RTSObjects, {}, [](const auto& entry) {
        // For equal times the lower slot goes first.
        return std::pair(entry.second.lastRequest, entry.second.slot);
    });
    // If even the oldest was asked for just now, none is given up and the request fails.
    if (oldest->second.lastRequest >= engine::time().now()) return std::nullopt;
    // Read before RemoveObj, which erases the entry that `oldest` points to.
    const int slot = oldest->second.slot;
    RemoveObj(oldest->first);
    return slot;
}

void RenderTextureSceneManager::ReleaseRenderTextureSceneObject(const std::string& key, bool forceRemove) {
    const auto found = RTSObjects.find(key);
    // With forceRemove the count does not matter; otherwise the last reference takes the stage
    // along.
    if (found != RTSObjects.end() && (forceRemove || --found->second.references <= 0)) RemoveObj(key);
}

// The key is a copy on purpose: takeSlot and ActiveSceneChanged pass the one inside the map entry,
// which the erase destroys.
void RenderTextureSceneManager::RemoveObj(std::string key) {
    RenderTextureSceneObject* scene = GetRenderTextureSceneRawObject(key);
    // The entry goes first, so a lookup during the destruction no longer finds the stage. The
    // pointer had to be fetched before.
    RTSObjects.erase(key);
    if (scene) scene->object()->root()->destroy();
}

void RenderTextureSceneManager::ActiveSceneChanged(const std::string& prevScene,
                                                   const std::string& currentScene) {
    if (!dropsAllScenes(prevScene, currentScene)) return;
    while (!RTSObjects.empty()) RemoveObj(RTSObjects.begin()->first);
}
