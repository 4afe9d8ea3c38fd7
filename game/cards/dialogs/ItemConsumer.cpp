/*
 * Runs the confirmation dialogs for actions that cost items. A caller sets one up with costs and
 * two callbacks and then activates it; being shown fills the cost list, and OK or No closes the
 * dialog before running the matching callback. Derived dialogs step in at Prepare, which takes the
 * subject of the action, and at InitializeUI, which decides what the costs mean for the button.
 * Nothing is spent here.
 */
#include "game/cards/dialogs/ItemConsumer.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/dialogs/UIChangeStuff.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

void ShowStatPanel(DataSource* panel, const std::vector<std::string>& blocks, size_t index) {
    // A missing stats block hides its panel, so one left from an earlier set-up doesn't stay on
    // screen.
    OptionalWidgets::Show(panel, index < blocks.size());
    if (!panel || index >= blocks.size()) return;
    AbilityStatus::ForDouble stats;
    engine::readJson(blocks[index], stats);
    panel->SetSource(engine::writeJson(AbilityStatus::ParseForView(stats)));
}

}  // namespace

void ItemConsumer::OpenItemConsume(const std::string& uiKey, const std::string& title, const Texts& msg,
                                   std::vector<Stuff> fixedConsume, Action okCB, Action noCB) {
    auto* dialog = ScreenOfKey<ItemConsumer>(uiKey);
    if (!dialog) return;
    // Set-up comes before activation, so that the first showing already has the new costs and
    // callbacks.
    dialog->Setup("", std::move(fixedConsume), std::move(okCB), std::move(noCB), title, {}, msg);
    dialog->object()->setActive(true);
}

void ItemConsumer::Setup(const std::string& AssetID, std::vector<Stuff> fixedConsume, Action onOk,
                         Action onNo, const std::string& title, const Texts& ability_json, const Texts& str,
                         const std::string& askTitle, const std::string& askContent,
                         const std::string& hint) {
    // Must come first: an override may call ResetUI, which would wipe the title and messages
    // written below. If it refuses, the former costs and callbacks stay in place.
    if (!Prepare(AssetID, ability_json, str)) return;
    consumeList = std::move(fixedConsume);
    okCB = std::move(onOk);
    noCB = std::move(onNo);
    preAskTitle = askTitle;
    preAskContent = askContent;

    OptionalWidgets::Write(titleLabel, title);
    OptionalWidgets::Write(hintLabel, hint);
    OptionalWidgets::Show(hintLabel, !hint.empty());
    ShowStatPanel(origAbility, ability_json, 0);
    ShowStatPanel(newAbility, ability_json, 1);
    // Stops at the shorter of the two lists; an empty text leaves its label untouched.
    for (size_t i = 0; i < std::min(str.size(), MsgLabel.size()); ++i)
        if (!str[i].empty()) OptionalWidgets::Write(MsgLabel[i], str[i]);
    MiscUtilities::UpdateWidget(tables);
    // A dialog that is already open won't be enabled again by this set-up, so its costs have to be
    // filled now.
    if (isActive()) InitializeUI();
}

void ItemConsumer::ResetUI(bool withoutClearScrollView) {
    OptionalWidgets::Write(titleLabel, "");
    for (engine::Label* label : MsgLabel) OptionalWidgets::Write(label, "");
    if (scrollView && !withoutClearScrollView) scrollView->Clear();
}

void ItemConsumer::enabled() {
    UIViewFlow::enabled();
    InitializeUI();
}

bool ItemConsumer::ShowCosts(const std::vector<Stuff>& costs) {
    const auto setup = [](int index, const Stuff& cost, BaseScrollViewObject* row, bool& res) {
        auto* shown = row->object()->get<UIChangeStuff>();
        // Tells the list whether the row could be used; a prefab without the cost component is
        // only logged.
        res = shown != nullptr;
        if (!shown)
            return engine::logWarning(
                engine::compose("Get UIChangeQuality failed [2] (consumer id: {0})", cost.id));
        shown->Setup(cost, 1);
        row->SetupUID(RowID(index, cost.id));
    };
    if (scrollView) {
        scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        CoRoutineHub::GetInstance()->start(scrollView->ShowList(costs, setup, {}, ScrollTarget::Start));
    }
    // Judged from the player's data and not from the rows, so the answer is ready before the list
    // is filled and holds without a scroll view. With no costs it is true, which lets a free
    // action be confirmed.
    return std::ranges::all_of(costs, [](const Stuff& cost) {
        return ClientData::instance().IsConsumeEnough(cost.id, cost.amount);
    });
}

std::string ItemConsumer::RowID(int place, int itemID) {
    // The padded place leads, so rows sort in the order of the costs whatever their item ids:
    // place 2 with item 51 gives 0002_51. It also keeps two costs of the same item apart.
    return engine::compose("{0:0000}_{1}", place, itemID);
}

std::shared_ptr<Card> ItemConsumer::OwnedCard(const std::string& assetID) {
    return LookUp::first(ClientData::instance().myCards, &Card::assetID, assetID);
}

void ItemConsumer::OkAvailible(bool availible) {
    if (okBtn) okBtn->SetStateCustom(availible);
}

void ItemConsumer::SetOKVisible(bool isVisible) {
    OptionalWidgets::Show(okBtn, isVisible);
}

// The callback comes as a copy: it may set this dialog up again.
void ItemConsumer::CloseAndRun(Action callback) {
    // Closing after the callback would shut the dialog again if the callback had just reopened it.
    Close();
    callback();
}

// -- With a card --

bool CardItemConsumer::TakeCard(const std::string& assetID) {
    // An id that the player doesn't own replaces the former card with none, which makes the result
    // false. Only an empty id keeps the card.
    if (!assetID.empty()) card = OwnedCard(assetID);
    if (card && cardUI) cardUI->Setup(0, card);
    return card != nullptr;
}

void CardItemConsumer::ForgetShownCard() {
    if (cardUI) cardUI->OriginResetAllData();
}

// The tile forgets its card first, since the callback may open the dialog for the next.

void CardItemConsumer::Ok() {
    ForgetShownCard();
    ItemConsumer::Ok();
}

void CardItemConsumer::No() {
    ForgetShownCard();
    ItemConsumer::No();
}
