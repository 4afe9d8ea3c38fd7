#include "server/game/Call.h"

namespace server {

namespace {

JsonObject collectionsOf(const Collections& player) {
    return readObject(engine::writeJson(player));
}

}  // namespace

Player* Call::findPlayer(const std::string& uid) {
    const std::string name = Player::documentOf(uid);
    return !uid.empty() && store.exists(name) ? &store.open<Player>(name) : nullptr;
}

const Player* Call::viewPlayer(const std::string& uid) {
    const std::string name = Player::documentOf(uid);
    return !uid.empty() && store.exists(name) ? &store.view<Player>(name) : nullptr;
}

Player& Call::player() {
    Player* sender = findPlayer(senderUID);
    require(sender, "server_unknownPlayer");
    return *sender;
}

void Call::sendGrants(const std::vector<Stuff>& rewards, const std::vector<Stuff>& bonuses) {
    send("rewardList", rewards);
    send("bonusList", bonuses);
}

std::vector<std::string> Call::changedCollections() {
    const JsonObject present = collectionsOf(player());
    const JsonObject before = readObject(store.textAtOpening(Player::documentOf(senderUID)));
    std::vector<std::string> keys;
    for (const auto& [key, value] : present)
        if (value != *before.get(key)) keys.push_back(key);
    return keys;
}

std::vector<std::string> Call::collectionsToSend() {
    std::vector<std::string> keys = changedCollections();
    keys.insert(keys.end(), ownKeys.begin(), ownKeys.end());
    return keys;
}

// What the command has put into the reply itself stays.
void Call::addToReply(const std::vector<std::string>& collections) {
    const JsonObject present = collectionsOf(player());
    for (const std::string& key : collections)
        if (!reply.contains(key)) reply[key] = present.at(key);
    if (!player().notices.empty()) send("Notify", player().notices.front());
}

}  // namespace server
