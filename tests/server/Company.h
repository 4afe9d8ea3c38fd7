/*
 * Gives tests about several players a common world and short ways to talk to it. ask replaces
 * names, sends the command and checks that the client's own type can read the answer; entry,
 * players and names then unpack what came back. Ada is the inherited player, while bea and cy are
 * made before the constructor's body runs.
 */
#pragma once

#include "engine/base/Text.h"
#include "game/net/apidata/UserDataResponse.h"
#include "server/accounts/Residents.h"
#include "server/rules/OtherPlayers.h"
#include "tests/server/ServerTest.h"

namespace server {

// Ada, who sends unless another is named, with Bea and Cy. Names in angle brackets stand for their aliases.
class Company : public ServerTest {
  public:
    using Names = std::vector<std::string>;

    // The residents leave these three alone.
    Company() {
        // bea and cy are declared last but already hold their IDs here, because member
        // initialisers run before this body.
        arrange([&](Call& call) {
            for (const std::string& one : {uid, bea, cy})
                welcomeOf(call, *call.findPlayer(one)) = {true, true, true};
        });
    }

    Reply ask(const std::string& command, const std::string& params = "{}") {
        return ask(uid, command, params);
    }
    Reply ask(const std::string& sender, const std::string& command, std::string params) {
        arrange([&](Call& call) {
            // The replacement brings its own quotes, so a name in params is written without them.
            for (const Player* player : everybody(call))
                params = engine::replaceAll(params, "<" + player->userdata.name + ">",
                                            "'p" + player->userdata.publicID + "'");
        });
        const Reply reply = sendAs(sender, command, params);
        APIData::UserDataResponse asClientsReadIt;
        EXPECT_TRUE(fromJson(toJson(reply.members), asClientsReadIt)) << command;
        return reply;
    }

    template <class T>
    static T entry(const Reply& reply, const std::string& map, const std::string& key) {
        // A missing key makes at() throw, which fails the test.
        return reply.get<engine::Dictionary<std::string, T>>(map).at(key);
    }
    static std::vector<PlayerData> players(const Reply& reply, const std::string& list) {
        return entry<std::vector<PlayerData>>(reply, "socialList", list);
    }
    static Names names(const Reply& reply, const std::string& list) {
        Names found;
        for (const PlayerData& player : players(reply, list)) found.push_back(player.profile->name);
        return found;
    }

    const std::string bea = newPlayer("Bea"), cy = newPlayer("Cy");
};

}  // namespace server
