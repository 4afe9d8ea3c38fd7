/*
 * Fills the texts, links, hints and item slots for the selected gacha. The item slots are shared:
 * the campaign's gifts take theirs in Show, the currency takes one in ShowOwnedCurrency, and they
 * stay taken until HideItems frees them, so it has to run before another gacha is shown.
 * ownedLines keeps the purse as last written, which lets IsPurseOutdated tell whether
 * ShowOwnedCurrency is due again.
 */
#include "game/gacha/scene/GachaDetails.h"

#include <span>

#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/gacha/scene/PullRules.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/Rows.h"
#include "game/userdata/ClientData.h"

void GachaDetails::Reset() {
    OptionalWidgets::Write(time, "");
    OptionalWidgets::Write(info, "");
    OptionalWidgets::Show(watchGachaDetail, false);
    OptionalWidgets::Show(watchCardInfo, false);
    OptionalWidgets::Show(consumeContent, false);
    for (engine::Label* line : consumeHintList) OptionalWidgets::Show(line, false);
}

void GachaDetails::HideItems() {
    // The index of the last slot in use; -1 makes SetupDisplayItem start at slot 0.
    displayItem_useIndex = -1;
    for (UIItem* slot : displayItem) OptionalWidgets::Show(slot, false);
}

void GachaDetails::Show(const GachaInfo& gacha) {
    ShowLinks(gacha);
    SetupCampaignV1Item(gacha);
    ShowTimes(gacha);
    ShowHints(gacha);
}

bool GachaDetails::IsPurseOutdated(const GachaInfo& gacha) const {
    // Compares the finished texts, so only a change that alters a line counts.
    return PullRules::OwnedLines(gacha) != ownedLines;
}

void GachaDetails::ShowLinks(const GachaInfo& gacha) {
    OptionalWidgets::Show(watchGachaDetail, gacha.showGachaDetail);
    OptionalWidgets::Show(info, gacha.showGachaDetail);
    OptionalWidgets::Write(info, gacha.GetInfo());
    OptionalWidgets::Show(watchCardInfo, !gacha.pickUp.empty());
    OptionalWidgets::Show(watchGachaURL, !gacha.goURL.empty());
    OptionalWidgets::Show(btn_shop, gacha.shopID > 0);
    // The shop button's row has to be laid out again once the button is shown or hidden.
    if (auto* row = btn_shop ? btn_shop->parent()->get<engine::Container>() : nullptr) row->layOutLater();
    // Without a hint of its own, the gacha uses 3_gacha_duplicateGetHint_card.
    const std::string duplicate = gacha.duplicateGethint.empty() ? "card" : gacha.duplicateGethint;
    OptionalWidgets::Write(label_DuplicateGethint, Caption::Get("3_gacha_duplicateGetHint_" + duplicate));
}

void GachaDetails::ShowOwnedCurrency(const GachaInfo& gacha) {
    ownedLines = PullRules::OwnedLines(gacha);
    // Labels are added but not removed: after three lines, a gacha with one line leaves the second
    // and third label hidden for later use.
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

    // Gems have their own objects in displayGem, and SetupDisplayItem passes over them.
    const bool takesGems = !gacha.IsCashierGacha() && ItemData::IsGem(gacha.consumeID);
    OptionalWidgets::Show(toCashierButton, takesGems);
    for (engine::Object* gem : displayGem) OptionalWidgets::Show(gem, takesGems);
    if (!gacha.IsCashierGacha()) SetupDisplayItem(gacha.consumeID);
}

void GachaDetails::ShowTimes(const GachaInfo& gacha) {
    const TimePeriod period = gacha.time();
    const std::string end = period.GetTC_DateEnd("", 0);
    OptionalWidgets::Write(time, end.empty() ? "" : Caption::Get("3_gacha_endTime_start", end));

    // GetTC_RestTime sets kind together with the text; NoLimit leaves both labels hidden.
    int kind = TimePeriod::NoLimit;
    const std::string rest = period.GetTC_RestTime(kind);
    const bool isHint = kind == TimePeriod::Expired || kind == TimePeriod::ThisCycle;
    // The text goes to one label, and the other may keep an old text because the two lines below
    // hide it.
    OptionalWidgets::Write(isHint ? restTimeHint : restTime, rest);
    OptionalWidgets::Show(restTime, kind == TimePeriod::Remaining);
    OptionalWidgets::Show(restTimeHint, isHint);
}

// A gacha without fixed or dynamic hints passes null, which hides the objects of that group.
void GachaDetails::ShowHints(const GachaInfo& gacha) {
    const auto &fixed = gacha.hint_fixed, &dynamic = gacha.hint_dynamic;
    GachaExtraUI::SetHint(fixed ? &fixed->single : nullptr, hint_fixed_single);
    GachaExtraUI::SetHint(fixed ? &fixed->combo : nullptr, hint_fixed_combo);
    GachaExtraUI::SetHint(dynamic ? &dynamic->single : nullptr, hint_dynamic_single);
    GachaExtraUI::SetHint(dynamic ? &dynamic->combo : nullptr, hint_dynamic_combo);
}

void GachaDetails::SetupDisplayItem(int itemID) {
    // With an index of -1 this is empty, with 1 it covers slots 0 and 1.
    const auto used = std::span(displayItem).first(displayItem_useIndex + 1);
    const bool isShown =
        std::ranges::any_of(used, [=](const UIItem* slot) { return slot && slot->itemID == itemID; });
    // The size test keeps the increment below within the list.
    if (isShown || used.size() == displayItem.size() || ItemData::IsGem(itemID)) return;
    UIItem* slot = displayItem[++displayItem_useIndex];
    if (!slot) return;
    // The callback holds its own copy of itemID, as the parameter is gone by the time of a click.
    slot->PreSetup(itemID, [itemID](UIItem*) {
        CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, itemID, 1));
    });
    slot->object()->setActive(true);
}

void GachaDetails::SetupCampaignV1Item(const GachaInfo& gacha) {
    std::vector<Stuff> gifts;
    // Without a content, gifts stays empty, the id becomes -1 and the card is hidden.
    if (const auto& content = gacha.campaignV1_content)
        gifts = GetGifts(*content, ConfigIntData::GetConfig("stuffMax_gachaCampaignV1Gifts"));
    // Only the first gift gets the campaign card, and it needs a positive id.
    campaignV1_itemID = !gifts.empty() && gifts.front().id > 0 ? gifts.front().id : -1;
    OptionalWidgets::Show(displayItem_campaignV1, campaignV1_itemID != -1);
    RefreshCampaignV1Item();
    // The first gift can take a slot as well, if it is marked for display.
    for (const Stuff& gift : gifts)
        if (gift.display_gift) SetupDisplayItem(gift.id);
}

void GachaDetails::RefreshCampaignV1Item() {
    if (!displayItem_campaignV1 || campaignV1_itemID == -1) return;
    // Read from ClientData again on each call, so the card can follow what the player owns.
    const Item owned = ClientData::instance().GetItem(campaignV1_itemID);
    displayItem_campaignV1->Setup(0, &owned);
}
