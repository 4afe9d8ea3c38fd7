/*
 * Prepares and plays one step of a reveal: a voice line, a full-size picture, a cut scene, a tile
 * or a story, depending on the widgets and flags the step has. Setup does the preparing before the
 * step is shown, enabled() shows the cut scene and triggers the story, and frame() ends a step
 * that has nothing to show or whose cut scene is over. The picture may be borrowed from elsewhere,
 * so it is kept beyond disabled() and goes back in TidyUp.
 */
#include "game/gacha/reveal/GachaAnimatePoint.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Panel.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/scene/CutinControllor.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/language/RegText.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void RareVoice::Setup(float durationTime, const std::string& message) {
    IsFinished = false;
    lifetime = 0;
    // With LimitTime 4 a line of 2.5 seconds stays for 4 seconds, one of 6 seconds for 6.
    realLifeTime = std::max(LimitTime, durationTime);
    OptionalWidgets::Write(Label, message);
}

void RareVoice::frame() {
    lifetime += engine::time().frameTime;
    if (lifetime > realLifeTime && !std::exchange(IsFinished, true)) onFinished();
}

void GachaAnimatePoint::Setup(const Stuff& stuff, const BaseDataInfo& baseInfo, engine::Handler<> end) {
    endCallback = std::move(end);
    hasEnded = false;
    const Row<CardInformation> card = baseInfo.origin_cardInfo ? baseInfo.origin_cardInfo : baseInfo.cardInfo;
    isInitialize = SetupVoice(card);
    // Written with |= because || would skip the remaining preparations after the first success.
    isInitialize |= SetupPicture(card, stuff.assetID);
    isInitialize |= SetupCutScene(card);
    isInitialize |= SetupTile(stuff, card);
    isInitialize |= SetupStory(baseInfo);
    OptionalWidgets::Show(withoutCard, !card);
    // Without a card the higher rarity counts: 2 for the reward and 4 for its origin give 4.
    ShowRarity(card ? card->rare : std::max(stuff.rare, baseInfo.originInfo ? baseInfo.originInfo->rare : 0));
}

bool GachaAnimatePoint::SetupVoice(const Row<CardInformation>& card) {
    if (!cv || !card || card->rare <= 1) return false;
    const CVManager::Line line = CVManager::GetManager().PlayCV(card->id, VoiceLineType::stage);
    cv->Setup(line.endSec, MiscUtilities::RegText(line.text));
    return true;
}

bool GachaAnimatePoint::SetupPicture(const Row<CardInformation>& card, const std::string& assetID) {
    if (!cgRoot || !card) return false;
    const auto owned = LookUp::first(ClientData::instance().myCards, &Card::assetID, assetID);
    // Noted before Open takes over the one picture. If this step already holds it, the lender
    // noted earlier is kept, or TidyUp would return the picture to the step itself.
    if (const CharacterCardCG* former = CharacterCardCG::GetActive(); former && !picture)
        lender = {former->object()->parent(), former->cardID, former->object()->isActive()};
    picture = CharacterCardCG::Open(card, owned.get(), cgRoot);
    if (const auto* panel = cgRoot->getAbove<engine::Panel>(true); panel && picture)
        pictureOrders.LiftAbove(*picture->object(), {{panel->sortingOrder, panel->sortingOrder}, {}});
    return true;
}

bool GachaAnimatePoint::SetupCutScene(const Row<CardInformation>& card) {
    constexpr int rarityWithCutScene = 3;
    DropCutScene();
    // The rarity must be exactly 3, so a card of rarity 4 or above gets no cut scene here.
    const bool isDue = IsCutIn && card && card->rare == rarityWithCutScene && card->ultimate > 0;
    const auto ultimate = isDue ? SkillData::GetDataInfo(card->ultimate) : nullptr;
    if (!ultimate || ultimate->cutScene.empty()) return false;

    const auto [bundle, asset] = FileManager::AnalysisPath(ultimate->cutScene);
    const auto original = FileManager::LoadPrefab(bundle.empty() ? "cutscene" : bundle, asset);
    // Checked on the prefab before copying, because the controller fetched from the copy is used
    // without a further test.
    if (!original || !original->root() || !original->root()->get<CutinControllor>()) return false;
    cutinContorller = original->copy()->get<CutinControllor>();
    cutinContorller->object()->setLocalPosition({0, 50, 0});  // where its camera sees nothing of the lobby
    cutinContorller->Init(card->id, card->ultimate);
    for (engine::Camera* camera : cutinContorller->object()->getAllBelow<engine::Camera>(true))
        camera->kind = engine::CameraKind::Base;
    return true;
}

