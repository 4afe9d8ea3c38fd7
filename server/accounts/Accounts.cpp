#include "server/accounts/Accounts.h"

#include <random>

#include "engine/base/Cipher.h"

namespace server {

namespace {

struct PlatformBlock {
    std::string user_id;
    bool isBound = false;  // no guest
    FIELDS(PlatformBlock, void, user_id, isBound)
};

std::optional<PlatformBlock> platformBlock(Call& call) {
    return call.get<std::optional<PlatformBlock>>("tavrinParam");
}

std::string deviceKey(const std::string& deviceID) {
    return engine::sha256Hex("device:" + deviceID);
}

// With a key that is new to the server, a device gets into the account that it names only if it has been in
// it before. One that has handed its account over starts anew, and so does whoever signs in on the phone of
// a player whose account is bound.
Player& accountForNewKey(Call& call, const LocalDataCacheObject& identity) {
    Player* named = call.findPlayer(identity.seqID);
    if (!named || accounts(call).isBound.contains(named->uid())) return createAccount(call);
    const std::string* ofDevice = accounts(call).uidOfKey.get(deviceKey(identity.deviceID));
    if (ofDevice && ofDevice->empty()) return createAccount(call);
    require(ofDevice && *ofDevice == named->uid(), "server_accountRefused", ErrorCode::AccountRefused);
    return *named;
}

void admitSender(Call& call, const Player& player, const std::string& deviceID) {
    accounts(call).uidOfKey[keyOfSender(call, deviceID)] = player.uid();
    if (!deviceID.empty()) accounts(call).uidOfKey[deviceKey(deviceID)] = player.uid();
    if (const auto block = platformBlock(call); block && block->isBound)
        accounts(call).isBound[player.uid()] = true;
}

}  // namespace

Accounts& accounts(Call& call) {
    return call.store.open<Accounts>("accounts");
}

// A session belongs to the user id that asks for it, so that id must not be guessable.
Player& createAccount(Call& call) {
    const std::string uid = "u" + secretDigits(20);
    std::string publicID;
    do publicID = secretDigits(9);
    while (accounts(call).uidOfPublicID.contains(publicID));
    accounts(call).uidOfPublicID[publicID] = uid;

    Player& player = call.store.open<Player>(Player::documentOf(uid));
    player.userdata.UID = uid;
    player.userdata.publicID = publicID;
    player.userdata.createdAt = player.userdata.updatedAt = call.now;
    return player;
}

std::string keyOfSender(Call& call, const std::string& deviceID) {
    const auto block = platformBlock(call);
    require(!(block ? block->user_id : deviceID).empty(), "server_accountRefused", ErrorCode::AccountRefused);
    return block ? engine::sha256Hex("platform:" + block->user_id) : deviceKey(deviceID);
}

Player& openAccount(Call& call, const LocalDataCacheObject& identity) {
    const std::string* uid = accounts(call).uidOfKey.get(keyOfSender(call, identity.deviceID));
    Player* player = uid ? call.findPlayer(*uid) : &accountForNewKey(call, identity);
    if (!player) player = &createAccount(call);  // the key has handed its account over
    admitSender(call, *player, identity.deviceID);
    return *player;
}

void handOver(Call& call, const Player& player, const std::string& deviceID) {
    for (auto& [key, uid] : accounts(call).uidOfKey)
        if (uid == player.uid()) uid.clear();
    accounts(call).isBound.erase(player.uid());
    admitSender(call, player, deviceID);
}

std::string secretDigits(int count) {
    static std::random_device source;
    std::string digits;
    while (std::ssize(digits) < count) digits += static_cast<char>('0' + source() % 10);
    return digits;
}

}  // namespace server
