// What the scene tells about the selected gacha, and where it leads from there.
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
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void GachaMode::UpdateGachaInfo() {
    displayItem_useIndex = -1;
    for (UIItem* slot : displayItem) OptionalWidgets::Show(slot, false);
    if (!FindSelection()) return engine::logError(engine::compose("Cannot find gacha info [{0}]", selectID));

    if (selectUIGacha) selectUIGacha->SetSelected(false);
    selectUIGacha = SelectedRow();
    if (selectUIGacha) selectUIGacha->SetSelected(true);
    ShowLinks();
    SetupCampaignV1Item();
    RefreshGachaButtonState();
    ShowTimes();
    ShowHints();
    UpdateDots();
    UpdateLastNextBtn();
}

// A step of a series that is used up hands the selection to the next.
bool GachaMode::FindSelection() {
    auto found = LookUp::first(list, &GachaInfo::id, selectID);
    const bool isStep = selectInfo && !selectInfo->stepKey.empty();
    if (!found && isStep) found = LookUp::first(list, &GachaInfo::stepKey, selectInfo->stepKey);
    if (found || !isStep) selectInfo = found;
    if (found) selectID = found->id;
    return found != nullptr;
}

void GachaMode::ShowLinks() {
    const GachaInfo& gacha = *selectInfo;
    OptionalWidgets::Show(watchGachaDetail, gacha.showGachaDetail);
    OptionalWidgets::Show(info, gacha.showGachaDetail);
    OptionalWidgets::Write(info, gacha.GetInfo());
    OptionalWidgets::Show(watchCardInfo, !gacha.pickUp.empty());
    OptionalWidgets::Show(watchGachaURL, !gacha.goURL.empty());
    OptionalWidgets::Show(btn_shop, gacha.shopID > 0);
    if (auto* row = btn_shop ? btn_shop->parent()->get<engine::Container>() : nullptr) row->layOutLater();
    const std::string duplicate = gacha.duplicateGethint.empty() ? "card" : gacha.duplicateGethint;
    OptionalWidgets::Write(label_DuplicateGethint, Caption::Get("3_gacha_duplicateGetHint_" + duplicate));
}

void GachaMode::ShowOwnedCurrency() {
    ownedLines = PullRules::OwnedLines(*selectInfo);
    while (consumeContent && consumeHintList.size() < ownedLines.size())
        consumeHintList.emplace_back(
            ListRows::Create(consumeContent->object(), consumeContent->object()->parent())
                ->get<engine::Label>());
    for (size_t i = 0; i < consumeHintList.size(); ++i) {
        OptionalWidgets::Show(consumeHintList[i], i < ownedLines.size());
        if (i < ownedLines.size()) OptionalWidgets::Write(consumeHintList[i], ownedLines[i]);
    }
    OptionalWidgets::Show(consumeContentBG, !ownedLines.empty());
    if (ownHintTable) ownHintTable->layOutLater();

    const bool takesGems = !selectInfo->IsCashierGacha() && ItemData::IsGem(selectInfo->consumeID);
    OptionalWidgets::Show(toCashierButton, takesGems);
    for (engine::Object* gem : displayGem) OptionalWidgets::Show(gem, takesGems);
    if (!selectInfo->IsCashierGacha()) SetupDisplayItem(selectInfo->consumeID);
}

void GachaMode::ShowTimes() {
    const TimePeriod period = selectInfo->time();
    const std::string end = period.GetTC_DateEnd("", 0);
    OptionalWidgets::Write(time, end.empty() ? "" : Caption::Get("3_gacha_endTime_start", end));

    int kind = TimePeriod::NoLimit;
    const std::string rest = period.GetTC_RestTime(kind);
    const bool isHint = kind == TimePeriod::Expired || kind == TimePeriod::ThisCycle;
    OptionalWidgets::Write(isHint ? restTimeHint : restTime, rest);
    OptionalWidgets::Show(restTime, kind == TimePeriod::Remaining);
    OptionalWidgets::Show(restTimeHint, isHint);
}

void GachaMode::ShowHints() {
    const auto &fixed = selectInfo->hint_fixed, &dynamic = selectInfo->hint_dynamic;
    GachaExtraUI::SetHint(fixed ? &fixed->single : nullptr, hint_fixed_single);
    GachaExtraUI::SetHint(fixed ? &fixed->combo : nullptr, hint_fixed_combo);
    GachaExtraUI::SetHint(dynamic ? &dynamic->single : nullptr, hint_dynamic_single);
    GachaExtraUI::SetHint(dynamic ? &dynamic->combo : nullptr, hint_dynamic_combo);
    OptionalWidgets::Show(extraUI, true);
    if (extraUI) extraUI->RefreshUI();
}

void GachaMode::SetupDisplayItem(int itemID) {
    const auto used = std::span(displayItem).first(displayItem_useIndex + 1);
    const bool isShown =
        std::ranges::any_of(used, [=](const UIItem* slot) { return slot && slot->itemID == itemID; });
    if (isShown || used.size() == displayItem.size() || ItemData::IsGem(itemID)) return;
    UIItem* slot = displayItem[++displayItem_useIndex];
    if (!slot) return;
    slot->PreSetup(itemID, [itemID](UIItem*) {
        CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, itemID, 1));
    });
    slot->object()->setActive(true);
}

void GachaMode::SetupCampaignV1Item() {
    std::vector<Stuff> gifts;
    if (const auto& content = selectInfo->campaignV1_content)
        gifts = GetGifts(*content, ConfigIntData::GetConfig("stuffMax_gachaCampaignV1Gifts"));
    campaignV1_itemID = !gifts.empty() && gifts.front().id > 0 ? gifts.front().id : -1;
    OptionalWidgets::Show(displayItem_campaignV1, campaignV1_itemID != -1);
    RefreshCampaignV1Item();
    for (const Stuff& gift : gifts)
        if (gift.display_gift) SetupDisplayItem(gift.id);
}

void GachaMode::RefreshCampaignV1Item() {
    if (!displayItem_campaignV1 || campaignV1_itemID == -1) return;
    const Item owned = ClientData::instance().GetItem(campaignV1_itemID);
    displayItem_campaignV1->Setup(0, &owned);
}

void GachaMode::fixedStep() {
    timer_second += engine::FIXED_STEP;
    if (timer_second < 1) return;
    timer_second = 0;
    RefreshCampaignV1Item();
    // Banners sell goods and packs, and the cashier opens above the scene: none of them tells it.
    if (selectInfo && !isLockGacha && PullRules::OwnedLines(*selectInfo) != ownedLines)
        RefreshGachaButtonState();
}

void GachaMode::UpdateDots() {
    if (!dotScrollView) return;
    const std::string selected = PullRules::RowKey(*selectInfo);
    for (BaseScrollViewObject* row : dotScrollView->GetObjects())
        if (auto* dot = row ? row->object()->get<UIBannerDot>() : nullptr) dot->SetDot(row->uid == selected);
}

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

void GachaMode::OpenShop(int shopID) {
    if (shopID > 0)
        CommandManager::Execute(
            CommandData(CommandType::SHOP_ABOVE, shopID, -1, {this, &GachaMode::RefreshGachaButtonState}));
}
