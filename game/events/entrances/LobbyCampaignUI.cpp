/*
 * Builds the hub's strip of entrances and keeps it up to date. RefreshUI runs when the strip is
 * enabled and when the minute turns, and starts separate routines for campaigns, passes and
 * offers. Each routine asks EntranceRules or the cashier what to list, fills its rows and then has
 * the containers laid out again. The row names carry the order, because the tables sort by name.
 * Once the fills have finished, lateFrame fades the strip in.
 */
#include "game/events/entrances/LobbyCampaignUI.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/widgets/Panel.h"
#include "game/events/entrances/EntranceRules.h"
#include "game/foundation/SceneHelpers.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/shop/cashier/CashierCard.h"
#include "game/ui/HintBadge.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr int FIRST_ENTRANCE_NUMBER = 99'999'999;
constexpr int USUAL_SPECIAL_PACK = 400002;

// A row whose template lacks the button is logged and hidden, and the rest of the list goes on.
void SetupPassRow(int index, const CommandData& command, BaseUITableObject* row, bool&) {
    auto* button = row->object()->get<OpenWebviewButton>();
    if (!button) {
        engine::logWarning("Didn't attach OpenWebviewButton script. " + engine::writeJson(command));
        return row->object()->setActive(false);
    }
    button->Setup(command);
    // Equal width keeps the names in the order of the list: index 2 gives "000002" and index 10
    // gives "000010".
    row->SetupUID(engine::compose("{0:000000}", index));
    if (!button->hint) return;
    const std::string format = ConfigStringData::GetConfig("z_hintKey_taskForQualify");
    // The key is written either way, so a row that led to tasks before doesn't keep its old hint.
    button->hint->SetKey(
        EntranceRules::LeadsToTasks(command.strParam2) ? engine::compose(format, command.param1) : "");
}

void SetupLobbyProduct(int, const CashierCard::Product& product, BaseScrollViewObject* row, bool& res) {
    auto* card = row->object()->get<CashierCard>();
    // Reports to the list whether the row could be set up.
    res = card != nullptr;
    if (!card)
        return engine::logWarning(engine::compose("Get CashierCard failed (product id: {0})", product->id));
    card->Setup(product, {}, [](const CashierCard::Product& chosen) {
        CommandManager::Execute(CommandData(CommandType::EXPRESS_CASHIER, chosen->id));
    });
}

}  // namespace

void LobbyCampaignUI::created() {
    // Must come before the first refresh, since ShowCampaigns walks the map this fills.
    InitialCampaign();
    // Descending, because SetupCampaignRow gives the first campaign the highest number.
    if (autoCampaign_table) autoCampaign_table->SetSort(BaseScrollView::SortByNumericNameDesc);
    if (qualify_table) qualify_table->SetSort(BaseScrollView::SortByNumericNameAscending);
}

// Starts from an empty map, so it can be called again after `campaignUI` changes. If two entries
// share a type, the later one takes the key.
void LobbyCampaignUI::InitialCampaign() {
    campaignEntrance.clear();
    for (const Campaign& fixed : campaignUI)
        if (!fixed.type.empty() && fixed.ui) campaignEntrance[fixed.type] = fixed.ui;
}

void LobbyCampaignUI::frame() {
    // End times pass without any event from the server, so the clock itself has to bring a
    // refresh.
    if (minutes.HasTurned()) RefreshUI();
}

// The entrances fade in together, when all have found their places.
void LobbyCampaignUI::lateFrame() {
    if (hasAppeared || !table || campaignFill.IsRunning() || passFill.IsRunning() || offerFill.IsRunning())
        return;
    // Set before the panel is looked for, so the fade is tried once and later refreshes don't
    // repeat it.
    hasAppeared = true;
    if (engine::Panel* strip = engine::Panel::above(table->object()))
        engine::TweenAlpha::begin(strip->object(), 0.3f, 1);
}

void LobbyCampaignUI::RefreshUI() {
    minutes.Note();
    campaignFill.Start(ShowCampaigns());
    SetTaskGroupEntranceState();
    // ShowPasses uses the table without a check of its own, so the check has to stay here.
    if (qualify_table) passFill.Start(ShowPasses());
    if (benefitList) benefitList->ForceRefresh();
    offerFill.Start(ShowOffers());
}

