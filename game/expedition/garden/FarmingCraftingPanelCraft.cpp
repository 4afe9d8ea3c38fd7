/*
 * Carries one craft from the confirm button to the result screen, and fills the log list. A full
 * pot takes its amounts from the slots, is checked against the player's items and then goes as a
 * copy to a coroutine, which plays the effect, waits and sends the request. The reply adds an
 * entry to the log and opens the result screen. While isWaitingServer is set, from the confirm to
 * the end of the request, another press starts nothing.
 */
#include "game/expedition/garden/FarmingCraftingPanel.h"

#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/expedition/garden/UIFarmingCraftingLogObject.h"
#include "game/expedition/garden/UIFarmingCraftingRewardRes.h"
#include "game/lobby/LobbyMode.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

namespace {

// With the reply's own rewards: the client state keeps those of an older one where it has none.
struct CraftReply : APIData::FarmingCraftingResult {
    std::optional<std::vector<Stuff>> rewardList;
    std::string responsePrefab_uiBundle, responsePrefab_uiAsset;

    FIELDS(CraftReply, FarmingCraftingResult, rewardList, responsePrefab_uiBundle, responsePrefab_uiAsset)
};

void FarmingCraftingCB(const std::vector<Stuff>& sent, const CraftReply& reply) {
    // A reply without a list counts as no rewards, so both the log entry and the screen get an
    // empty list.
    const std::vector<Stuff> rewards = reply.rewardList.value_or(std::vector<Stuff>());
    // Logged before the screen is opened, so the attempt is kept even when there is no lobby or no
    // result screen to show it.
    ClientData::instance().AddFarmingCraftingLog({sent, rewards, reply.resultType});
    LobbyMode* lobby = LobbyMode::instance();
    const engine::Object* screen =
        lobby ? lobby->OpenUI(reply.responsePrefab_uiBundle, reply.responsePrefab_uiAsset, true) : nullptr;
    if (auto* result = screen ? screen->get<UIFarmingCraftingRewardRes>() : nullptr)
        result->Setup(reply.resultType, "2_lobby_farmingCrafting_result_title", rewards);
}

}  // namespace

void FarmingCraftingPanel::ClickCraftingConfirm() {
    keepScrollPosAfterCrafting = true;
    Crafting();
}

void FarmingCraftingPanel::Crafting() {
    if (!pot.IsFull()) return;
    // The amounts are chosen in the slots, while the pot still has its own from the filling. A
    // slot set to 3 turns {id, 1} into {id, 3}, so the ownership check below asks for 3. A
    // resource without a slot keeps its amount.
    for (Stuff& resource : pot.resources)
        if (const FarmingCraftingQualitySelection* slot = SlotOf(resource.id))
            resource.amount = slot->Value();
    // The exchange sets the flag and returns its old value. It runs only if everything is owned,
    // so a pot that falls short leaves the flag clear for the next try.
    if (pot.IsOwned() && !std::exchange(isWaitingServer, true)) start(craft(pot.resources));
}

// Nothing may be taken out and nobody leaves. The loading overlay would hide the sparks.
Hold FarmingCraftingPanel::ShutPot() {
    OptionalWidgets::Show(lid, true);
    // The back lock is captured only to live as long as the hold. When the hold ends, the lid is
    // hidden and the lock goes with it.
    return MakeHold([lid = lid, backKey = uiHooks.LockBack()] { OptionalWidgets::Show(lid, false); });
}

// On a copy: the merge of the reply changes the pot before the log is written. Once it is sent, the request
// holds the overlay.
engine::Routine<> FarmingCraftingPanel::craft(std::vector<Stuff> stuffs) {
    const Hold shutPot = ShutPot();
    if (SpiritGatherEffect) SpiritGatherEffect->Play();
    co_await engine::seconds(EFFECT_SECONDS);
    // The reply handler keeps its own copy of the list, because this coroutine ends once the
    // request is handed over and its parameter goes with it.
    ServerAPI::FarmingCrafting(stuffs, Request(this, ExpeditionWidgets::GrowthFailure(nullptr))
                                           .Finally([this] { isWaitingServer = false; })
                                           .MergeAndRead<CraftReply>([stuffs](const CraftReply& reply) {
                                               FarmingCraftingCB(stuffs, reply);
                                           }));
}

// -- The log --

void FarmingCraftingPanel::QueryLog() {
    using Log = APIData::LogResult<FarmingCraftingLog>;
    ServerAPI::FarmingCraftingLog(Request(this, {}).MergeAndRead<Log>([](const Log& reply) {
        ClientData::instance().UpdateFarmingCraftingLogs(
            reply.list.value_or(std::vector<FarmingCraftingLog>()));
    }));
}

engine::Routine<> FarmingCraftingPanel::ShowLogList() {
    const auto& log = ClientData::instance().farmingCraftingLogs;
    // This asks whether a log has been stored, not whether it has entries: an empty log still goes
    // to the list.
    if (!logScrollView || !log) co_return;
    const Hold overlay = UILoading::Open();
    const auto setup = [](int index, const FarmingCraftingLog& attempt, BaseScrollViewObject* row,
                          bool& res) {
        auto* entry = row->object()->get<UIFarmingCraftingLogObject>();
        res = entry != nullptr;
        if (entry) entry->Setup(attempt);
        // The index serves as the row's name, and the numeric sort below then keeps the log's own
        // order. Sorted as text, "10" would come before "2".
        row->SetupUID(std::to_string(index));
    };
    logScrollView->SetSort(::BaseScrollView::SortByNumericNameAscending);
    co_await logScrollView->ShowList(*log, setup, {}, ScrollTarget::Start);
}
