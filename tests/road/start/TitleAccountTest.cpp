// What the title's menu does with the account and the downloads.
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/title/TitleMode.h"
#include "tests/road/start/ScenesTest.h"

namespace {

using testing::HasSubstr;

// Plays two devices in turn against one server: prepareTransfer leaves an account with an ID and a
// password behind, and openTitle then starts the client that is to take it over.
class TitleAccount : public ScenesTest {
  public:
    static constexpr auto password = "secret12";

    // Sends a command and keeps the game running until its reply has been read. The slot is shared
    // with the callback and starts out null, so a reply that cannot be read ends in a failed wait
    // rather than in a null dereference.
    template <class Reply>
    Reply ask(const std::function<void(ServerAPI::callback_sro)>& send) {
        const auto reply = std::make_shared<std::shared_ptr<Reply>>();
        send([reply](const ServerResponseObject& response) {
            *reply = ServerAPI::ReadReply<Reply>(response);
        });
        game->await("a reply", [&] { return *reply != nullptr; });
        return **reply;
    }

    // Of a player on another device.
    void prepareTransfer() {
        // A game of its own stands for the other device. The owner's ID is noted here, to be
        // compared after the move.
        game.emplace();
        game->startAtTitle();
        game->walkToLobby();
        owner = identity().seqID;
        transferID = ask<APIData::GetTraansferResult>(ServerAPI::GetTransferID).transferID;
        ask<APIData::Response>([&](auto cb) { ServerAPI::SetTransferPassword(transferID, password, cb); });
    }

    // Fills in the dialog from the title, so the title must be open. It does not wait for the
    // outcome; the caller reads that with answer.
    void transfer(const std::string& id, const std::string& word) {
        TitleMode::instance->TransferAccount();
        game->tap("Field1");
        game->type(id);
        game->tap("Field2");
        game->type(word);
        game->tap("DoubleInputBox/Window/Foot/Yes");
    }

    void logOut() {
        game->tap("MenuButton");
        game->tap("Logout");
    }

    // Both are set by prepareTransfer and stay empty in tests that do not call it.
    std::string owner, transferID;
};

TEST_F(TitleAccount, MovesToThisDeviceOnceServerAndPlatformAgree) {
    prepareTransfer();
    openTitle();
    game->reachStartButton();
    transfer("", password);
    EXPECT_EQ(game->answer("No"), caption("0_title_useTransferID_hint_value_empty"));
    game->awaitButton("Start");

    transfer(transferID, "mistaken");
    EXPECT_THAT(game->answer(), HasSubstr(caption("0_title_useTransferID_resultFailed")));
    game->awaitButton("Start");

    // The platform refuses first. The server's count must stay at zero, since the account may move
    // there only after the platform has agreed.
    platform().failNext("openTakeoverPage", 9000, "No page");
    transfer(transferID, password);
    game->answer();
    game->awaitButton("Start");
    EXPECT_EQ(server.count("UseTransferID"), 0);

    // The server moves the account, but the client sees a broken connection.
    server.play({.at = "UseTransferID", .kind = Kind::Close, .afterWork = true});
    transfer(transferID, password);
    EXPECT_THAT(game->answer(), HasSubstr(caption("error_connect")));
    game->awaitButton("Start");
    // The same ID and password again, after the server has already carried out the move. The
    // repeat must end in success, or the player would be shut out by a lost answer.
    transfer(transferID, password);
    EXPECT_EQ(game->answer(), caption("0_title_useTransferID_resultSuccess"));
    game->walkToLobby();
    EXPECT_EQ(ClientData::instance().myProfile->UID, owner);

    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
    game->reachStartButton();
    // A logout that the platform turns down must leave the stored identity alone.
    platform().failNext("logout", 9000, "Not now");
    logOut();
    game->await("the toast", [&] { return game->find("MsgNoReply"); });
    game->awaitButton("Start");
    EXPECT_EQ(identity().seqID, owner);
    logOut();
    game->await("the logout", [&] { return identity().seqID.empty(); });
    // The identity on the device is gone by now, so the owner can only come back through the
    // platform account, which the transfer has tied to this player.
    game->walkToLobby();
    EXPECT_EQ(identity().seqID, owner);
    EXPECT_FALSE(PlatformSDKManager::IsGuest());
}

TEST_F(TitleAccount, WhereNoPasswordIsNeededOneFieldAsksForTheID) {
    openTitle();
    game->reachStartButton();
    // This table sets the size of the ID to 4 and nothing about a password, so the dialog with one
    // field appears.
    ConfigIntData::SetDataInfo(R"([{"key": "0_title_transferIDSize", "content": 4}])");
    TitleMode::instance->TransferAccount();
    game->tap("InputBox/Window/Foot/Yes");
    EXPECT_EQ(game->answer("Yes"), caption("0_title_useTransferID_hint_value_empty"));
    // An empty ID is caught in the client and never reaches the server.
    EXPECT_EQ(server.count("CheckTransferStatus"), 0);

    game->tap("InputBox/Window/Head/Field");
    // The dash and the space are dropped, which leaves "ab12", exactly the four characters
    // allowed.
    game->type("a-b 12");
    EXPECT_TRUE(game->shows("ab12"));
    game->tap("InputBox/Window/Foot/Yes");
    EXPECT_THAT(game->answer(), HasSubstr(caption("0_title_useTransferID_resultFailed")));
    EXPECT_EQ(server.count("CheckTransferStatus"), 1);
    game->awaitButton("Start");
}

TEST_F(TitleAccount, ClearedDownloadsAreAskedForAgainInFull) {
    openTitle();
    game->reachStartButton();
    game->logIn();
    // The text of the download question on a device that has nothing yet, kept for comparison.
    const std::string question = game->answer();
    game->reachLobby();

    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
    game->reachStartButton();
    TitleMode::instance->ClearCache();
    game->answer("Yes");
    EXPECT_EQ(game->answer(), caption("ClearCache_Success"));
    // Forgets the requests of the first download, so that the count at the end covers only the
    // second.
    server.clear();
    game->reachStartButton();
    game->logIn();
    // The same wording again means that the full amount is on offer, not just a remainder.
    EXPECT_EQ(game->answer(), question);
    game->reachLobby();
    EXPECT_EQ(server.count("android/icons"), 1);
}

}  // namespace
