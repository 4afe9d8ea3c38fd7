#include "server/accounts/Accounts.h"

#include <random>

#include "engine/base/Cipher.h"

namespace server {

namespace {

struct PlatformBlock {
    std::string user_id;
    FIELDS(PlatformBlock, void, user_id)
};

std::string deviceKey(const std::string& deviceID) {
    return engine::sha256Hex("device:" + deviceID);
}

// With a key that is new to the server, a device gets into the account that it names only if it has been in
// it before. One that has handed its account over starts anew.
Player& accountForNewKey(Call& call, const LocalDataCacheObject& identity) {
    Player* named = call.findPlayer(identity.seqID);
    if (!named) return createAccount(call);
    const std::string* ofDevice = accounts(call).uidOfKey.get(deviceKey(identity.deviceID));
    if (ofDevice && ofDevice->empty()) return createAccount(call);
    require(ofDevice && *ofDevice == named->uid(), "server_accountRefused", ErrorCode::AccountRefused);
    return *named;
}

void admitSender(Call& call, const Player& player, const std::string& deviceID) {
    accounts(call).uidOfKey[keyOfSender(call, deviceID)] = player.uid();
    if (!deviceID.empty()) accounts(call).uidOfKey[deviceKey(deviceID)] = player.uid();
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
    const auto block = call.get<std::optional<PlatformBlock>>("tavrinParam");
    require(!(block ? block->user_id : deviceID).empty(), "server_accountRefused", ErrorCode::AccountRefused);
    return block ? engine::sha256Hex("platform:" + block->user_id) : deviceKey(deviceID);
}

Player& openAccount(Call& call, const LocalDataCacheObject& identity) {
    const std::string key = keyOfSender(call, identity.deviceID);
    auto& uidOfKey = accounts(call).uidOfKey;
    Player* player = uidOfKey.contains(key) ? call.findPlayer(uidOfKey.at(key)) : nullptr;
    if (!player) player = &accountForNewKey(call, identity);
    admitSender(call, *player, identity.deviceID);
    return *player;
}

void handOver(Call& call, const Player& player, const std::string& deviceID) {
    for (auto& [key, uid] : accounts(call).uidOfKey)
        if (uid == player.uid()) uid.clear();
    admitSender(call, player, deviceID);
}

std::string secretDigits(int count) {
    static std::random_device source;
    std::string digits;
    while (std::ssize(digits) < count) digits += static_cast<char>('0' + source() % 10);
    return digits;
}

}  // namespace server
