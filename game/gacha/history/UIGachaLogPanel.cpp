/*
 * Setup stores the gacha's id and activates the panel, which makes enabled() ask the server for
 * the log. The reply starts ShowList, which fills the scroll view with one UIGachaLogItem per pull
 * under a loading overlay. Close empties both the ids and the list.
 */
#include "game/gacha/history/UIGachaLogPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"

void UIGachaLogItem::Setup(const Log_Gacha& data, int index) {
    OptionalWidgets::Write(nameLabel, LanguageLoader::ProcessString(data.name));
    OptionalWidgets::Write(timeLabel,
                           engine::compose(Caption::Get("2_lobby_task_receiveTime"), data.createdAt));
    // Goes by the cards, not the results: with ten cards and one result, nine cards are hidden.
    // Results beyond the last card are not shown.
    for (int i = 0; i < std::ssize(rewards); ++i)
        OptionalWidgets::Show(
            rewards[i], rewards[i] && i < std::ssize(data.result) && rewards[i]->Setup(i, data.result[i]));
    if (extraRewardTable) ShowExtras(data.extraResult);
    OptionalWidgets::Show(hasExtraRewards, extraRewardTable && !data.extraResult.empty());
    if (table) table->layOut();
    // Padded to three digits, so index 7 gives "007"; with the ascending sort the rows keep the
    // order of the reply.
    SetupUID(engine::compose("{0:000}", index));
}

void UIGachaLogItem::ShowExtras(const std::vector<Stuff>& extras) {
    extraRewardTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->start(extraRewardTable->ShowListWithInfo(
        extras, [](int index, const Stuff& extra, BaseUITableObject* row, bool&) {
            auto* tile = row->object()->get<UITemplateCard>();
            // A row without a card, or whose card refuses the reward, is hidden.
            row->object()->setActive(tile && tile->Setup(index, extra));
        }));
}

void UIGachaLogPanel::Setup(int id) {
    // Must come before the activation, since enabled() reads the ids.
    _ids = {id};
    object()->setActive(true);
}

void UIGachaLogPanel::enabled() {
    UIViewFlow::enabled();
    if (!scrollView) return Close();

    // A refusal is only a passing notice.
    const auto fail = [this](int errorCode, const std::string& errorRes) {
        // A lost connection state or a return to the lobby gets a dialog, whose button closes the
        // panel.
        const bool closes = FailureDialog::IsLost(errorCode) || errorCode == ServerAPI::BACK_LOBBY;
        FailureDialog{.ok = {this, &UIGachaLogPanel::Close},
                      .shown = closes ? FailureDialog::Shown::AsDialog : FailureDialog::Shown::AsToast}
            .Show(errorCode, errorRes);
    };
    using Reply = APIData::LogResult<Log_Gacha>;
    // The request's own failure dialog is silent because fail shows the message itself.
    ServerAPI::QueryLog(
        "gacha", _ids, std::nullopt,
        Request(this, FailureDialog::Silent()).OnFailure(fail).MergeAndRead<Reply>([this](Reply& reply) {
            // The reply can come after the panel was closed, and then nothing is started. A reply
            // without a list counts as an empty history.
            if (isActive()) start(ShowList(reply.list.value_or(std::vector<Log_Gacha>())));
        }));
}

engine::Routine<> UIGachaLogPanel::ShowList(std::vector<Log_Gacha> pulls) {
    // Held by the routine, so the overlay stays until the final scroll is done or the routine is
    // destroyed.
    const Hold overlay = UILoading::Open();
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await scrollView->ShowList(
        std::move(pulls), [](int index, const Log_Gacha& pull, BaseScrollViewObject* row, bool& res) {
            auto* item = row->object()->get<UIGachaLogItem>();
            // Tells the list whether the row could be filled.
            res = item != nullptr;
            if (!res)
                return engine::logWarning(
                    engine::compose("Didn't attach UIGachaLogItem script. (index: {0})", index));
            item->Setup(pull, index);
        });
    co_await engine::seconds(0.2);  // the rows have taken their sizes
    scrollView->Refresh(ScrollTarget::Start);
}

// The next opening may be about another gacha.
void UIGachaLogPanel::Close() {
    _ids.clear();
    if (scrollView) scrollView->Clear();
    UIViewFlow::Close();
}
