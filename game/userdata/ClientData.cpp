/*
 * Creates, resets and serves the one state object, and handles what the device keeps for the
 * player. The chosen team and guild skill go through ClientConfig and are checked again when read,
 * since limits and skills can change. A new flag goes to the server and comes back with the merge
 * of its reply. Expeditions are merged here and stamped, and NeedUpdate compares such stamps with
 * a widget's last refresh.
 */
#include "game/userdata/ClientData.h"

#include "engine/base/Device.h"
#include "engine/base/LogSecrets.h"
#include "engine/scene/Clock.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/EventNote.h"
#include "game/foundation/LocalFileHandler.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/ProcessUpdateUserData.h"

namespace {

constexpr auto TEAM_INDEX_FILE = "teamTypeIndex";
constexpr int DEFAULT_CRAFTING_LOG_SIZE = 20;

std::unique_ptr<ClientData> _ins;

void logFailedFlag(bool isFailed, int errorCode, const std::string& errorRes,
                   const ServerAPI::UserDataReply&) {
    if (!isFailed) return;
    engine::logWarning("SetFlag response failed. errorCode=" + std::to_string(errorCode) +
                       ". errorRes=" + errorRes);
}

}  // namespace

ClientData::ClientData() {
    // The bus is cleared first, so that whatever the watch hooks up there isn't removed again.
    EventNote::ClearAllEvent();
    watchTotalCardBp();
}

ClientData& ClientData::instance() {
    // The constructor is private, so std::make_unique couldn't call it.
    if (!_ins) _ins.reset(new ClientData);
    return *_ins;
}

void ClientData::Reset() {
    // Comes before the state is replaced, so that replies to calls made for the old one don't end
    // up in the new one. It runs even if no state exists yet.
    ServerAPI::AbandonCalls();
    if (!_ins) return;
    // In place, so that code which is running with a reference to the state finds the new one.
    *_ins = ClientData();
}

void ClientData::UpdateLocalDataCache(std::string UID, std::string pID, std::string deviceID) {
    if (!myLocalDataCache) myLocalDataCache = std::make_shared<LocalDataCacheObject>();
    // Must precede the move below, after which UID no longer holds its value.
    engine::keepOutOfLog(UID);  // it is enough to open a session
    myLocalDataCache->seqID = std::move(UID);
    myLocalDataCache->publicID = std::move(pID);
    // A caller that has no device id passes an empty one and gets the device's own.
    myLocalDataCache->deviceID = deviceID.empty() ? engine::device().uniqueId() : std::move(deviceID);
    LocalFileHandler::instance().Save(engine::writeJson(*myLocalDataCache), LOCAL_CACHE_FILE_NAME_USER_DATA,
                                      true);
}

int ClientData::GetTeamStatus(const std::string& teamType) {
    const int chosen = ClientConfig::CustomGet(_teamStatus, TEAM_INDEX_FILE, teamType);
    // Valid choices run from 0 to the limit less one: with a limit of 3, a stored 3 gives 0. The
    // stored number itself isn't changed.
    return chosen < ConfigIntData::GetLimit("team_" + teamType + "_max_size") ? chosen : 0;
}

void ClientData::UpdateTeam(const std::string& teamType, int selectID) {
    ClientConfig::CustomSet(_teamStatus, TEAM_INDEX_FILE, teamType, selectID);
}

int ClientData::GetCurrentCombatGuildSkill() const {
    if (!myProfile || myProfile->guildSkills.empty()) return 0;
    int lastUsed = ClientConfig::Get<int>(ClientConfigKey::ForNumber::last_used_guild_skill);
    // The skill last used may belong to another state of the profile, so it counts only if it is
    // learned; otherwise the first learned one does.
    return myProfile->IsLearnedGuildSkill(lastUsed) ? lastUsed : myProfile->guildSkills.front();
}

void ClientData::SetCurrentCombatGuildSkill(int id) {
    // Stored even if the skill isn't learned, as the getter checks that again. Only
    // combatGuildSkills needs a learned one.
    ClientConfig::Set(ClientConfigKey::ForNumber::last_used_guild_skill, id);
    if (myProfile && myProfile->IsLearnedGuildSkill(id)) combatGuildSkills = id;
}

