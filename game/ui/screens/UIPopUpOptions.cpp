/*
 * Shows a dialog with a list of choices. Msg sets up the texts and the no button at once, then
 * starts a routine that fills the table, fits the background and only then activates the dialog. A
 * tapped row passes its index through Answer to its option's callback.
 */
#include "game/ui/screens/UIPopUpOptions.h"

#include "engine/widgets/ContentBounds.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/DialogRegistry.h"

void UIPopUpOptions::InitUIPopUp(engine::Object* root, UIPopUpOptions* me) {
    if (!ins) ins = root ? OpenDialog<UIPopUpOptions>(DialogAddress("2_lobby_popupOptions"), root) : me;
}

void UIPopUpOptions::Open(const std::string& caption, const std::string& msg, Options options, Action no,
                          const std::string& noCaption) {
    if (!ins) return no();
    ins->Msg(caption, msg, std::move(options), std::move(no), noCaption);
}

void UIPopUpOptions::Msg(const std::string& caption, const std::string& msg, Options options, Action no,
                         const std::string& noCaption) {
    Prepare(caption, msg);
    OfferNo(std::move(no), noCaption);
    // A filling still under way for an earlier message would otherwise go on with its own rows and
    // activate the dialog.
    filling.stop();
    filling = CoRoutineHub::GetInstance()->start(ShowOptions(std::move(options)));
}

engine::Routine<> UIPopUpOptions::ShowOptions(Options options) {
    auto setUp = [this](int index, const UIPopUpOptionData& option, BaseUITableObject* row, bool&) {
        auto choose = [this, callback = option.clickCallback](int chosen) {
            Answer([=] { callback(chosen); });
        };
        if (auto* selection = row->object()->get<UIPopUpOptions_selection>())
            selection->Setup(index, {this, choose}, option.option_langKey);
    };
    option_uiTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await option_uiTable->ShowListWithInfo(std::move(options), setUp);

    const auto rows = engine::boundsBelow(*option_uiTable->Grid->object());
    // With heightWithoutRows at 200 and rows 150.7 high the background gets 350, as the cast drops
    // the fraction; without rows it gets 200.
    if (background) background->setHeight(heightWithoutRows + (rows ? static_cast<int>(rows->size().y) : 0));
    object()->setActive(true);
}

void UIPopUpOptions_selection::Setup(int idx, engine::Handler<int> clkCB, const std::string& text) {
    index = idx;
    clickCB = std::move(clkCB);
    if (label) label->setText(text);
}
