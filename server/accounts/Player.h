#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Text.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Expedition.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/Qualify.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/Stuff.h"
#include "game/masterdata/records/TaskProgress.h"
#include "game/masterdata/records/Team.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/net/apidata/Benefit.h"
#include "game/net/apidata/FarmingInfo.h"
#include "game/net/apidata/Gift.h"
#include "game/net/apidata/Notify.h"
#include "game/net/apidata/PlayLog.h"
#include "game/net/apidata/Preset.h"
#include "game/net/apidata/UserInfoPrivate.h"
#include "server/game/Json.h"

namespace server {

// What clients get of a player as it stands, each under its key in replies. A reply carries all that its
// command has changed.
struct Collections {
    UserInfo userdata;
    UserInfoPrivate userdataprivate;
    engine::Dictionary<std::string, int> hints;
    std::vector<Item> item;
    std::vector<Qualify> qualify;
    std::vector<std::shared_ptr<Card>> card;
    engine::Dictionary<std::string, std::shared_ptr<Asset>> asset;
    std::vector<Team> team;
    engine::Dictionary<std::string, Preset> preset;
    std::vector<std::string> flags;
    std::vector<PlayLog> playLogs;  // param1 is the EndTimeType after which the count starts again
    std::vector<Benefit> benefit;
    std::vector<Gift> giftList;
    std::vector<TaskProgress> taskList;
    std::vector<Expedition> myExpedition;
    std::vector<FarmingInfo> myFarming;
    QuestProgress myQuestProgress;

    FIELDS(Collections, void, userdata, userdataprivate, hints, item, qualify, card, asset, team, preset,
           flags, playLogs, benefit, giftList, taskList, myExpedition, myFarming, myQuestProgress)
};

// The battle that was entered last.
struct EnteredBattle {
    int areaID = 0, questID = 0;
    std::string type;
    int teamID = 0;
    std::vector<Stuff> loots;          // drawn at the entry, where the client is told of them
    std::optional<JsonObject> report;  // the answer to its report, once there was one
    int randomSeed = 0;
    std::string rivalUID;  // in an arena

    FIELDS(EnteredBattle, void, areaID, questID, type, teamID, loots, report, randomSeed, rivalUID)
};

// The file of an account. What is too much for here, a feature keeps in a document of its own: see
// Call::own.
struct Player : Collections {
    int lastSerial = 0;           // of the ids made for this player's things
    std::vector<Notify> notices;  // the first is repeated until the client confirms it
    std::optional<EnteredBattle> battle;

    const std::string& uid() const { return userdata.UID; }
    bool hasAvatar() const { return userdata.hairID > 0; }
    // Clients look for the owner's id in it, and sort by it as text to tell what came first. The letter puts
    // it behind ids without one, whose numbers aren't padded.
    std::string newID() { return engine::compose("{0}_n{1:00000000}", uid(), ++lastSerial); }

    static std::string documentOf(const std::string& uid) { return "players/" + uid; }

    FIELDS(Player, Collections, lastSerial, notices, battle)
};

}  // namespace server
