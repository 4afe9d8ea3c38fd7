// The life of the gacha scene, and its strip of banners.
#include "game/gacha/scene/GachaMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/cards/figures/NavigatorController.h"
#include "game/foundation/ProjectConfig.h"
#include "game/gacha/scene/BridgeUI_GachaMode.h"
#include "game/gacha/scene/PullRules.h"
#include "game/gacha/scene/UIGacha.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/banners/UIBannerDot.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void GachaMode::created() {
    OptionalWidgets::Show(uiViewAnimate, false);
    details.Reset();
}

// Sets the scene up again at each visit. The order matters: ins first, as GachaExtraUI reads it
// when it is enabled, then the lobby's view, which StandWithView and the blocker need, and the
// list last.
void GachaMode::enabled() {
    ins = this;
    // Opaque at once; ShowUI fades it out when the rows are there.
    if (FadeInGO) engine::TweenAlpha::begin(FadeInGO, 0, 1);
    OptionalWidgets::Show(FadeInGO, true);
    MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);

    if (LobbyMode* lobby = LobbyMode::instance()) {
        engine::Object* view = lobby->GetUIByConfig("2_lobby_gacha");
        bridgeUI_GachaMode = view ? view->get<BridgeUI_GachaMode>() : nullptr;
        const ScreenName hints = ScreenName::ByConfig("2_lobby_gachaExtra");
        engine::Object* extra = lobby->OpenUI(hints.bundle, hints.asset, false, false, infoRoot);
        extraUI = extra ? extra->get<GachaExtraUI>() : nullptr;
    }
    ResetUI();
    StandWithView();
    // A screen that opened before the view is on the stack would end up below it.
    OptionalWidgets::Show(blockerObj, bridgeUI_GachaMode && !bridgeUI_GachaMode->isActive());
    TakeList();
    Relist();
}

void GachaMode::ResetUI() {
    // Assigned rather than added, so repeated visits leave one handler.
    if (centerController) centerController->centred = {this, &GachaMode::CenterControllCB};
    // Looked up from the scroll view only if the scene did not set them.
    if (!bnPanel && scrollView && scrollView->ScrollView) bnPanel = scrollView->ScrollView->panel();
    if (!bnGrid && scrollView) bnGrid = dynamic_cast<engine::Grid*>(scrollView->Grid.get());
    details.Reset();
    reveal.Stop();
    OptionalWidgets::Show(uiroot, true);
}

// The stack lifts the view above the screen that the player came from; the scene goes along.
void GachaMode::StandWithView() {
    const auto* base = bridgeUI_GachaMode ? bridgeUI_GachaMode->object()->get<engine::Panel>() : nullptr;
    if (base)
        orders.LiftAbove(*object(), {{base->sortingOrder, base->sortingOrder}, {base->depth, base->depth}});
}

void GachaMode::Enter() {
    // Done again after enabled, because the view is lifted when it joins the stack.
    StandWithView();
    CloseBlocker();
}

void GachaMode::disabled() {
    // selectID is not reset, so the next visit returns to the same gacha while it is still listed,
    // whereas a preselection ends here.
    isLockGacha = false;
    selectInfo = nullptr;
    preSelectGachaID = -1;
    uiroot_activeCount = 0;
    slide.stop();
    CloseBlocker();
    OptionalWidgets::Show(uiViewAnimate, false);
    reveal.Stop();
}

void GachaMode::LeaveGacha() {
    SystemSFX::GetInstance().Play("fx_step");
    const auto leave = [] { MySceneManager::SwitchScene(MySceneManager::Type::LOBBY); };
    auto* fade = FadeOutGO ? FadeOutGO->get<engine::Tween>() : nullptr;
    if (!fade) return leave();
    // A second press would otherwise add a second leave.
    fade->onFinished.clear();
    fade->onFinished += leave;
    FadeOutGO->setActive(true);
}

// -- Listing --

void GachaMode::TakeList() {
    list = ClientData::instance().gachaList;
    // Stable, so gachas of equal order keep their sequence: 5, 9, 5 becomes 9 and then the two
    // fives as they came.
    std::ranges::stable_sort(list, std::greater(), &GachaInfo::order);
}

void GachaMode::Relist() {
    // Two listings at once would fill the same rows.
    listing.stop();
    listing = start(ShowUI());
}