void LobbyCampaignUI::SetTaskGroupEntranceState() {
    OptionalWidgets::Show(taskGroupEntrance, !TaskGroupData::GetDataInfos_active().empty());
}

// Each fill calls this at its end, because new or hidden rows change the room that the parts of
// the strip need.
void LobbyCampaignUI::LayOut() {
    if (!table) return;
    for (engine::Container* part : table->object()->getAllBelow<engine::Container>()) part->layOutLater();
}

// -- Campaigns --

std::vector<std::string> LobbyCampaignUI::GetActiveCampaignInfoKeysWhichSortByOrder() {
    return EntranceRules::CampaignKeys();
}

engine::Routine<> LobbyCampaignUI::ShowCampaigns() {
    for (const auto& [key, button] : campaignEntrance) {
        button->Setup(key);
        // Activating a hidden button refreshes it through enabled(), so both branches refresh it.
        // The key has to be set first.
        button->isActive() ? button->RefreshUI() : button->object()->setActive(true);
    }
    co_await engine::nextFrame();
    if (!autoCampaign_table) co_return;
    const auto setup = [this](int index, const std::string& key, BaseUITableObject* row, bool&) {
        SetupCampaignRow(index, key, *row);
    };
    co_await autoCampaign_table->ShowListWithInfo(GetActiveCampaignInfoKeysWhichSortByOrder(), setup);
    LayOut();
}

void LobbyCampaignUI::SetupCampaignRow(int index, const std::string& key, BaseUITableObject& row) {
    auto* button = row.object()->get<CampaignButton>();
    if (!button) {
        engine::logWarning("CampaignButton didn't exist.");
        return row.object()->setActive(false);
    }
    // The first campaign's row moves out of the table into the large slot. On later refreshes it
    // is already there and isn't moved again.
    if (index == 0 && autoCampaign_main && row.object()->parent() != autoCampaign_main) {
        row.object()->setParent(autoCampaign_main);
        // Clears the position and scale left from the old parent.
        MiscUtilities::ResetLocalTransformation(row.object());
    }
    button->Setup(key, index == 0 ? CampaignButton::LobbyType::Main : CampaignButton::LobbyType::Sub);
    row.object()->isActive() ? button->RefreshUI() : row.object()->setActive(true);
    // After the banner, which gives its object a name of its own.
    row.SetupUID(engine::compose("a_{0:00000000}", FIRST_ENTRANCE_NUMBER - index));
}

// -- Passes and offers --

engine::Routine<> LobbyCampaignUI::ShowPasses() {
    // Held in the routine's own frame, so the list outlives the wait below.
    const std::vector<CommandData> passes = EntranceRules::PassCommands();
    OptionalWidgets::Show(passEntrance, !passes.empty());
    co_await qualify_table->ShowListWithInfo(passes, SetupPassRow);
    LayOut();
}

// The products are listed even if the template has no special pack, and the layout is asked for in
// either case.
engine::Routine<> LobbyCampaignUI::ShowOffers() {
    if (spPack) {
        ShowSpecialPack();
        co_await engine::nextFrame();
    }
    const auto isForLobby = [](const CashierCard::Product& product) {
        return product->displayOnLobby && product->IsVisible();
    };
    if (cashier_view)
        co_await cashier_view->ShowList(LookUp::all(CashierData::GetInstance().productList(), isForLobby),
                                        SetupLobbyProduct);
    co_await engine::endOfFrame();
    LayOut();
}

void LobbyCampaignUI::ShowSpecialPack() {
    const auto pack = EntranceRules::SpecialPack(CashierData::GetInstance().productList());
    OptionalWidgets::Write(spPackTime, pack ? RestTime(pack->time()) : "");
    // A pack with id 7 gives {'type':8,'param1':7}. Without a pack the usual id is written, and
    // the button is hidden by the next line.
    spPack->url = "{'type':8,'param1':" + std::to_string(pack ? pack->id : USUAL_SPECIAL_PACK) + "}";
    OptionalWidgets::Show(spPack, pack != nullptr);
}
