/*
 * Opens full-size character pictures, keeps them for reuse and controls the active one. Open picks
 * bundle and asset, closes the pictures opened so far, reuses or loads the wanted one and passes
 * it to Setup, which sets its motion, portrait and background. The pictures and the key of the
 * active one are held per runtime. CloseActive, OpenActive and PlayCV find their picture through
 * GetActive and do nothing if there is none.
 */
#include "game/lobby/character/CharacterCardCG.h"

#include "engine/base/Log.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/userdata/ClientData.h"

namespace {

// Limit breaks at which no portrait moves, and every one does
constexpr int NEVER_MOVES = -9999, ALWAYS_MOVES = 9999;

// An entry may be empty, because Open adds it before it knows whether the picture loads. Check
// each one before use.
struct OpenedPictures {
    engine::Dictionary<std::string, engine::Ref<CharacterCardCG>> cgList;  // by bundle and asset
    std::string activeKey;

    static OpenedPictures& current() { return engine::Runtime::current().part<OpenedPictures>(); }
};

std::string OrConfigured(const std::string& name, const char* configKey) {
    return name.empty() ? ConfigStringData::GetConfig(configKey) : name;
}

}  // namespace

CharacterCardCG* CharacterCardCG::Open(int cardID, engine::Object* root) {
    return Open(CardData::GetDataInfo(cardID), nullptr, root);
}

CharacterCardCG* CharacterCardCG::Open(Row<CardInformation> info, const Card* card, engine::Object* root) {
    if (!info) return nullptr;
    engine::logInfo("[Open]" + std::to_string(info->id));
    auto& [cgList, activeKey] = OpenedPictures::current();
    for (const auto& [key, picture] : cgList)
        if (picture) picture->Close();

    // Without a card the character counts as not awakened and gets the first picture.
    const bool isAwakened = card && card->HasExtraQualify(Card::QualifyKey::awaken);
    const std::string bundle =
        OrConfigured(isAwakened ? info->cgPrefab2Bundle : info->cgPrefab1Bundle, "ui_tachei_cgPrefabBundle");
    const std::string asset =
        OrConfigured(isAwakened ? info->cgPrefab2Asset : info->cgPrefab1Asset, "ui_tachei_cgPrefabAsset");
    // The key holds no card id, so two characters that both fall back to the configured picture
    // share one entry, and Setup has to replace all that belongs to the card.
    const std::string key = bundle + "_" + asset;

    engine::Ref<CharacterCardCG>& picture = cgList[key];
    // Only the picture that was active last is reused. After opening A, B and A again, the active
    // key is still B's, so the old A is destroyed and loaded afresh. The next check relies on the
    // reference being empty once its object is destroyed.
    if (picture && key != activeKey) picture->object()->destroy();
    if (picture) {
        picture->object()->setParent(root, engine::Placement::KeepLocal);
    } else {
        engine::Object* opened = FileManager::OpenUI(bundle, asset, root, false);
        picture = opened ? opened->get<CharacterCardCG>() : nullptr;
        // An object without this component is of no use here and would otherwise stay in the
        // scene.
        if (opened && !picture) opened->destroy();
        if (!picture) return nullptr;
        opened->name = "[cg]" + key;
    }
    // Set only on success. After a failed load the former key remains, so OpenActive can bring
    // back the picture that was closed above.
    activeKey = key;
    picture->Setup(card, info, AnimaitonType::ByPlayerCardData);
    return picture;
}

CharacterCardCG* CharacterCardCG::GetActive() {
    const auto& [cgList, activeKey] = OpenedPictures::current();
    const auto* picture = cgList.get(activeKey);
    return picture ? picture->get() : nullptr;
}

void CharacterCardCG::CloseActive() {
    if (CharacterCardCG* picture = GetActive()) picture->Close();
}

// A picture already on show is left alone. A hidden one keeps its card, and only its portrait is
// set up again.
void CharacterCardCG::OpenActive() {
    CharacterCardCG* picture = GetActive();
    if (!picture || picture->object()->isActive()) return;
    picture->object()->setActive(true);
    if (picture->myUnitSprite && picture->cardInfo)
        CoRoutineHub::GetInstance()->start(picture->myUnitSprite->Setup_big(
            picture->cardInfo, ClientData::instance().myProfile, true, {}, 0));
}

void CharacterCardCG::PlayCV() {
    if (CharacterCardCG* picture = GetActive()) picture->CV();
}

void CharacterCardCG::Setup(const Card* card, Row<CardInformation> cInfo, AnimaitonType animaitonType) {
    cardInfo = std::move(cInfo);
    if (!cardInfo) return Close();
    cardID = cardInfo->id;
    // The limit decides whether the portrait moves. If the character's tachieSpineUse_limit is 3,
    // a card at 2 stands still and one at 3 moves; no card counts as 0. The two fixed modes use
    // values far outside to force the result.
    const int limit = animaitonType == AnimaitonType::AlwaysDisable  ? NEVER_MOVES
                      : animaitonType == AnimaitonType::AlwaysEnable ? ALWAYS_MOVES
                      : card                                         ? card->limit
                                                                     : 0;
    object()->setActive(true);
    // A time scale of 0 freezes the animation but leaves the figure visible. Without a skeleton, a
    // state or a current animation there is nothing to set.
    if (const auto playing = spine && spine->state() ? spine->state()->current(0) : nullptr)
        playing->timeScale = limit < cardInfo->tachieSpineUse_limit ? 0 : 1;
    if (myUnitSprite) {
        myUnitSprite->pictureObject()->setActive(true);
        CoRoutineHub::GetInstance()->start(myUnitSprite->Setup_big(cardInfo, nullptr, true, {}, limit));
    }
    ShowBackground();
}

// Needs cardInfo, which Setup has checked.
void CharacterCardCG::ShowBackground() {
    if (!bgTextxureRoot) return;
    bgTextxureRoot->setActive(true);
    if (!bgTexture) return;
    // An empty bgAsset replaces bundle and asset together, so a bgBundle given alone is ignored.
    bgTexture->setTexture(
        cardInfo->bgAsset.empty()
            ? FileManager::LoadTexture(ConfigStringData::GetConfig("2_lobby_chara_bgBundle_default"),
                                       ConfigStringData::GetConfig("2_lobby_chara_bgAsset_default"))
            : FileManager::LoadTexture(cardInfo->bgBundle, cardInfo->bgAsset));
}

void CharacterCardCG::CV() {
    if (cardInfo && myUnitSprite) myUnitSprite->CV_TriggerSpeak(VoiceLineType::stage);
}

void CharacterCardCG::Close() {
    object()->setActive(false);
}