// Builds rows and dots first and chooses afterwards, because the strip can only be moved to a row
// that exists. Relist starts it afresh, so it has to carry over the selection and the lock.
engine::Routine<> GachaMode::ShowUI() {
    // A selection that has dropped out of the list counts as none, so ChooseAfterListing picks
    // anew.
    if (!LookUp::first(list, &GachaInfo::id, selectID)) isFirstTime = true;
    OptionalWidgets::Show(infoRoot, !list.empty());
    if (scrollView) co_await ShowGachaList();
    if (dotScrollView) co_await ShowBannerDot();
    ChooseAfterListing();
    OptionalWidgets::Show(uiViewAnimate, true);  // the cover falls from a pier that is all there
    if (FadeInGO) engine::TweenAlpha::begin(FadeInGO, 1, 0);

    const bool isBeginner = !ClientData::instance().HasFlag(ProjectConfig::TUTORIAL_FLAG_GACHA);
    // LockGachaDrag works on the rows themselves, so a lock that is already on has to be applied
    // to the new ones.
    LockGachaDrag(isLockGacha || isBeginner);
    if (LobbyMode* lobby = LobbyMode::instance(); lobby && isBeginner)
        lobby->OpenUI("lobbyui", ProjectConfig::TUTORIAL_GACHA_PREFAB, true);
    PlayNavigatorCV();
}

engine::Routine<> GachaMode::ShowGachaList() {
    scrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    return scrollView->ShowList(list, [this](int, const auto& gacha, BaseScrollViewObject* row, bool& res) {
        auto* banner = row->object()->get<UIGacha>();
        res = banner != nullptr;
        if (!res)
            return engine::logWarning(engine::compose("Didn't attach UIGacha script. (id: {0})", gacha->id));
        banner->Setup(*gacha, {this, &GachaMode::SelectGacha});
        banner->SetSelected(false);
    });
}

engine::Routine<> GachaMode::ShowBannerDot() {
    dotScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    return dotScrollView->ShowList(list, [](int, const auto& gacha, BaseScrollViewObject* row, bool& res) {
        res = row->object()->get<UIBannerDot>() != nullptr;
        if (!res)
            return engine::logWarning(
                engine::compose("Didn't attach UIBannerDot script. (id: {0})", gacha->id));
        row->SetupUID(PullRules::RowKey(*gacha));
    });
}

void GachaMode::ChooseAfterListing() {
    if (!list.empty()) {
        // With the ids 12, 7 and 9 listed, a preselected 7 is chosen on every listing, while 5 is
        // not there and gives 12. A preselected 12 is already the front one and decides only a
        // first listing, so a later choice by the player lasts.
        const bool isPreselected = preSelectGachaID != -1 && preSelectGachaID != list.front()->id;
        const auto wanted = LookUp::first(list, &GachaInfo::id, preSelectGachaID);
        if (isPreselected || isFirstTime) selectID = wanted ? wanted->id : list.front()->id;
        // CenterControllCB ignores the centred row until this is false.
        isFirstTime = false;
    }
    UpdateGachaInfo();
    // Zero seconds, so the strip goes to its place without a visible slide.
    AnimateBanner(0);
}

void GachaMode::PlayNavigatorCV() {
    if (!navigatorController || !navigatorController->isActive()) return;
    // One gacha with an end date is enough for the voice line with parameter 1.
    const bool isAnyEnding =
        std::ranges::any_of(list, [](const auto& gacha) { return gacha->time().HasEndDate(); });
    navigatorController->PlayCV(isAnyEnding ? 1 : CharacterPicture::NO_PARAM);
}

// -- From one gacha to another --

void GachaMode::SelectGacha(int id) {
    // The lock holds back the arrows too, since AutoMove comes through here.
    if (isLockGacha || id == selectID) return;
    // Set before AnimateBanner, which finds its row by this id.
    selectID = id;
    UpdateGachaInfo();
    AnimateBanner(movingSpeed);
}

