/*
 * Takes a client through its steps against a server and turns callbacks and routines into calls
 * that return when done. Requests go through ask() and send(), routines through run(), and all of
 * them wait in await(), which steps the stage. The hooks for forced re-logins and pop-ups leave
 * their text in `stop`, and await() throws it as a Failure. The steps hand results on through
 * ClientData and BattleDataCache, so their order matters.
 */
#include "tests/stage/Road.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <thread>

#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/LocalFileHandler.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ProxyHandler.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/net/apidata/CollectionName.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr int mainStory = 90000;

ClientData& data() {
    return ClientData::instance();
}

}  // namespace

// The hooks capture `this` and are global, so only one Road should be alive at a time.
// `hooksBefore` is initialised before this body runs and so holds the former hooks.
Road::Road(GameStage& stage) : stage(stage) {
    netHooks.scenes.ForceReLogin = [this](const std::string& reason) {
        forcedReLogins.push_back(reason);
        stop = "forced re-login (" + reason + ")";
    };
    netHooks.dialogs.OpenPopUp = [this](const auto&, const std::string& text, const auto&) { stop = text; };
}

Road::~Road() {
    // Without this the global hooks would go on pointing to a destroyed Road.
    netHooks = hooksBefore;
}

void Road::await(const std::string& what, const std::function<bool()>& isDone) {
    const bool isInTime = stage.waitUntil(
        [&] {
            // Sleeps for one frame before each look, so that frames pass no faster than on a real
            // clock.
            if (keepsRealTime)
                std::this_thread::sleep_for(std::chrono::duration<double>(GameStage::frameTime));
            return stop || isDone();
        },
        patience);
    // A stop wins over an answer that came in the same wait. Taking it out of `stop` lets the
    // failed step be tried again; a stop raised between two steps stays and fails the next wait.
    if (stop) throw Failure(what + ": " + *std::exchange(stop, {}));
    if (!isInTime) throw Failure(what + ": no answer");
}

void Road::run(const std::string& what, engine::Routine<> routine) {
    // This sees only that the routine is over, not what it achieved, so loadTables() checks for
    // its tables afterwards.
    const engine::RoutineHandle running = CoRoutineHub::GetInstance()->start(std::move(routine));
    await(what, [&] { return !running.isRunning(); });
}

// Callbacks share their flags, since they may come after the road has lost its patience.
ServerResponseObject Road::send(const std::string& command, const Sender& sender) {
    const auto outcome = std::make_shared<std::optional<ServerResponseObject>>();
    sender([outcome](const ServerResponseObject& response) { *outcome = response; });
    await(command, [&] { return outcome->has_value(); });
    return **outcome;
}

template <class Reply>
std::shared_ptr<Reply> Road::ask(const std::string& command, const Sender& sender) {
    const ServerResponseObject response = send(command, sender);
    // Failures are told apart here: no reply that can be read, or a readable one with a negative
    // errorCode. Zero and positive codes pass, so callers get a reply that isn't null, but must
    // still check its optional parts.
    const auto reply = ServerAPI::ReadReply<Reply>(response);
    if (!reply) throw Failure(command + ": " + (response.IsFailed ? response.Result : "no readable reply"));
    if (reply->errorCode < 0)
        throw Failure(fmt::format("{}: refused with {}, {}", command, reply->errorCode,
                                  LanguageLoader::ProcessString(reply->result)));
    return reply;
}

void Road::fetch(const std::vector<std::string>& collections) {
    const auto isMerged = std::make_shared<bool>();
    // The callback carries no result, so this tells that the merge has ended and not what came
    // with it; fetchUserData() looks for the profile itself.
    ServerAPI::GetUserData(collections, true, false, [isMerged] { *isMerged = true; });
    await("GetUserData", [&] { return *isMerged; });
}

