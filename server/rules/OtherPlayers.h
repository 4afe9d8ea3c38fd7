// Players as others see them. Whoever knows a user id can get a session for it, so a client learns only its
// own: everybody else goes by an alias, in the ids of cards and in keys too.
#pragma once

#include <string>
#include <vector>

#include "game/masterdata/records/PlayerData.h"
#include "server/game/Call.h"

namespace server {

using UIDs = std::vector<std::string>;
using Messages = engine::Dictionary<std::string, std::string>;  // of applicants, by their user id

UIDs keysOf(const Messages& messages);

// All who have an avatar, the oldest account first.
std::vector<const Player*> everybody(Call& call);

// Whom a client means by an alias. Refuses an unknown one, and the sender.
Player& otherPlayer(Call& call, const std::string& alias);

// Does something for each player whom a parameter lists. The list may be out of date: those whom `serve`
// refuses are passed over, so it must refuse before it changes anything. Gives the others; refuses if there
// are none.
std::vector<Player*> serveEach(Call& call, const std::string& parameter,
                               const std::function<void(Player&)>& serve);

// For all that names other players: puts their aliases in place of their user ids.
void sendPublicText(Call& call, const std::string& key, const std::string& json);
template <class T>
void sendPublic(Call& call, const std::string& key, const T& value) {
    sendPublicText(call, key, engine::writeJson(value));
}

// A client keeps one record of a player, whichever list brought it: so each holds all that is on show.
void sendPlayerLists(Call& call, const engine::Dictionary<std::string, UIDs>& lists);  // "socialList"
void sendProfiles(Call& call, const UIDs& uids);                                       // "chatProfile"

// Refuses a text for others to read that is longer than the configuration allows, or has several lines.
const std::string& fitting(const std::string& text, const std::string& sizeKey);

}  // namespace server
