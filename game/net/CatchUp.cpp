// What becomes of a lost answer: the server has done the work, and the client shows old possessions until it
// has asked for them again.
#include <algorithm>

#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/Command.h"
#include "game/net/NetHooks.h"
#include "game/net/ResendPause.h"
#include "game/net/apidata/CollectionName.h"

namespace ServerAPI {
namespace {

constexpr int triesBeforeQuestion = 4;

// These only look, report, or belong to the title, where all is fetched anyway. "Get" is not listed each
// time.
constexpr std::string_view harmless[] = {
    "SearchFriend", "SearchKnight",      "QueryLog",         "FarmingCraftingLog",  "CashierPreCheck",
    "UpdateChat",   "UpdateTotalCardBp", "SetNotifyFinish",  "CheckCaptcha",        "CheckTransferStatus",
    "Login",        "CreateAvatar",      "SDKFailedWarning", "SetTransferPassword", "UseTransferID",
    "BindDeviceID"};

Texts AllCollections() {
    using namespace APIData::CollectionName;
    Texts names = GetDailyUpdateCollection();
    names.insert(names.end(), {TEAM, GIFT, TASK, EXPEDITION, BATTLE_PROGRESS, SHOP, Farming, KNIGHT_DATA});
    return names;
}

bool IsInLobby() {
    return netHooks.lobby.IsInLobby();
}

// True if the client holds now what the server has.
bool Merge(const ServerResponseObject& response) {
    bool isMerged = false;
    netHooks.merge.UserData(response, false,
                            [&](bool isFailed, int, const std::string&) { isMerged = !isFailed; });
    return isMerged;
}

// Ends with true if the player returns to the title, and goes on if another dialog takes this one's place.
engine::Routine<bool> AskToLeave() {
    const auto leaves = std::make_shared<bool>(false);
    auto question = std::make_shared<char>();
    const std::weak_ptr isOpen = question;
    netHooks.catchingUp.OfferTitle([leaves, question = std::move(question)] { *leaves = true; });
    co_await engine::until([isOpen] { return isOpen.expired(); });
    co_return *leaves;
}

// No touch reaches the screens until it has ended, so nobody pays for what is already there.
engine::Routine<> FetchAll(Gate::Hold gate) {
    const ServerUtil::Epoch epoch;
    ResendPause pause;
    std::shared_ptr<void> touches;
    for (int failures = 0;;) {
        if (!IsInLobby()) touches.reset();
        co_await engine::until([&] { return IsInLobby() || epoch.IsOver(); });
        if (!touches) touches = netHooks.catchingUp.HoldTouches();
        co_await engine::nextFrame();
        co_await pause.Next();
        if (epoch.IsOver()) co_return;

        const int changesBefore = state().changes;
        const ServerResponseObject response =
            co_await Call("GetUserData", {{"isClientCrossDay", false}, {"collectionList", AllCollections()}});
        if (epoch.IsOver()) co_return;
        if (response.IsStopped()) {
            co_await engine::until([&] { return !IsInLobby() || epoch.IsOver(); });
            continue;
        }
        if (state().changes != changesBefore) continue;  // a newer reply would be overwritten
        if (Merge(response)) break;
        if (++failures < triesBeforeQuestion) continue;
        if (co_await AskToLeave()) {
            netHooks.scenes.SwitchToTitle();
            co_await engine::until([] { return !IsInLobby(); });
            co_return;
        }
        pause = {};
    }
    gate.reset();
    netHooks.catchingUp.RefreshQuotes();
}

}  // namespace

bool MayChangePlayer(std::string_view command) {
    if (command.starts_with("Get")) return command == "GetCasinoResult";
    return std::ranges::count(harmless, command) == 0;
}

void CatchUp() {
    Gate& gate = state().catchingUp;
    if (!gate.IsTaken()) CoRoutineHub::GetInstance()->start(FetchAll(gate.Take()));
}

}  // namespace ServerAPI
