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

// These only look, report, or belong to the title, where all is fetched anyway. So do those that begin with
// "Get", but for two.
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

// Whether the client holds now what the server has; none if the server sends the player to another scene.
std::optional<bool> Merge(const ServerResponseObject& response) {
    std::optional<bool> isMerged;
    netHooks.merge.UserData(response, false,
                            [&](bool isFailed, int, const std::string&) { isMerged = !isFailed; });
    return isMerged;
}

// "None" if nothing can be asked now, as when another dialog is open.
enum class Answer { None, TryAgain, Leave };

engine::Routine<Answer> AskToLeave() {
    const auto answer = std::make_shared<Answer>(Answer::TryAgain);
    auto question = std::make_shared<char>();
    const std::weak_ptr isOpen = question;
    netHooks.catchingUp.OfferTitle([answer, question = std::move(question)] { *answer = Answer::Leave; });
    if (isOpen.expired()) co_return Answer::None;
    co_await engine::until([isOpen] { return isOpen.expired(); });
    co_return *answer;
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
        const bool isOvertaken = state().changes != changesBefore;  // it would overwrite a newer reply
        if (isOvertaken && !response.IsStopped()) continue;

        const std::optional<bool> isMerged = response.IsStopped() ? std::nullopt : Merge(response);
        if (!isMerged) {
            co_await engine::until([&] { return !IsInLobby() || epoch.IsOver(); });
            continue;
        }
        if (*isMerged) break;
        if (++failures < triesBeforeQuestion) continue;
        const Answer answer = co_await AskToLeave();
        if (answer == Answer::Leave) {
            netHooks.scenes.SwitchToTitle();
            co_await engine::until([] { return !IsInLobby(); });
            co_return;
        }
        if (answer != Answer::TryAgain) continue;
        failures = 0;
        pause = {};
    }
    gate.reset();
    netHooks.catchingUp.RefreshQuotes();
}

}  // namespace

bool MayChangePlayer(std::string_view command) {
    if (command.starts_with("Get")) return command == "GetCasinoResult" || command == "GetFriendList";
    return std::ranges::count(harmless, command) == 0;
}

void CatchUp() {
    Gate& gate = state().catchingUp;
    if (!gate.IsTaken()) CoRoutineHub::GetInstance()->start(FetchAll(gate.Take()));
}

void CatchUpLater() {
    std::ranges::move(AllCollections(), std::back_inserter(UserDataAdditionUpdateList));
}

}  // namespace ServerAPI
