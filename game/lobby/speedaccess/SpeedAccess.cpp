/*
 * Fills the screen that shows an item and the ways to get it. Setup stores the item, its row and
 * the use action; RefreshUI then draws the head of the screen and starts the coroutine ShowList,
 * which searches over several frames and hands its results to ShowRows in three groups. A tap on a
 * row comes back through ClickCB, which closes the screens before it runs the command. The row in
 * info may be null, so it is tested before its fields are read.
 */
#include "game/lobby/speedaccess/SpeedAccess.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/speedaccess/ItemSources.h"
#include "game/lobby/speedaccess/SpeedAccessCard.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/net/ServerAPI.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/effects/time/UITimePeriod.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

namespace {

// Title, subtitle and UID stay empty here, so the card takes them from the command.
std::vector<SpeedAccessData> RowsOfWays(const ItemSources::Ways& ways, const std::string& iconName = "") {
    std::vector<SpeedAccessData> rows;
    for (const CommandData& way : ways) rows.push_back({.iconName = iconName, .command = way});
    return rows;
}

}  // namespace

// The originals are patterns for ShowRows to copy. Left visible, they would stand in the list as
// rows without data.
void SpeedAccess::created() {
    for (engine::Object* original : {prefab_onlyTitle, prefab_content, prefab_system})
        OptionalWidgets::Show(original, false);
}

void SpeedAccess::Setup(const Stuff& item, Row<ItemInformation> row, UseAction use) {
    // Must come before the next line overwrites the former item. ShowList reads the result to
    // decide about the scroll position.
    sameAsLastOne = needed.id == item.id;
    needed = item;
    info = row ? std::move(row) : ItemData::GetDataInfo(item.id);
    useCB = std::move(use);
    // With a UIViewFlow the refresh is passed along as a handler. Without one, switching the
    // object on runs enabled() and so RefreshUI; an object that is already active gets no such
    // call and is refreshed directly.
    if (auto* screen = object()->get<UIViewFlow>())
        return screen->BringToFront({this, &SpeedAccess::RefreshUI});
    object()->isActiveInScene() ? RefreshUI() : object()->setActive(true);
}

void SpeedAccess::RefreshUI() {
    if (target) target->Setup(needed);
    OptionalWidgets::Show(useBtn, static_cast<bool>(useCB));
    if (timeHint && info) timeHint->Setup(info->time());
    OptionalWidgets::Show(timeHint, info && !info->dateEnd.empty());
    GachaRateAPI();
    // An earlier run may still be suspended between two frames. It has to end first, or both would
    // fill the same row objects.
    listing.stop();
    listing = CoRoutineHub::GetInstance()->start(ShowList());
}

// One source a frame, since each walks whole tables.
engine::Routine<> SpeedAccess::ShowList() {
    if (!scrollView || !table) co_return;
    SetLoading(true);
    // The run keeps its own row, because Setup may assign another one to info while the coroutine
    // is suspended.
    const Row<ItemInformation> item = info;
    co_await engine::nextFrame();
    if (!item) {
        engine::logWarning(engine::compose("Cannot find {0} ItemData.", needed.id));
        co_return Close();
    }

    ItemSources::Ways ways;
    for (const auto search : {ItemSources::MopUp, ItemSources::Quests, ItemSources::Shops,
                              ItemSources::Expeditions, ItemSources::Tasks, ItemSources::CardTasks}) {
        std::ranges::move(search(*item), std::back_inserter(ways));
        co_await engine::nextFrame();
    }
    // Recipes stay out of `ways`: they get no heading, and their rows use another original and an
    // icon from the config.
    const ItemSources::Ways recipes = ItemSources::Crafting(*item);

    ShowRows(ItemSources::HeadingsOf(ways), prefab_onlyTitle, objectList_onlyTitle);
    ShowRows(RowsOfWays(ways), prefab_content, objectList_content);
    ShowRows(RowsOfWays(recipes, ConfigStringData::GetConfig("2_lobby_Crafting_iconName")), prefab_system,
             objectList_system);
    // Headings are not counted: three ways under two headings and one recipe give 4, and an item
    // without a source gives 0.
    scrollView->SetEmptyHint(static_cast<int>(ways.size() + recipes.size()));
    // The three groups enter the table one after another, so this sort decides where a row stands,
    // not the order of creation.
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    table->layOut();
    if (!sameAsLastOne && scrollView->ScrollView) scrollView->ScrollView->resetPosition();
    SetLoading(false);
}

// Row objects are reused and their number does not shrink. With five objects and three rows, the
// first three are filled and the other two switched off; seven rows would add two copies. Without
// an original nothing is created.
void SpeedAccess::ShowRows(const std::vector<SpeedAccessData>& rows, engine::Object* original,
                           RowObjects& objects) {
    while (original && objects.size() < rows.size())
        objects.emplace_back(ListRows::Create(original, table->object()));
    for (size_t k = 0; k < objects.size(); ++k) {
        objects[k]->setActive(k < rows.size());
        if (k >= rows.size()) continue;
        if (auto* card = objects[k]->get<SpeedAccessCard>())
            card->Setup(rows[k], {this, &SpeedAccess::ClickCB});
        else
            engine::logWarning("[" + std::to_string(k) + "] Object didn't attach SpeedAccessCard");
    }
}

void SpeedAccess::SetLoading(bool isLoading) {
    OptionalWidgets::Show(loadingUI, isLoading);
}

void SpeedAccess::GachaRateAPI() {
    const bool isBox = info && info->HasUsage(ItemUsageType::GachaBox);
    OptionalWidgets::Show(gachaRate, isBox);
    if (!gachaRate || !isBox) return;
    gachaRate->SetStateCustom(false);
    // The box id is copied when the request is sent, so the answer is checked against that box
    // even if the screen shows another item by then.
    const auto answered = [this, box = info->param1, overlay = UILoading::Open()](const ServerResponseObject&,
                                                                                  bool isMerged) {
        gachaRate->SetStateCustom(isMerged && ClientData::instance().item_gachaRateList.contains(box));
    };
    ServerAPI::GetGachaBoxList({this, answered}, {info->param1});
}

void SpeedAccess::CheckGachaBoxRate() {
    const auto* box = info ? ClientData::instance().item_gachaList.get(info->param1) : nullptr;
    if (!box) return;
    if (engine::Object* screen = LobbyMode::instance()->OpenUIByConfig("2_lobby_gachaRate_item"))
        lobbyHooks.gacha.ShowBoxRates(*screen, *box);
}

void SpeedAccess::ClickCB(const CommandData& command) {
    Close();
    LobbyMode::instance()->CloseAllUI();
    // Comes last, since closing the screens afterwards would also hit what the command opens.
    CommandManager::Execute(command);
}

void SpeedAccess::UseIt() {
    // Both are copied because Close runs closeCB, which may set up this screen for another item
    // and replace the members.
    const UseAction use = useCB;
    const Row<ItemInformation> item = info;
    Close();
    use(item);
}

void SpeedAccess::Close() {
    if (auto* viewFlow = object()->get<UIViewFlow>())
        viewFlow->Close();
    else
        object()->setActive(false);
    if (LobbyMode* lobby = LobbyMode::instance(); lobby && !lobby->IsCharaProfileUIActive()) {
        lobby->SwitchLobbyUI(true);
        CharacterCardCG::OpenActive();
    }
    // The member is emptied before the call, so a handler that sets closeCB again keeps its new
    // value.
    std::exchange(closeCB, nullptr)();  // the next opener may not set one
}
