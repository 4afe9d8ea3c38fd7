// The player's cards and how they are arranged in teams and presets.
#include "game/userdata/ClientData.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/LookUp.h"
#include "game/userdata/VIP.h"

namespace {

// Only a negative value gives way to the fallback; a configured 0 stands.
int configuredOr(const char* key, int otherwise) {
    int configured = ConfigIntData::GetConfig(key);
    return configured < 0 ? otherwise : configured;
}

// The type is held by reference, so the string must outlive the predicate. Callers use it up
// within one expression, which keeps even a temporary string alive long enough.
auto isTeam(const std::string& type, int id) {
    return [&type, id](const std::shared_ptr<Team>& team) {
        return team->GetTeamType() == type && team->id == id;
    };
}

}  // namespace

// A refList is searched in place of myCards. The result is null both when there is no main card
// row and when the list lacks that card.
std::shared_ptr<Card> ClientData::GetMainCard(const Shared<Card>* refList) const {
    Row<CardInformation> main = CardData::GetDataInfoMain();
    return main ? LookUp::first(refList ? *refList : myCards, &Card::id, main->id) : nullptr;
}

int ClientData::cardPerRareProvideGuildPoint() {
    return configuredOr("2_rareUp_addGuildPoint_perRare", 10);
}

// Counts how far each card has risen above the rarity in its row. A card at 5 whose row says 3
// adds 2, worth 20 points at the fallback rate of 10. A card below its row adds 0 and takes
// nothing from the others.
int ClientData::GetCardProvideGuildPoint() const {
    int raresGained = 0;
    for (const std::shared_ptr<Card>& card : myCards)
        if (Row<CardInformation> info = CardData::GetDataInfo(card->id))
            raresGained += std::max(0, card->rare - info->rare);
    return raresGained * cardPerRareProvideGuildPoint();
}

int ClientData::GetVIPProvideGuildPoint() const {
    if (!myProfile) return 0;
    return std::max(0, VIP::GetVIPParam(*myProfile, VIPCurveData::TYPE::GuildPointExtraAdd).param1);
}

int ClientData::cardRareUpCondition_kizunaLv() {
    return configuredOr("2_rareUp_condition_kizunaLv", 50);
}

int ClientData::cardRareUpCondition_progress() {
    return configuredOr("2_rareUp_condition_questIDsuffix", 50);
}

// Both conditions must hold: the kizuna level first, then the quest.
bool ClientData::CanRareUpCard(const Card& card) const {
    if (card.GetKizunaLevel() < cardRareUpCondition_kizunaLv()) return false;
    // A character's own quests form the area that has the card's id.
    auto questID = static_cast<int>(int64_t(card.id) * 1000 + cardRareUpCondition_progress());
    auto quest = BattleMapData::GetDataInfo(card.id, questID);
    // A card without such a quest needs only the kizuna level.
    return !quest || quest->IsPassedThisQuest(&myQuestProgress);
}

// The result is never null, but a team made up for a miss is not put into myTeams. Changes to it
// are kept only once it is handed to UpdateTeammate.
std::shared_ptr<Team> ClientData::GetTeam(const std::string& teamType, int id) const {
    std::shared_ptr<Team> team = LookUp::firstIf(myTeams, isTeam(teamType, id));
    return team ? team : std::make_shared<Team>(id, std::vector<std::string>());
}

// Takes the first team of the type whatever its id and, unlike GetTeam, gives null when there is
// none.
std::shared_ptr<Team> ClientData::GetInit3v3Team(const std::string& teamType) const {
    return LookUp::first(myTeams, &Team::GetTeamType, teamType);
}

// Puts back the given lists on this client only; nothing is sent to the server. An empty member
// list stands for a team that did not exist before, so the entry is removed.
void ClientData::RevertTeammate(const std::string& type, int id, std::vector<std::string> member,
                                std::vector<std::string> memoryCard) {
    const auto team = std::ranges::find_if(myTeams, isTeam(type, id));
    if (team == myTeams.end()) return;
    if (member.empty()) {
        myTeams.erase(team);
        return;
    }
    (*team)->member = std::move(member);
    (*team)->memoryCard = std::move(memoryCard);
}

// The team is stored before the request goes out, so the rest of the client sees it without
// waiting for the answer. An entry with the same type and id has its pointer replaced, so whoever
// holds the former object keeps the former team.
void ClientData::UpdateTeammate(std::shared_ptr<Team> team, ServerAPI::callback_sro cb) {
    if (!team) return;
    auto stored = std::ranges::find_if(myTeams, isTeam(team->GetTeamType(), team->id));
    if (stored == myTeams.end()) {
        myTeams.push_back(team);
    } else {
        *stored = team;
        engine::logInfo(
            engine::compose("[UpdateTeam] {0} {1}", team->GetTeamType(), engine::writeJson(team->member)));
    }
    ServerAPI::UpdateTeam(*team, std::move(cb));
}

// As with GetTeam, a miss gives a new object that is not stored.
std::shared_ptr<Preset> ClientData::GetPreset(int id) const {
    std::shared_ptr<Preset> stored = LookUp::under(preset, Preset::GetKey(id));
    return stored ? stored : std::make_shared<Preset>(id);
}
