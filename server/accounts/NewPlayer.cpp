/*
 * Fills a freshly created account from a world file: units, teams, things, points, a greeting and
 * a gift. Units are granted first because the lobby, the profile's references and the teams refer
 * to them by the asset ids that the grant returns. The account is summed up at the end.
 */
#include "server/accounts/NewPlayer.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "server/game/WorldFiles.h"
#include "server/rules/AccountAttributes.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Gifts.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"
#include "server/rules/Points.h"
#include "server/rules/RulesView.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

struct NewPlayer {
    std::vector<int> units;  // beside the card that every profile shows at first
    std::vector<Stuff> things, welcomeGift;
    int placesInATeam = 0;

    FIELDS(NewPlayer, void, units, things, welcomeGift, placesInATeam)
};

// Returns the asset ids in the order of granting, with the card shown at first in front if the
// card table has it. Callers use the first one to represent the player.
std::vector<std::string> giveUnits(Call& call, const NewPlayer& start) {
    std::vector<Stuff> units;
    const int shownAtFirst = ConfigIntData::GetConfig("2_profile_personal_changeDisplay_default");
    if (CardData::GetDataInfo(shownAtFirst)) units.emplace_back(shownAtFirst, 1);
    for (const int id : start.units) units.emplace_back(id, 1);
    std::vector<std::string> assetIDs;
    for (const Stuff& card : grant(call, units)) assetIDs.push_back(card.assetID);
    return assetIDs;
}

void formTeams(Player& player, std::vector<std::string> units, int places) {
    const std::vector<std::string> nobody(places);
    // Pads with empty ids or cuts off the surplus: two units for four places become two ids and
    // two empty places.
    units.resize(places);
    // Creates every team of each type up to its configured maximum, but only team 0 gets the
    // units; the others start empty.
    for (const std::string& type : ProjectConfig::teamTypeList())
        for (int id = 0; id < ConfigIntData::GetConfig("team_" + type + "_max_size"); ++id)
            player.team.emplace_back(id, id == 0 ? units : nobody, nobody).SetTeamType(type);
}

void welcome(Call& call) {
    Notify& notice = call.player().notices.emplace_back();
    notice.type = "msg";
    notice.title = "#server_notice_welcome_title";
    notice.msg = "#server_notice_welcome";
    notice.stamp = unixMilliseconds(call.now);
}

}  // namespace

void equipNewPlayer(Call& call) {
    // Read once per process, so changes to the file take effect after a restart.
    static const auto start = readWorldFile<NewPlayer>("NewPlayer.json");
    Player& player = call.player();
    const RulesView view(player);

    const std::vector<std::string> units = giveUnits(call, start);
    player.userdata.lobbyDisplayList = units;
    // front() needs at least one unit, from the config or from the world file.
    player.userdata.reference["represents_profile"] = units.front();
    player.userdata.reference["represents_battle_normal"] = units.front();
    // Sets an empty list, which differs from the absent one that the optional holds before.
    player.userdata.profileTagList.emplace();
    formTeams(player, units, start.placesInATeam);
    grant(call, start.things);
    welcome(call);
    addActionPoints(player, mostActionPoints(player));
    refillDailyPoints(player);
    keepOnRoute(call);
    // Sent as a gift, apart from the things granted above.
    sendGift(call, player, "server_gift_welcome", start.welcomeGift);
    countForTasks(call, {.condition = "login"});
    sumUpAccount(player);
}

}  // namespace server
