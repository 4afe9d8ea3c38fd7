// What a client asks on its way from the title to its player.
#include <fmt/format.h>

#include "server/accounts/Accounts.h"
#include "server/accounts/NewPlayer.h"
#include "server/accounts/Profile.h"
#include "server/game/Answers.h"
#include "server/game/Commands.h"
#include "server/game/WorldFiles.h"
#include "server/rules/History.h"
#include "server/rules/Quests.h"

namespace server {

namespace {

void getClientInfo(Call& call) {
    const Deployment& server = call.deployment;
    const std::string site = fmt::format("http://[cdn]:{}/", server.port);
    call.send("CDNDomain", server.address);
    call.send("fileurl", site);
    call.send("cdnurl", site + "bundles/");
    call.send("game_server_version", server.clientVersion);
    call.send("storeURL_ZavoZividu",
              fmt::format("http://{}:{}/pages/store.html", server.address, server.port));
}

void getClientDataMD5(Call& call) {
    call.plainReply = call.deployment.archiveDigest;
}

// Every reply carries the time.
void getServerTime(Call&) {}

void getAnnouncements(Call& call) {
    static const auto announcements = readWorldFile<engine::JsonValue>("Announcements.json");
    call.send("webcontent", engine::writeJson(announcements));
}

void sendLogin(Call& call, const std::string& deviceID) {
    const Player& player = call.player();
    call.send("userDataCache", LocalDataCacheObject{player.uid(), deviceID, player.userdata.publicID});
    call.send("avatarData", player.userdata);
    call.send("privateData", player.userdataprivate);
    call.send("isTakeOver", false);
}

void login(Call& call) {
    const auto identity = call.get<LocalDataCacheObject>("userCache");
    Player& player = openAccount(call, identity);
    passEarlierScenes(player);
    call.senderUID = player.uid();
    forgetAnswers(call, call.senderUID);
    sendLogin(call, identity.deviceID);
}

// Sent again, it finds the avatar there and answers with it.
void createAvatar(Call& call) {
    Player& player = call.player();
    if (!player.hasAvatar()) {
        setName(player, call.text("name"));
        setStoryName(player, call.text("eventName"));
        setLooksAndBirthday(player, call.get<UserInfo>("avatar"));
        player.userdata.createdAt = call.now;  // the day that is offered as the birthday
        equipNewPlayer(call);
        if (call.deployment.headStart) giveHeadStart(call, *call.deployment.headStart);
        recordGemChanges(call, "CreateAvatar", {});
    }
    sendLogin(call, "");
}

const Commands loginCommands{{"GetClientInfo", getClientInfo, Sender::Anyone},
                             {"GetClientDataMD5", getClientDataMD5, Sender::Anyone},
                             {"GetServerTime", getServerTime, Sender::Anyone},
                             {"GetAnnouncement", getAnnouncements, Sender::Anyone},
                             {"GetWebviewContent", getAnnouncements, Sender::Anyone},
                             {"Login", login, Sender::Anyone},
                             {"CreateAvatar", createAvatar, Sender::Anyone}};

}  // namespace

}  // namespace server