void Road::start() {
    // The reset comes first, since the identity read from the device's file is put into the fresh
    // state below.
    ClientData::Reset();
    ServerAPI::UnlockAPI();
    ServerAPI::ClearStaticData();
    ServerUtil::transferAccountBySDK = false;

    LocalDataCacheObject identity;
    engine::readJson(
        LocalFileHandler::instance().Load(ClientData::LOCAL_CACHE_FILE_NAME_USER_DATA, true).value_or(""),
        identity);
    data().UpdateLocalDataCache(identity.seqID, identity.publicID, identity.deviceID);
}

void Road::findServer() {
    const auto hasEnded = std::make_shared<bool>();
    ProxyHandler::GetProxyInformation([hasEnded] { *hasEnded = true; });
    await("domain proxy", [&] { return *hasEnded; });
    const ProxyHandler::Information& found = ProxyHandler::GetInformation();
    // The callback reports only the end of the search, so whether a domain was found is asked
    // separately.
    if (!found.isInitialized()) throw Failure("domain proxy: no domain");
    tell(fmt::format("files at {}, configuration at {}", found.fileDomain, found.configPath));

    run("configuration", SystemConfig::LoadConfigFromURL());
    SystemConfig::Reset();
    tell("game server at " + ServerUtil::GetDefaultGateWay());

    // Also stored in ClientData, where loadTables() takes the address of the tables from; that
    // step can't go before this one.
    const auto info = data().clientInfo =
        ask<APIData::ClientInfo>("GetClientInfo", ServerAPI::DownloadClientInfo);
    tell(fmt::format("version {}, tables at {}, bundles at {}", info->game_server_version, info->fileurl(),
                     info->cdnurl()));
}

void Road::loadTables() {
    run("tables", LocalDatabase::_InitialDownload(data().clientInfo->fileurl() + "table/clientData.zip"));
    // The download may end without leaving tables, and Setup() must not go on without them.
    if (!LocalDatabase::HasLocalCache) throw Failure("tables: not the server's");
    run("tables", MasterDataManager::Setup());
    tell(fmt::format("{} kinds of item in the tables", ItemData::GetTable().size()));
}

void Road::logInAtPlatform() {
    for (const auto step : {PlatformSDKManager::Initialize, PlatformSDKManager::OpenLoginPage}) {
        // A new flag for each step keeps a late answer to the first from passing as one to the
        // second. An empty text means success.
        const auto error = std::make_shared<std::optional<std::string>>();
        step([error](const std::string& text) { *error = text; });
        await("platform", [&] { return error->has_value(); });
        if (!(*error)->empty()) throw Failure("platform: " + **error);
    }
}

void Road::logIn() {
    const auto login = ask<APIData::LoginResult>("Login", [](auto cb) { ServerAPI::Login("", cb); });
    if (!login->userDataCache) throw Failure("Login: no identity");
    const LocalDataCacheObject& identity = *login->userDataCache;
    // Replaces the identity that start() read from the device with the one the server gave.
    data().UpdateLocalDataCache(identity.seqID, identity.publicID, identity.deviceID);
    // May leave the profile null or without an avatar; createAvatar() handles both.
    data().myProfile = login->avatarData;
    tell(fmt::format("logged in as player {} at {}", identity.publicID,
                     engine::formatDate(ServerUtil::serverTime(), "yyyy-MM-dd HH:mm:ss")));
}

void Road::createAvatar() {
    // Makes the step harmless to repeat, as a second call finds the avatar and returns.
    if (data().myProfile && data().myProfile->HasAvatar()) return;
    const Params avatar{
        {"birthMonth", 1}, {"birthDay", 1}, {"gender", Gender::FEMALE}, {"hairID", 1}, {"faceID", 1}};
    const auto created = ask<APIData::LoginResult>(
        "CreateAvatar", [&](auto cb) { ServerAPI::CreateAvatar(avatar, "Walker", "Walker", cb); });
    data().myProfile = created->avatarData;
    data().myProfilePrivate = created->privateData;
    tell("avatar created");
}