bool ClientData::HasFlag(const std::string& flag) const {
    return isAmong(flag, flags);
}

void ClientData::SetFlag(const std::string& flag) const {
    if (HasFlag(flag)) return;
    ServerAPI::SetFlag(flag, [](const ServerResponseObject& response) {
        ServerAPI::ProcessUpdateUserData(response, false, logFailedFlag);
    });
}

void ClientData::AddFarmingCraftingLog(FarmingCraftingLog logData) {
    // Logs that were not fetched yet count as an empty list. The new one goes to the front, so the
    // cut in UpdateFarmingCraftingLogs drops the oldest.
    std::vector<FarmingCraftingLog> logs = farmingCraftingLogs.value_or(std::vector<FarmingCraftingLog>());
    logs.insert(logs.begin(), std::move(logData));
    UpdateFarmingCraftingLogs(std::move(logs));
}

void ClientData::UpdateFarmingCraftingLogs(std::vector<FarmingCraftingLog> logList) {
    int most = ConfigIntData::GetConfig("2_lobby_farmingCrafting_log_amount");
    if (most < 1) most = DEFAULT_CRAFTING_LOG_SIZE;
    if (std::ssize(logList) > most) logList.resize(most);
    farmingCraftingLogs = std::move(logList);
    // Triggered after the list is stored, so that handlers read the new one.
    EventNote::TriggerEvent(EventNote::EventName::UpdateFarmingCraftingLogs);
}

// Merges by id: a known expedition is updated in place, a new one is appended, and one that `list`
// lacks stays.
void ClientData::UpdateExpeditionList(const std::vector<Expedition>& list, int64_t updateTicks) {
    for (const Expedition& expedition : list) {
        auto known = std::ranges::find(myExpedition, expedition.id, &Expedition::id);
        if (known == myExpedition.end())
            myExpedition.push_back(expedition);
        else
            known->Copy(expedition);
    }
    // An updateTicks of -1 stands for the present time. The stamp is set even if the list is
    // empty.
    SetUpdateTime("Expedition", updateTicks == -1 ? engine::time().now().ticks : updateTicks);
}

void ClientData::UpdateHint(const std::vector<HintType>& updateList) const {
    netHooks.lobby.UpdateHint(updateList);
}

bool ClientData::NeedUpdate(const std::string& key, int64_t last) const {
    const int64_t* stamp = updateTime.get(key);
    const bool isClockPutBack = last > engine::time().now().ticks;  // the next stamps may be earlier, too
    // A collection without a stamp needs a refresh. With a stamp of 150, a last refresh at 100
    // needs one and one at 150 doesn't. A last refresh at 200 needs one only if the clock now
    // shows less than 200.
    return !stamp || last < *stamp || isClockPutBack;
}

std::string ClientData::GetEventName() const {
    // An empty event name counts as none, and the profile's name takes over.
    if (myProfilePrivate && !myProfilePrivate->eventName.empty()) return myProfilePrivate->eventName;
    return myProfile ? myProfile->name : "";
}

std::string ClientData::GetNickName(const std::string& key) const {
    const std::string* nickName = myProfilePrivate ? myProfilePrivate->nickName.get(key) : nullptr;
    // A missing or empty nickname falls back to the event name, and through that to the profile's
    // name.
    return nickName && !nickName->empty() ? *nickName : GetEventName();
}

// A stored list counts even if it is empty; the story tags stand in only where none was stored.
std::vector<int> ClientData::GetMyWarningTagList() const {
    if (myProfilePrivate && myProfilePrivate->warningStoryTagList)
        return *myProfilePrivate->warningStoryTagList;
    return TagData::GetTagIDByUsage(TagData::Usage::Story);
}

std::vector<int> ClientData::GetMyProfileTagList() const {
    // Unlike the warning tags, these have no default: without a stored list the answer is empty.
    return myProfile && myProfile->profileTagList ? *myProfile->profileTagList : std::vector<int>();
}
