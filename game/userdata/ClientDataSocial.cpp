// Other players, guilds, and the campaigns in which they compete.
#include "game/userdata/ClientData.h"

#include "game/userdata/LookUp.h"

namespace {

// Null entries and campaigns that have not begun are skipped. If several fit, the first in the
// order of the map is taken.
std::shared_ptr<CampaignInfo> campaignOfArea(const ClientData::SharedMap<CampaignInfo>& campaigns,
                                             int areaID) {
    for (const auto& [type, campaign] : campaigns)
        if (campaign && campaign->areaID == areaID && campaign->HasBegun()) return campaign;
    return nullptr;
}

}  // namespace

std::shared_ptr<PlayerData> ClientData::GetPlayerInfo(const std::string& uid) const {
    return LookUp::under(playerProfile, uid);
}

// Follows the order of the uids in the social list. A player whose profile is not in playerProfile
// is left out, so three uids with two known profiles give two players.
ClientData::Shared<PlayerData> ClientData::GetPlayerInfoByType(const std::string& type) const {
    Shared<PlayerData> players;
    if (const std::vector<std::string>* uids = socialList.get(type))
        for (const std::string& uid : *uids)
            if (std::shared_ptr<PlayerData> known = GetPlayerInfo(uid)) players.push_back(known);
    return players;
}

// Works the other way round from GetPlayerInfoByType: it searches every list for the player, who
// may be in several of them or in none.
std::vector<SocialListType> ClientData::GetPlayerStatus(const std::string& UID) const {
    std::vector<SocialListType> types;
    for (const auto& [type, uids] : socialList)
        if (isAmong(UID, uids)) types.push_back(ParseSocialType(type));
    return types;
}

std::shared_ptr<KnightInfo> ClientData::GetKnightInfo(const std::string& uid) const {
    return LookUp::under(knightProfile, uid);
}

// The listed entries serve only for their knightUID, and what is returned comes from
// knightProfile. A guild without an entry there is left out. The listed pointers are used
// unchecked, so none may be null.
ClientData::Shared<KnightInfo> ClientData::GetKnightInfoByType(const std::string& type) const {
    Shared<KnightInfo> guilds;
    if (const Shared<KnightInfo>* listed = knightFreeList.get(type))
        for (const std::shared_ptr<KnightInfo>& guild : *listed)
            if (std::shared_ptr<KnightInfo> newest = GetKnightInfo(guild->knightUID))
                guilds.push_back(newest);
    return guilds;
}

// Without a list, the ranking of the shared instance is used. The result points into whichever
// list was searched, so a list that is passed in must outlive it.
const Ranking* ClientData::GetRanking(const std::string& type, int id,
                                      const Map<std::vector<Ranking>>* list) {
    const std::vector<Ranking>* entries = (list ? *list : instance().ranking).get(type);
    return entries ? LookUp::first(*entries, &Ranking::id, id) : nullptr;
}

// One id can be shared by the entries of several guilds, so the knightUID has to match as well.
// Null stands both for an unknown type and for a guild without an entry.
const RankingKnight* ClientData::GetKnightRanking(const std::string& type, int id,
                                                  const std::string& knightUID) {
    const std::vector<RankingKnight>* entries = instance().rankingKnight.get(type);
    if (!entries) return nullptr;
    return LookUp::firstIf(
        *entries, [&](const RankingKnight& entry) { return entry.id == id && entry.knightUID == knightUID; });
}

std::shared_ptr<CampaignInfo> ClientData::GetPVPInfo(const std::string& type) const {
    return LookUp::under(pvpInfo, type);
}

std::shared_ptr<CampaignInfo> ClientData::GetWBInfo(const std::string& type) const {
    return LookUp::under(wbInfo, type);
}

// The type may exist in both maps, so the id decides between them. With id 4 under pvpInfo and 7
// under wbInfo, asking for 7 passes over the first and gives the second. If both have the id,
// pvpInfo wins.
std::shared_ptr<CampaignInfo> ClientData::GetCampaignInfo(const std::string& type, int id) const {
    for (const std::shared_ptr<CampaignInfo>& campaign : {GetPVPInfo(type), GetWBInfo(type)})
        if (campaign && campaign->id == id) return campaign;
    return nullptr;
}

// Searches pvpInfo only, while GetCampaignInfoByArea goes by campaignInfo; both apply the same
// test of area and beginning.
std::shared_ptr<CampaignInfo> ClientData::GetPVPInfoByArea(int areaID) const {
    return campaignOfArea(pvpInfo, areaID);
}

std::shared_ptr<CampaignInfo> ClientData::GetCampaignInfoByArea(int areaID) const {
    return campaignOfArea(campaignInfo, areaID);
}

// Null means that there is no list for the type, which differs from a list that is there but
// empty. The pointer leads into battleList and must not outlast a change to it.
const std::vector<BattleEnemyData>* ClientData::GetBattleList(const std::string& type) const {
    return battleList.get(type);
}

std::shared_ptr<ButtonControllerDataByServer> ClientData::GetButtonControllerData(
    const std::string& key) const {
    return LookUp::under(buttonList, key);
}
