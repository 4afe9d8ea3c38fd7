/*
 * Runs a carousel: it lists the active banners, gives each a dot, and pages between them on a
 * timer. Enabling starts ShowList, which fills the banners first and the dots after them, then
 * lets frame() take over by setting isBannerReadyToMove. activeIndex is the shared position: the
 * timer and the centring after a drag both write it through UpdateDots, and the next move starts
 * from it. Once a minute frame() compares the active banners with those shown and builds the lists
 * anew if they differ.
 */
#include "game/lobby/banners/UIBannerPanel.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/WebAddress.h"
#include "game/lobby/banners/UIBanner.h"
#include "game/lobby/banners/UIBannerDot.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/web/WebViewPage.h"

namespace {

// Gives the row's script, or null with a warning; `res` tells the list whether the row could be
// filled.
template <class Class>
Class* BannerRow(BaseScrollViewObject* row, const BannerInformation& banner, bool& res) {
    auto* found = row->object()->get<Class>();
    res = found;
    if (!found)
        engine::logWarning("Didn't attach UIBanner script. (order: " + std::to_string(banner.order) + ")");
    return found;
}

// The sort is stable, so banners of equal order keep the sequence of the data. That matters to
// frame(), where a mere change of sequence would count as a new list.
Rows<BannerInformation> ActiveBanners() {
    Rows<BannerInformation> list = BannerData::GetActiveList(BannerType::LOBBY_BANNER);
    std::ranges::stable_sort(list, {}, [](const auto& banner) { return banner->order; });
    return list;
}

}  // namespace

void UIBannerPanel::ClickBannerCB(const std::string& url) {
    if (url.empty()) return;
    std::string address;
    // What is no web address goes to the command manager as JSON text.
    if (!MiscUtilities::IsWebviewURL(url, address)) return shellHooks.lobby.ExecuteCommandText(url);
    if (WebViewPage* page = shellHooks.lobby.webViewPage()) page->OpenWebview("", address);
}

// Activating a hidden panel runs enabled(), which sees the flag and builds. On a visible panel the
// flag waits for the next enabling.
void UIBannerPanel::ForceOpen() {
    isFirstTimeInitial = true;
    object()->setActive(true);
}

// Once a list has been shown, isFirstTimeInitial is false, so after Close a plain enabling does
// nothing and ForceOpen is needed. If no list was ever filled, the flag is still true and the next
// enabling tries again.
void UIBannerPanel::Close() {
    isAlreadySetup = false;
    object()->setActive(false);
}

void UIBannerPanel::enabled() {
    if (isFirstTimeInitial) {
        if (!Initialize()) return Close();
        CoRoutineHub::GetInstance()->start(ShowList());
    } else if (isAlreadySetup) {
        ResetAnimate();
        isBannerReadyToMove = activeBannerConter > 1;
    }
}

void UIBannerPanel::disabled() {
    isBannerReadyToMove = false;
}

bool UIBannerPanel::Initialize() {
    if (!centerController || !scrollView || !dotScrollView) return false;
    if (!centerController->centred) centerController->centred = {this, &UIBannerPanel::CenterControllCB};
    if (!bnPanel) bnPanel = scrollView->object()->get<engine::Panel>();
    // A list laid out by something other than a Grid gives null here; the banners then show but
    // don't page.
    if (!bnGrid) bnGrid = dynamic_cast<engine::Grid*>(scrollView->Grid.get());
    ResetAnimate();
    return true;
}

engine::Routine<> UIBannerPanel::ShowList() {
    // `shown` is kept for the comparison in frame(), while the local list stays the same across
    // the waits even if a second start replaces `shown`.
    const Rows<BannerInformation> list = shown = ActiveBanners();
    if (!list.empty()) co_await ShowBanner(list);
    // The empty list is tested as well because activeBannerConter then still holds the count of an
    // earlier fill.
    if (list.empty() || activeBannerConter < 1) co_return Close();
    co_await ShowBannerDot(list);
    // The list may have shrunk: at index 4 with 3 banners left, min(4, 2) gives 2. UpdateDots
    // stores that in activeIndex, so the jump below goes to a banner that exists.
    UpdateDots(std::min(activeIndex, activeBannerConter - 1));
    AnimateBanner(activeIndex, 0);
    isBannerReadyToMove = activeBannerConter > 1;
    isAlreadySetup = true;
}

