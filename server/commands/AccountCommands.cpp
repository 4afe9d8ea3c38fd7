// Moving an account to another device, and reports of trouble with the platform.
#include <fmt/format.h>
#include <openssl/evp.h>

#include "engine/base/Cipher.h"
#include "engine/base/Log.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "server/accounts/Accounts.h"
#include "server/game/Commands.h"

namespace server {

namespace {

constexpr int digestRounds = 20'000;

// An account has at most one: the last that got its password.
struct Transfer {
    std::string idDigest;
    std::string salt, passwordDigest;  // empty where none is needed
    std::string takerKey;              // once it is used; its taker may still ask for the answer again
    std::string nextDigest;            // of the id that waits for its password

    FIELDS(Transfer, void, idDigest, salt, passwordDigest, takerKey, nextDigest)
};
using Transfers = engine::Dictionary<std::string, Transfer>;  // by the account's uid

Transfers& transfers(Call& call) {
    return call.store.open<Transfers>("transfers");
}

std::string digestOfPassword(const std::string& password, const std::string& salt) {
    std::string digest(32, '\0');
    if (!PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                           reinterpret_cast<const uint8_t*>(salt.data()), static_cast<int>(salt.size()),
                           digestRounds, EVP_sha256(), static_cast<int>(digest.size()),
                           reinterpret_cast<uint8_t*>(digest.data())))
        throw std::runtime_error("no digest of a password");
    return engine::toHex(digest);
}

bool needsPassword() {
    return ConfigIntData::GetConfig("0_title_transferPasswordNeeded") == 1;
}

bool fitsPassword(const Transfer& transfer, const std::string& password) {
    if (transfer.passwordDigest.empty()) return !needsPassword();
    return digestOfPassword(password, transfer.salt) == transfer.passwordDigest;
}

// The refusal doesn't tell whether the id or the password was wrong.
Player& ownerOfTransfer(Call& call) {
    const std::string idDigest = engine::sha256Hex(call.text("transferID"));
    for (const auto& [uid, transfer] : transfers(call))
        if (transfer.idDigest == idDigest && fitsPassword(transfer, call.text("password")))
            return *call.findPlayer(uid);
    throw Refusal{"server_transferUnknown"};
}

void sendIdentity(Call& call, const Player& player) {
    call.send("seqID", player.uid());
    call.send("publicID", player.userdata.publicID);
}

void getTransferID(Call& call) {
    const std::string id = secretDigits(ConfigIntData::GetValidConfig("0_title_transferIDSize", 12));
    Transfer& transfer = transfers(call)[call.player().uid()];
    transfer.nextDigest = engine::sha256Hex(id);
    if (!needsPassword()) transfer = {transfer.nextDigest, "", "", "", ""};
    call.send("transferID", id);
}

void setTransferPassword(Call& call) {
    Transfer& transfer = transfers(call)[call.player().uid()];
    require(transfer.nextDigest == engine::sha256Hex(call.text("transferID")), "server_transferUnknown");

    const std::string password = call.text("password");
    const int shortest = std::max(1, ConfigIntData::GetConfig("0_title_transferPasswordLeastSize"));
    const int longest = ConfigIntData::GetValidConfig("0_title_transferPasswordSize", 12);
    require(std::ssize(password) >= std::min(shortest, longest) && std::ssize(password) <= longest,
            "server_passwordRefused");
    const std::string salt = secretDigits(32);
    transfer = {transfer.nextDigest, salt, digestOfPassword(password, salt), "", ""};
    sendIdentity(call, call.player());
}

// Who sends it isn't known before the platform's account comes with "UseTransferID".
void checkTransferStatus(Call& call) {
    ownerOfTransfer(call);
}

void useTransferID(Call& call) {
    const Player& owner = ownerOfTransfer(call);
    const std::string deviceID = call.text("deviceID");
    const std::string key = keyOfSender(call, deviceID);
    std::string& taker = transfers(call).at(owner.uid()).takerKey;
    if (taker != key) {
        require(taker.empty(), "server_transferUsed");
        const std::string* opened = accounts(call).uidOfKey.get(key);
        require(!opened || *opened != owner.uid(), "server_transferToItself");
    }
    handOver(call, owner, deviceID);
    taker = key;
    call.senderUID = owner.uid();
    sendIdentity(call, owner);
}

// The rest of the report would open the sender's account, so it stays out of the log.
void noteFailureOfPlatform(Call& call) {
    const std::string number = secretDigits(8);
    engine::logInfo(fmt::format("Case {}: the platform failed at {}", number,
                                engine::writeJson(call.text("failedAPI").substr(0, 80))));
    call.send("case_number", number);
}

// "GetTransferID" is no command whose answer is kept: that would put the id into the player's file.
const Commands accountCommands{{"GetTransferID", getTransferID, Sender::Anyone},
                               {"SetTransferPassword", setTransferPassword},
                               {"CheckTransferStatus", checkTransferStatus, Sender::Anyone},
                               {"UseTransferID", useTransferID, Sender::Anyone},
                               {"SDKFailedWarning", noteFailureOfPlatform, Sender::Anyone}};

}  // namespace

}  // namespace server