// The cards of a roll that may be drawn anew are not owned yet.
bool GachaAnimatePoint::SetupTile(const Stuff& stuff, const Row<CardInformation>& card) {
    if (!baseCard) return false;
    if (const auto owned = card ? ClientData::instance().GetAsset(stuff.assetID) : nullptr)
        baseCard->Setup(0, stuff.assetID);
    else
        baseCard->Setup(0, stuff);
    return true;
}

bool GachaAnimatePoint::SetupStory(const BaseDataInfo& baseInfo) {
    const bool isNewCard = baseInfo.cardInfo && !baseInfo.origin_cardInfo;
    const bool isDue = traceEventMode && isNewCard && ProjectConfig::SHOW_CARD_FIRST_EVENT;
    const auto story = isDue ? CharEventData::GetStartedEvent(baseInfo.cardInfo->id) : nullptr;
    // Emptied when no story is due, or enabled() would trigger the one of an earlier reward.
    eventName = story ? story->eventName : "";
    return !eventName.empty();
}

void GachaAnimatePoint::ShowRarity(int rare) {
    const int count = static_cast<int>(rarityLooks.size());
    // With three looks, rarity 5 shows the third and rarity 0 the first. An empty list never
    // reaches the clamp, whose upper bound would then lie below its lower one.
    for (int i = 0; i < count; ++i)
        OptionalWidgets::Show(rarityLooks[i], i + 1 == std::clamp(rare, 1, count));
}

void GachaAnimatePoint::enabled() {
    OptionalWidgets::Show(cutinContorller, true);
    LobbyMode* lobby = LobbyMode::instance();
    if (lobby && !eventName.empty())
        lobby->stories.TriggerEvent(eventName, "", {this, &GachaAnimatePoint::CallEndCB});
}

void GachaAnimatePoint::frame() {
    // A cut-in step without a cut scene ends at once, even if it has something else to show.
    const bool isCutSceneOver = IsCutIn && (!cutinContorller || cutinContorller->isEnd);
    if (!isInitialize || isCutSceneOver) CallEndCB();
}

void GachaAnimatePoint::disabled() {
    isInitialize = false;
    DropCutScene();
}

void GachaAnimatePoint::TidyUp() {
    DropCutScene();
    // Emptied at once, so a second TidyUp finds nothing to give back.
    const engine::Ref<CharacterCardCG> borrowed = std::exchange(picture, nullptr);
    if (!borrowed) return;
    pictureOrders.LiftAbove(*borrowed->object(), {});
    const auto [root, cardID, wasShown] = std::exchange(lender, {});
    // Without a lender there was no earlier picture to restore, so this one is destroyed.
    // Otherwise it is opened again at its old place with its old card, and closed if it was hidden
    // there.
    if (!root) return borrowed->object()->destroy();
    const auto owned = LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
    CharacterCardCG::Open(CardData::GetDataInfo(cardID), owned.get(), root);
    if (!wasShown) CharacterCardCG::CloseActive();
}

void GachaAnimatePoint::CallEndCB() {
    // A call while inactive leaves hasEnded untouched; otherwise it is set before the callback, so
    // further calls do nothing until the next Setup.
    if (isActive() && !std::exchange(hasEnded, true)) endCallback();
}

void GachaAnimatePoint::DropCutScene() {
    if (cutinContorller) cutinContorller->object()->destroy();
}