engine::Routine<> UIBannerPanel::ShowBanner(Rows<BannerInformation> list) {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList(list,
                                  [](int index, const auto& info, BaseScrollViewObject* row, bool& res) {
                                      if (auto* banner = BannerRow<UIBanner>(row, *info, res))
                                          banner->Initialize(index, *info, ClickBannerCB);
                                  });
    isFirstTimeInitial = false;
    activeBannerConter = scrollView->counter();
}

engine::Routine<> UIBannerPanel::ShowBannerDot(Rows<BannerInformation> list) {
    dotScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    return dotScrollView->ShowList(list,
                                   [](int index, const auto& info, BaseScrollViewObject* row, bool& res) {
                                       if (auto* dot = BannerRow<UIBannerDot>(row, *info, res))
                                           dot->SetupUID(UIBanner::UIDOf(index));
                                   });
}

void UIBannerPanel::frame() {
    if (isAlreadySetup && minutes.HasTurned()) {
        // Noted before the comparison, so the list is looked up once for each turn of the minute
        // and not in every frame.
        minutes.Note();
        if (ActiveBanners() != shown) CoRoutineHub::GetInstance()->start(ShowList());
    }
    if (!isBannerReadyToMove) return;
    if (scrollView->ScrollView && scrollView->ScrollView->isDragging()) {
        paging.stop();
        // Starting below zero leaves out the time of the move itself: with 1 second for a move and
        // 5 between two, the timer runs from -1 to 5, so moves start about 6 seconds apart. While
        // the player drags, it is held there.
        movingTimer = -movingSpeed;
        return;
    }
    movingTimer += engine::time().frameTime;
    if (!engine::Clock::covers(movingTimer, autoMovingTimeInterval)) return;
    movingTimer = -movingSpeed;
    AutoMoving();
}

void UIBannerPanel::AutoMoving() {
    if (!bnGrid || !bnPanel) return;
    // Order matters: the direction must be settled before the target is computed, and UpdateDots
    // comes last because it changes activeIndex, from which AnimateBanner's target is taken.
    CheckMoveDirection();
    AnimateBanner(activeIndex + movingDirection, movingSpeed);
    UpdateDots(activeIndex + movingDirection);
}

// With 3 banners, index 2 going up would reach 3, so it turns and goes to 1; index 0 going down
// would reach -1, so it goes to 1. This needs at least two banners, since a single one would be
// sent to -1; isBannerReadyToMove sees to that.
void UIBannerPanel::CheckMoveDirection() {
    const int target = activeIndex + movingDirection;
    if (target >= activeBannerConter) movingDirection = -1;
    if (target < 0) movingDirection = 1;
}

// The panel goes one way and its clip offset the other, so the window stays where it is.
void UIBannerPanel::AnimateBanner(int target, float seconds) {
    if (!bnGrid || !bnPanel) return;
    engine::Panel* panel = bnPanel;
    const auto scroll = [panel](float x) {
        panel->object()->setLocalPosition({-x, panel->object()->localPosition().y, 0});
        panel->setClipOffset({x, panel->clipOffset().y});
    };
    // Two tweens at once would both move the panel, so the running one ends first. The new one
    // starts from the present clip offset, wherever that was.
    paging.stop();
    // The offset is index times cell width: index 2 at a width of 600 scrolls to x = 1200, with
    // the panel at -1200. Zero seconds is used to jump.
    paging = engine::tweenValue(panel, panel->clipOffset().x, static_cast<float>(target) * bnGrid->cellWidth,
                                seconds, scroll, {.easing = movingEase});
}

void UIBannerPanel::UpdateDots(int index) {
    if (index != -1) activeIndex = index;
    // This local is a uid and hides the member `shown`, which is the list of banners.
    const std::string shown = UIBanner::UIDOf(activeIndex);
    for (const BaseScrollViewObject* row : dotScrollView->GetObjects())
        if (auto* dot = row ? row->object()->get<UIBannerDot>() : nullptr) dot->SetDot(dot->uid == shown);
}

// Takes over the banner that was centred, so paging by itself goes on from where the player left
// off. An object without a UIBanner changes nothing.
void UIBannerPanel::CenterControllCB(engine::Object* centerObj) {
    if (const auto* banner = centerObj ? centerObj->get<UIBanner>() : nullptr) UpdateDots(banner->GetIndex());
}
