/*
 * Tests the server commands that hand an account from one device to another by means of a transfer
 * ID and a password. The fixture asks for an ID while it is built, and its helpers read `id` when
 * they are called, so a test changes the transfer it speaks of by assigning that field.
 * `accountOf` then logs a device in to see which account the server gives it.
 */
#include "engine/base/Files.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "tests/server/ServerTest.h"

namespace server {
namespace {

class TransferTest : public ServerTest {
  public:
    Reply setPassword(const std::string& password) {
        return send("SetTransferPassword",
                    fmt::format("{{'transferID':'{}','password':'{}'}}", id, password));
    }
    Reply from(const std::string& device, const std::string& command, const std::string& password) {
        return sendAs(
            "", command,
            fmt::format("{{'transferID':'{}','deviceID':'{}','password':'{}'}}", id, device, password));
    }
    // The login names `uid` as the cached account, so another seqID in the answer means that the
    // device was given a different one. `more` is pasted in behind the closed userCache object and
    // therefore has to start with a comma.
    std::string accountOf(const std::string& device, const std::string& more = "") {
        return sendAs("", "Login",
                      fmt::format("{{'userCache':{{'seqID':'{}','deviceID':'{}'}}{}}}", uid, device, more))
            .get<LocalDataCacheObject>("userDataCache")
            .seqID;
    }

    std::string newID() { return send("GetTransferID").get<std::string>("transferID"); }

    // The initialiser sends a command, which works because the base fixture is complete before
    // this member is built.
    std::string id = newID();
};

TEST_F(TransferTest, TheAccountMovesOnceAndTheOldDeviceStartsAnew) {
    EXPECT_EQ(setPassword("lantern7").get<std::string>("seqID"), uid);
    EXPECT_EQ(from("new", "CheckTransferStatus", "lantern7").result(), "");
    EXPECT_EQ(from("new", "UseTransferID", "lantern7").get<std::string>("seqID"), uid);
    EXPECT_EQ(from("new", "UseTransferID", "lantern7").get<std::string>("seqID"), uid);  // a resend
    // The use is tied to the device that made it: "new" may repeat it and gets the same answer,
    // while another device is refused even with the right password.
    EXPECT_EQ(from("third", "UseTransferID", "lantern7").result(), "#server_transferUsed");
    EXPECT_EQ(accountOf("new"), uid);
    EXPECT_NE(accountOf("Ada"), uid);

    // Neither the ID nor the password may stand in the stored file as plain text.
    const std::string file = *engine::readText(folder.path / "transfers.json");
    for (const std::string& secret : {id, std::string("lantern7")})
        EXPECT_THAT(file, testing::Not(testing::HasSubstr(secret)));
}

TEST_F(TransferTest, TheAccountCanComeStraightBack) {
    // The first round moves the account from "Ada" to "new", the second moves it back, and both
    // need a fresh ID.
    for (const std::string device : {"new", "Ada"}) {
        id = newID();
        setPassword("lantern7");
        EXPECT_EQ(from(device, "UseTransferID", "lantern7").result(), "");
        EXPECT_EQ(from(device, "CheckTransferStatus", "lantern7").result(), "");  // the answer was lost
        EXPECT_EQ(from(device, "UseTransferID", "lantern7").result(), "");
    }
    // The account is back with "Ada" now. A fresh ID makes this a new transfer and not a resend of
    // the last one, so the server has to notice that giver and taker are the same device.
    id = newID();
    setPassword("lantern7");
    EXPECT_EQ(from("Ada", "UseTransferID", "lantern7").result(), "#server_transferToItself");
}

TEST_F(TransferTest, AGuestWhoHasBoundTheAccountStartsAnewAfterItHasMoved) {
    const std::string platform = ",'tavrinParam':{'user_id':'ada'}";
    EXPECT_EQ(accountOf("Ada", platform), uid);
    setPassword("lantern7");
    from("new", "UseTransferID", "lantern7");
    EXPECT_NE(accountOf("ada", platform), uid);  // binding gives the device the platform's id
}

TEST_F(TransferTest, OnlyTheLastIDWithItsPasswordOpensTheAccount) {
    EXPECT_EQ(from("new", "UseTransferID", "").result(), "#server_transferUnknown");  // none is set yet
    EXPECT_EQ(setPassword("short").result(), "#server_passwordRefused");
    setPassword("lantern7");
    EXPECT_EQ(from("new", "CheckTransferStatus", "lantern8").result(), "#server_transferUnknown");
    EXPECT_EQ(from("new", "UseTransferID", "lantern8").result(), "#server_transferUnknown");

    // `next` must be drawn first, for the exchange then puts it into `id` and leaves the old ID,
    // whose password is "lantern7", in `noted`.
    const std::string next = newID(), noted = std::exchange(id, next);
    EXPECT_EQ(from("new", "UseTransferID", "").result(), "#server_transferUnknown");
    id = noted;
    // A newer ID without a password does not yet replace the old one. Setting its password below
    // does.
    EXPECT_EQ(from("new", "CheckTransferStatus", "lantern7").result(), "");
    id = next;
    setPassword("lantern9");
    id = noted;
    EXPECT_EQ(from("new", "UseTransferID", "lantern7").result(), "#server_transferUnknown");
    // The refused tries have left the account where it was.
    EXPECT_EQ(accountOf("Ada"), uid);
}

}  // namespace
}  // namespace server
