/*
 * Runs the gift box: it asks the server for the gifts, lists them, shows one in detail, receives
 * one or all, and shows the log. Replies aren't passed on directly; the lists are read from
 * ClientData once a request has succeeded. `RefreshList` is the centre: it rebuilds the rows, the
 * uuids for `ReceiveAll`, the selection and the counters, and runs again after gifts were
 * received. The detail view is optional and decides what a tap on a row does.
 */
#include "game/lobby/gifts/UIGiftPanel.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/gifts/UIGift.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/ListFrame.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

void UIGiftPanel::enabled() {
    UIViewAnimate::enabled();
    if (!scrollView) return Close();
    // The log may still be open from the last visit; the panel starts with the gifts.
    BtnCloseLog();
    scrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    ServerAPI::GetGiftList(
        Request(this, FailureDialog::Captioned("2_lobby_gift_getList", {this, &UIGiftPanel::Close}))
            .Merge([this](const ServerAPI::UserDataReply&) { ShowPlayersGifts(); }));
}

void UIGiftPanel::ShowPlayersGifts() {
    CoRoutineHub::GetInstance()->start(RefreshList(ClientData::instance().giftList));
}

// Takes the list by value: the routine goes on over several frames, and its copy keeps the gifts
// alive even if ClientData's list changes meanwhile.
engine::Routine<> UIGiftPanel::RefreshList(std::vector<std::shared_ptr<Gift>> gifts) {
    // As a local of the routine it lasts through the wait below, until the routine ends.
    const Hold overlay = UILoading::Open();
    allGiftUIDList.clear();
    for (const auto& gift : gifts) allGiftUIDList.push_back(gift->uuid);

    // With a detail view a tap selects the row, and receiving is left to the detail's own click.
    const UIGift::Callback clicked{
        this, giftDetail ? &UIGiftPanel::GiftClickShowDetail : &UIGiftPanel::GiftClickReceiveCB};
    // Capturing by reference works because `ShowList` is awaited here, so the routine's locals
    // outlive its use of them.
    const auto fill = [&](int index, const std::shared_ptr<Gift>& gift, BaseScrollViewObject* row,
                          bool& res) {
        auto* mail = row->object()->get<UIGift>();
        res = mail;
        if (!mail) return engine::logWarning("Didn't attach UIGift script. (gift uuid: " + gift->uuid + ")");
        mail->Setup(index, gift.get(), clicked);
        // Clears the mark that a reused row may still carry.
        mail->SetSelectState(false);
    };
    co_await scrollView->ShowList(gifts, fill, {}, ScrollTarget::Start);

    // The rows are taken in their sorted order, which can differ from that of `gifts`, so that the
    // topmost visible one is selected.
    const std::vector<engine::Object*> rows = scrollView->GetSortObjects();
    OptionalWidgets::Show(giftDetail, !rows.empty());
    if (giftDetail && !rows.empty()) GiftClickShowDetail(rows.front()->get<UIGift>());
    ShowCount(scrollView->counter());
}

// A limit of -1 means that none is configured, and the size is hidden. Otherwise 12 gifts with a
// limit of 100 read "12/100".
void UIGiftPanel::ShowCount(int count) {
    const int most = ConfigIntData::GetConfig("gift_max_size");
    OptionalWidgets::Show(emptyHint, count == 0);
    if (emptyHint) ListFrame::ShowAround(*scrollView->object(), count > 0);
    OptionalWidgets::Show(sizeLabel, most != -1);
    OptionalWidgets::Write(sizeLabel, std::to_string(count) + "/" + std::to_string(most));
    if (receiveAllBtn) receiveAllBtn->SetStateCustom(count > 0);
}

void UIGiftPanel::GiftClickShowDetail(UIGift* row) {
    if (!row) return;
    // Unmarking comes before marking, so that a second tap on the same row leaves it selected.
    if (lastSelectedGift) lastSelectedGift->SetSelectState(false);
    lastSelectedGift = row;
    row->SetSelectState(true);
    const auto& gifts = ClientData::instance().giftList;
    // A row knows just its gift's uuid. If that gift is no longer in the list, `Setup` gets null
    // and hides the detail view again, which is why the view is shown before it.
    const auto gift = std::ranges::find(gifts, row->gift_uuid, &Gift::uuid);
    OptionalWidgets::Show(giftDetail, true);
    giftDetail->Setup(0, gift == gifts.end() ? nullptr : gift->get(),
                      {this, &UIGiftPanel::GiftClickReceiveCB});
}

// Serves rows and the detail view alike, as both carry the uuid of the gift they show.
void UIGiftPanel::GiftClickReceiveCB(UIGift* row) {
    Receive({row->gift_uuid});
}

void UIGiftPanel::Receive(const std::vector<std::string>& uuids) {
    const FailureDialog failure{.lost = "2_lobby_gift_receiveList",
                                .refused = "2_lobby_gift_receiveFailed",
                                .ok = {this, &UIGiftPanel::Close},
                                .title = "uipop_receiving"};
    ServerAPI::ReceiveGifts(
        uuids, Request(this, failure).Merge([this](const ServerAPI::UserDataReply& reply) {
            // The list is refreshed before the rewards are revealed. These need the lobby and a
            // reward list in the reply; if either is missing, the gifts are still updated.
            ShowPlayersGifts();
            if (LobbyMode* lobby = LobbyMode::instance(); lobby && reply->rewardList)
                lobby->rewards.RevealAndShowRewards("2_lobby_resultTitle_receiveGifts", *reply->rewardList);
        }));
}

void UIGiftPanel::BtnReceiveLog() {
    // Without a place to show the log, the server isn't asked for it.
    if (!logUI) return;
    ServerAPI::GetExtraData({"gift_log"}, Request(this, {.refused = "2_lobby_gift_getListFailed",
                                                         .ok = {this, &UIGiftPanel::Close}})
                                              .Merge([this](const ServerAPI::UserDataReply&) { ShowLog(); }));
}

void UIGiftPanel::ShowLog() {
    logUI->setActive(true);
    if (!logScrollView) return;
    // Captures nothing, unlike its counterpart in `RefreshList`: the list is started below and not
    // awaited, so this method may return before the rows are filled.
    const auto fill = [](int index, const std::shared_ptr<GiftReceived>& entry, BaseScrollViewObject* row,
                         bool& res) {
        auto* line = row->object()->get<UIGiftLog>();
        res = line;
        if (!line) return engine::logWarning("Didn't attach UIGift script. (log uuid: " + entry->uuid + ")");
        line->Setup(index, *entry);
    };
    CoRoutineHub::GetInstance()->start(
        logScrollView->ShowList(ClientData::instance().giftLog, fill, {}, ScrollTarget::Start));
}

void UIGiftPanel::BtnCloseLog() {
    OptionalWidgets::Show(logUI, false);
}