void Road::fetchUserData() {
    using namespace APIData::CollectionName;
    std::vector<std::string> all = GetDailyUpdateCollection();
    all.insert(all.end(), {TEAM, EXPEDITION, BATTLE_PROGRESS, SHOP, KNIGHT_DATA, Farming});
    fetch(all);
    // Has to come before the wait below, which reads the profile on each look.
    if (!data().myProfile) throw Failure("GetUserData: no profile");
    // The merge reports a new battle power by itself; that reply must not cross those of the next steps.
    stage.waitUntil([] {
        // A local sum of zero or less means there is nothing to wait for. The result of the wait
        // is dropped, so powers that stay unequal delay this step but don't fail it.
        return data().localTotalCardBp <= 0 || data().myProfile->totalCardBp == data().localTotalCardBp;
    });
    const UserInfo& profile = *data().myProfile;
    tell(fmt::format("{}: level {}, {} action points, {} cards, {} kinds of item, {} teams", profile.name,
                     profile.GetLevel(), profile.GetActionPoint(), data().myCards.size(),
                     data().myItems.size(), data().myTeams.size()));
}

void Road::editTeam() {
    // A copy is changed and sent, so a refused update leaves the client's own team object as it
    // was.
    const auto team = std::make_shared<Team>(*data().GetTeam(BATTLE_TYPE::NORMAL, 0));
    if (team->member.size() < 2) throw Failure("UpdateTeam: the player has no team");
    std::swap(team->member[0], team->member[1]);
    const auto stored =
        ask<APIData::UpdateTeamResult>("UpdateTeam", [&](auto cb) { data().UpdateTeammate(team, cb); });
    if (!stored->team) throw Failure("UpdateTeam: no team");
    tell(fmt::format("team stored: {}", stored->team->member));
}

void Road::enterBattle() {
    const auto areas =
        ask<APIData::AreaListAndProgress>("GetAreaListAndProgress", ServerAPI::GetAreaListAndProgress);
    // A missing list counts as an empty one.
    const std::vector<int> open = areas->openArea.value_or(std::vector<int>());
    if (open.empty()) throw Failure("GetAreaListAndProgress: no open area");
    // The main story is preferred wherever it stands in the list: {3, 90000} gives 90000, {3, 5}
    // gives 3.
    const auto quest =
        BattleMapData::GetDataInfo_FirstQuest(std::ranges::count(open, mainStory) ? mainStory : open[0]);
    if (!quest) throw Failure("EnterBattle: the tables have no quest in that area");

    // The request below is handed nothing but its callback, so area and quest are put into the
    // cache before it goes out. The seed from the reply is stored there afterwards.
    BattleDataCache::Start({.areaID = quest->areaID, .questID = quest->questID});
    BattleDataCache::randomSeed =
        ask<APIData::EnterBattleResult>("EnterBattle", ServerAPI::EnterBattle)->randomSeed;
    tell(fmt::format("open areas {}; entered quest {} of area {} with the seed {}", open, quest->questID,
                     quest->areaID, BattleDataCache::randomSeed));
}

void Road::reportBattle(BATTLE_RESULT result) {
    // Set before the request for the same reason as the quest in enterBattle().
    BattleDataCache::result = result;
    const auto report = ask<APIData::ExitBattleResult>("ExitBattle", ServerAPI::ExitBattle);
    const std::vector<std::string> changed = report->updateList.value_or(std::vector<std::string>());
    // Brings the client's data up to date with what the server says the battle has changed.
    if (!changed.empty()) fetch(changed);
    tell(fmt::format("reported {}: {} rewards, changed {}", engine::enumName(result),
                     report->finalRewards ? report->finalRewards->GetRewardStuffs().size() : 0, changed));
}

// Each step builds on the earlier ones, and a Failure leaves the rest undone. The steps are
// public, so a caller can go on from the one that failed.
void Road::walkToLobby() {
    start();
    findServer();
    loadTables();
    logInAtPlatform();
    logIn();
    createAvatar();
    fetchUserData();
}
