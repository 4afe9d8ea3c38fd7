// The selected gacha, and where the scene leads from there.
#include "game/gacha/scene/GachaMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/FixedStep.h"
#include "game/gacha/history/UIGachaLogPanel.h"
#include "game/gacha/rates/UIGachaInfoPanel.h"
#include "game/gacha/scene/PullRules.h"
#include "game/gacha/scene/UIGacha.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/banners/UIBannerDot.h"
#include "game/lobby/banners/UIBannerPanel.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// The items are hidden before the lookup, so an unknown selectID does not leave those of the
// previous gacha on show. The old row loses its mark before SelectedRow replaces the pointer to
// it. The later steps dereference selectInfo, which is set whenever FindSelection returns true.
void GachaMode::UpdateGachaInfo() {
    details.HideItems();
    if (!FindSelection()) return engine::logError(engine::compose("Cannot find gacha info [{0}]", selectID));

    if (selectUIGacha) selectUIGacha->SetSelected(false);
    selectUIGacha = SelectedRow();
    if (selectUIGacha) selectUIGacha->SetSelected(true);
    details.Show(*selectInfo);
    RefreshGachaButtonState();
    OptionalWidgets::Show(extraUI, true);
    if (extraUI) extraUI->RefreshUI();
    UpdateDots();
    UpdateLastNextBtn();
}

// A step of a series that is used up hands the selection to the next.
bool GachaMode::FindSelection() {
    auto found = LookUp::first(list, &GachaInfo::id, selectID);
    // Has to be read before selectInfo is overwritten: once the ID is gone from the list, only the
    // old record still knows the series key.
    const bool isStep = selectInfo && !selectInfo->stepKey.empty();
    if (!found && isStep) {
        found = LookUp::first(list, &GachaInfo::stepKey, selectInfo->stepKey);
        if (found && preSelectGachaID == selectID) preSelectGachaID = found->id;  // a link led to the series
    }
    // If neither the step nor its series is in the list, the old record stays, so its key can find
    // the series in a later list. A gacha without a series becomes null instead.
    if (found || !isStep) selectInfo = found;
    if (found) selectID = found->id;
    return found != nullptr;
}

// Adds up the fixed steps and does the work below about once a second. During a pull the buttons
// are left alone.
void GachaMode::fixedStep() {
    timer_second += engine::FIXED_STEP;
    if (timer_second < 1) return;
    timer_second = 0;
    details.RefreshCampaignV1Item();
    // Banners sell goods and packs, and the cashier opens above the scene: none of them tells it.
    if (selectInfo && !isLockGacha && details.IsPurseOutdated(*selectInfo)) RefreshGachaButtonState();
}

// A dot belongs to the selection if its row carries the key that PullRules::RowKey makes for the
// selected gacha. The caller has to make sure that selectInfo is set.
void GachaMode::UpdateDots() {
    if (!dotScrollView) return;
    const std::string selected = PullRules::RowKey(*selectInfo);
    for (BaseScrollViewObject* row : dotScrollView->GetObjects())
        if (auto* dot = row ? row->object()->get<UIBannerDot>() : nullptr) dot->SetDot(row->uid == selected);
}

// A negative index hides both buttons. In a list of three, index 0 shows only nextBtn, 1 shows
// both and 2 only lastBtn.
void GachaMode::UpdateLastNextBtn() {
    const int index = GetActiveGachaIdx();
    OptionalWidgets::Show(lastBtn, index > 0);
    OptionalWidgets::Show(nextBtn, index >= 0 && index + 1 < std::ssize(list));
}

// -- Links --

void GachaMode::ShowGachaLog() {
    if (auto* log = LobbyMode::instance()->OpenUIByConfig<UIGachaLogPanel>("2_log_gacha"))
        log->Setup(selectID);
}

void GachaMode::ShowGachaDatail() {
    if (!selectInfo) return;
    if (auto* rates = LobbyMode::instance()->OpenUIByConfig<UIGachaInfoPanel>("2_lobby_gachaRate"))
        rates->Setup(selectInfo);
}

// The check for an empty pickUp has to come first, since front() is undefined on an empty list.
void GachaMode::ShowCardDetail() {
    if (selectInfo && !selectInfo->pickUp.empty())
        ShowCardLibrary(selectInfo->pickUp.front(), selectInfo->pickUp);
}

void GachaMode::ShowGachaURL() {
    if (selectInfo) UIBannerPanel::ClickBannerCB(selectInfo->goURL);
}

void GachaMode::ClickBtnShop() {
    if (selectInfo) OpenShop(selectInfo->shopID);
}

void GachaMode::ConsumeLackingHint() {
    if (selectInfo) OpenShop(selectInfo->consumeLackingShopID);
}

// An ID of zero or less stands for no shop, and nothing happens. The command also takes a handler
// that refreshes the pull buttons, because a purchase can change what the player can afford.
void GachaMode::OpenShop(int shopID) {
    if (shopID > 0)
        CommandManager::Execute(
            CommandData(CommandType::SHOP_ABOVE, shopID, -1, {this, &GachaMode::RefreshGachaButtonState}));
}