int GachaMode::GetActiveGachaIdx() const {
    const auto found = std::ranges::find(list, selectID, &GachaInfo::id);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

UIGacha* GachaMode::SelectedRow() const {
    if (!scrollView) return nullptr;
    for (engine::Object* row : scrollView->GetSortObjects())
        if (auto* banner = row->get<UIGacha>(); banner && banner->id == selectID) return banner;
    return nullptr;
}

void GachaMode::AutoMove(int direction) {
    // A missing selection gives -1, so a step forward lands on the first gacha, and a step back,
    // at -2, does nothing. A step past either end of the list is dropped too.
    const int target = GetActiveGachaIdx() + direction;
    if (target >= 0 && target < std::ssize(list)) SelectGacha(list[target]->id);
}

void GachaMode::AnimateBanner(float seconds) {
    const UIGacha* row = SelectedRow();
    if (!row || !bnPanel || !bnGrid) return;
    const std::vector<engine::Object*> rows = bnGrid->childList();
    // The row's place among the grid's children decides, not its place in list: the third child
    // with cells 300 wide gives 600.
    const float distance = bnGrid->cellWidth * (std::ranges::find(rows, row->object()) - rows.begin());
    // Leftover scrolling would pull against the slide.
    if (scrollView->ScrollView) scrollView->ScrollView->stopMoving();

    const auto moveTo = [this](float offset) {
        // A drag by the player ends the slide.
        if (scrollView->ScrollView && scrollView->ScrollView->isDragging()) return slide.stop();
        // The panel goes left as far as its clip goes right, so the window stays put and the rows
        // pass through it: an offset of 600 sets -600 here and 600 below.
        bnPanel->object()->setLocalPosition({-offset, bnPanel->object()->localPosition().y, 0});
        bnPanel->setClipOffset({offset, bnPanel->clipOffset().y});
    };
    slide.stop();
    slide =
        engine::tweenValue(this, bnPanel->clipOffset().x, distance, seconds, moveTo, {.easing = movingEase});
}

// Takes over the selection when the strip centres on another row. AnimateBanner is not called, as
// the centring already moves the strip there. During a first listing the call is ignored, or a row
// that happens to be centred would select itself.
void GachaMode::CenterControllCB(engine::Object* row) {
    const auto* banner = row ? row->get<UIGacha>() : nullptr;
    if (isFirstTime || !banner || banner->id == selectID) return;
    selectID = banner->id;
    UpdateGachaInfo();
}

void GachaMode::LockSelectGacha(bool isLock) {
    // Kept apart from the rows, so that ShowUI can lock those of a later listing.
    isLockGacha = isLock;
    LockGachaDrag(isLock);
}

void GachaMode::LockGachaDrag(bool state) {
    if (!scrollView) return;
    // CenterControllCB does not ask for isLockGacha, so the centring itself has to stop.
    if (centerController) centerController->setEnabled(!state);
    for (BaseScrollViewObject* row : scrollView->GetObjects())
        if (auto* banner = row ? row->object()->get<UIGacha>() : nullptr) banner->LockMode(state);
}

// -- Stepping aside for a card's profile --

int GachaMode::ShownCardCG() {
    const CharacterCardCG* picture = CharacterCardCG::GetActive();
    return picture && picture->isActive() ? picture->cardID : 0;
}

void GachaMode::ShowCardLibrary(int id, const std::vector<int>& idList) {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return;
    if (!IsOpen()) return lobby->ShowProfile(id, idList);
    GachaMode* scene = ins;
    // Noted before the profile opens, so that ExtraUICloseCallback can bring this picture back.
    scene->cacheCardCGID = ShownCardCG();
    lobby->ShowProfile(id, idList, {scene, [scene] { scene->SwitchUIRoot(false); }},
                       {scene, &GachaMode::ExtraUICloseCallback});
}

void GachaMode::ExtraUICloseCallback() {
    // Takes the id and clears it; 0 means that no picture showed before, so one that the profile
    // left open is closed.
    if (const int cardID = std::exchange(cacheCardCGID, 0))
        CharacterCardCG::Open(cardID, LobbyMode::instance()->display.CGRoot);
    else
        CharacterCardCG::CloseActive();
    SwitchUIRoot(true);
}

// Showing takes effect at once, hiding only when the count comes down to 0 or less. From 0 a hide
// gives -1 and hides the root; from 2 it gives 1 and the root stays.
void GachaMode::SwitchUIRoot(bool state) {
    uiroot_activeCount += state ? 1 : -1;
    if (state || uiroot_activeCount <= 0) OptionalWidgets::Show(uiroot, state);
}
