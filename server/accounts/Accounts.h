// Who is who: the accounts, and the devices and platform accounts that open them.
#pragma once

#include <string>

#include "game/net/apidata/LocalDataCacheObject.h"
#include "server/game/Call.h"

namespace server {

struct Accounts {
    // By the digest of what opens an account: whoever reads this file can't log in with it. The uid is
    // empty where the account was handed over.
    engine::Dictionary<std::string, std::string> uidOfKey;
    engine::Dictionary<std::string, std::string> uidOfPublicID;  // all accounts, the oldest first
    engine::Dictionary<std::string, bool> isBound;  // by uid: those that belong to more than a guest

    FIELDS(Accounts, void, uidOfKey, uidOfPublicID, isBound)
};

Accounts& accounts(Call& call);

// Without an avatar, and without a key that opens it.
Player& createAccount(Call& call);

// What the sender shows to get in: the platform's account if the command carries one, else the device.
std::string keyOfSender(Call& call, const std::string& deviceID);

// The account of a login; a key that opens none gets a new one, without an avatar.
Player& openAccount(Call& call, const LocalDataCacheObject& identity);

// From now on only the sender's platform account and device open this account.
void handOver(Call& call, const Player& player, const std::string& deviceID);

// Digits that can't be guessed, whatever the seed of the game.
std::string secretDigits(int count);

}  // namespace server
