#pragma once

#include <initializer_list>
#include <string>

#include "engine/base/Random.h"
#include "server/accounts/HeadStart.h"
#include "server/accounts/Player.h"
#include "server/game/Clock.h"
#include "server/game/Json.h"
#include "server/game/Refusal.h"
#include "server/game/Store.h"

namespace server {

// What a command knows of the server that it runs on.
struct Deployment {
    std::filesystem::path dataFolder;
    std::filesystem::path recordFolder;  // empty: battles leave no record
    std::string address = "127.0.0.1";
    int port = 12330;
    std::string clientVersion;  // the one that the server expects
    std::string archiveDigest;
    std::optional<HeadStart> headStart;
};

// One command at work: its parameters, its sender, the server's files and the reply.
class Call {
  public:
    Call(const Deployment& deployment, JsonObject params, std::string senderUID)
        : deployment(deployment),
          store(deployment.dataFolder),
          senderUID(std::move(senderUID)),
          params(std::move(params)) {}

    // A parameter that is missing or null reads as T(); one of another type refuses the command.
    template <class T>
    T get(const std::string& key) const {
        T value{};
        if (const engine::JsonValue* json = params.get(key)) requireValid(fromJson(*json, value));
        return value;
    }
    std::string text(const std::string& key) const { return get<std::string>(key); }
    int integer(const std::string& key) const { return get<int>(key); }

    Player& player();                                  // the sender; refuses the command if there is none
    Player* findPlayer(const std::string& uid);        // nullptr for an unknown one
    const Player* viewPlayer(const std::string& uid);  // the same, only to look at

    // What a feature keeps of the sender, or of another player, beside the player's file.
    template <class T>
    T& own(const std::string& feature) {
        return of<T>(player(), feature);
    }
    template <class T>
    T& of(const Player& owner, const std::string& feature) {
        return store.open<T>(feature + "/" + owner.uid());
    }

    template <class T>
    void send(const std::string& key, const T& value) {
        reply[key] = toJson(value);
    }
    // Members of Collections that the reply carries even if they haven't changed.
    void sendOwn(std::initializer_list<const char*> keys) {
        ownKeys.insert(ownKeys.end(), keys.begin(), keys.end());
    }
    // What the player has just been given, as result screens list it.
    void sendGrants(const std::vector<Stuff>& rewards, const std::vector<Stuff>& bonuses = {});

    std::vector<std::string> changedCollections();  // their keys
    std::vector<std::string> collectionsToSend();   // these, and those of sendOwn

    // Of the seeded source, without `high`.
    static int random(int low, int high) { return engine::generalRandom().range(low, high); }

    const Deployment& deployment;
    const engine::DateTime now = server::now();
    Store store;
    std::string senderUID;  // a login changes it

    JsonObject reply;
    std::optional<std::string> plainReply;  // instead of JSON

    void addToReply(const std::vector<std::string>& collections);

  private:
    JsonObject params;
    std::vector<std::string> ownKeys;
};

}  // namespace server
