// The player's data, and what a client may simply write into them.
#include "server/accounts/Profile.h"

#include <set>

#include "game/masterdata/config/ConfigIntData.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/rules/Flags.h"
#include "server/rules/Growth.h"
#include "server/rules/Levels.h"
#include "server/rules/OriginCards.h"
#include "server/rules/Owning.h"
#include "server/rules/Quests.h"

namespace server {

namespace {

constexpr size_t longestFlag = 200;
constexpr size_t mostPlacesInATeam = 15;

void getUserData(Call& call) {
    const auto names = call.get<std::vector<std::string>>("collectionList");
    for (const std::string& name : std::set(names.begin(), names.end())) sendCollection(call, name);
}

// The profile is sent with the points that have come back by now. Full ones leave the file as it is.
void renewActionPoints(Call& call) {
    Player& player = call.player();
    if (actionPoints(player) > player.userdata.GetPoint(UserInfo::AP_KEY)) addActionPoints(player, 0);
}

// The first profile is free.
void payForBirthday(Call& call, const UserInfo& wanted) {
    const UserInfo& present = call.player().userdata;
    const bool isSame = wanted.birthMonth == present.birthMonth && wanted.birthDay == present.birthDay;
    if (isSame || !call.player().userdataprivate.isChangedProfileFirst) return;
    pay(call, materialsOf(ConfigIntData::GetConfig("1_lobby_changeBirth_refineID"), 0));
}

void changeProfiles(Call& call) {
    if (const auto wanted = call.get<std::optional<UserInfo>>("userdata")) {
        payForBirthday(call, *wanted);
        changeProfile(call.player(), *wanted);
    }
    if (const auto wanted = call.get<std::optional<UserInfoPrivate>>("userdataprivate"))
        changePrivateProfile(call.player(), *wanted);
    call.sendOwn({"userdata", "userdataprivate"});
}

void changeProfileFirst(Call& call) {
    changeProfiles(call);
    call.player().userdataprivate.isChangedProfileFirst = true;
}

void setWantedFlag(Call& call) {
    const std::string flag = call.text("flag");
    requireValid(!flag.empty() && flag.size() <= longestFlag);
    setFlag(call, flag);
}

void setNotifyFinish(Call& call) {
    const auto finished = call.get<Notify>("notify");
    Player& player = call.player();
    if (finished.type != "hint")
        std::erase_if(player.notices, [&](const Notify& notice) { return notice.stamp == finished.stamp; });
    else if (player.hints.contains(finished.title))
        player.hints[finished.title] = 0;
}

void updateTotalCardBp(Call& call) {
    call.player().userdata.totalCardBp = std::max(0, call.integer("totalCardBp"));
    call.sendOwn({"userdata"});
}

void requirePlaces(const Player& player, const std::vector<std::string>& places, bool areMemoryCards) {
    require(places.size() <= mostPlacesInATeam, "server_badTeam");
    for (const std::string& assetID : places) {
        if (assetID.empty()) continue;
        const Card& card = ownCard(player, assetID);
        require((card.cardType != 0) == areMemoryCards && !isOriginCard(card) &&
                    std::ranges::count(places, assetID) == 1,
                "server_badTeam");
    }
}

void updateTeam(Call& call) {
    const auto wanted = call.get<Team>("team");
    Team& team = ownTeam(call.player(), wanted.GetTeamType(), wanted.id);
    requirePlaces(call.player(), wanted.member, false);
    requirePlaces(call.player(), wanted.memoryCard, true);
    team.member = wanted.member;
    team.memoryCard = wanted.memoryCard;
    team.member.resize(std::max(team.member.size(), team.memoryCard.size()));
    team.memoryCard.resize(team.member.size());
    call.send("team", team);
}

const ComputedCollection userData("UserData", renewActionPoints);
const Commands profileCommands{{"GetUserData", getUserData},
                               {"ChangeProfile", changeProfiles},
                               {"ChangeProfileFirst", changeProfileFirst},
                               {"SetFlag", setWantedFlag},
                               {"SetNotifyFinish", setNotifyFinish},
                               {"UpdateTotalCardBp", updateTotalCardBp},
                               {"UpdateTeam", updateTeam}};

}  // namespace

}  // namespace server
