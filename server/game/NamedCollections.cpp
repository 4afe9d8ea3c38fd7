/*
 * Translates between the names by which clients ask for collections and the keys under which they
 * are sent. Stored collections stand in a fixed table, computed ones in a map that
 * ComputedCollection constants fill. sendCollection() goes from a name to its data,
 * namesOfChangedCollections() from changed keys back to names.
 */
#include "server/game/NamedCollections.h"

#include <map>

namespace server {

namespace {

struct StoredCollection {
    std::string_view name;
    const char* key;  // in Collections
};

// The order matters on the way back, where the first row with a key gives the name:
// "userdataprivate" is reported as UserData and "card" as Card. On the way out every row of the
// name counts, so UserData sends three keys.
constexpr StoredCollection stored[] = {{"UserData", "userdata"},
                                       {"UserData", "userdataprivate"},
                                       {"UserData", "hints"},
                                       {"UserDataPrivate", "userdataprivate"},
                                       {"Item", "item"},
                                       {"Qualify", "qualify"},
                                       {"Card", "card"},
                                       {"MemoryCard", "card"},
                                       {"Asset", "asset"},
                                       {"Team", "team"},
                                       {"Gift", "giftList"},
                                       {"Task", "taskList"},
                                       {"Expedition", "myExpedition"},
                                       {"BattleProgress", "myQuestProgress"},
                                       {"Flag", "flags"},
                                       {"PlayLog", "playLogs"},
                                       {"Benefit", "benefit"},
                                       {"Preset", "preset"},
                                       {"Farming", "myFarming"}};

std::map<std::string, void (*)(Call&)>& computed() {
    // Made at first use, because the constants that register here stand in other files and may be
    // set up earlier.
    static std::map<std::string, void (*)(Call&)> senders;
    return senders;
}

}  // namespace

ComputedCollection::ComputedCollection(const std::string& name, void (*send)(Call&)) {
    // A later constant of the same name replaces the earlier one.
    computed()[name] = send;
}

void sendCollection(Call& call, const std::string& name) {
    for (const StoredCollection& collection : stored)
        if (collection.name == name) call.sendOwn({collection.key});
    if (const auto sender = computed().find(name); sender != computed().end()) sender->second(call);
}

std::vector<std::string> namesOfChangedCollections(Call& call) {
    std::vector<std::string> names;
    for (const std::string& key : call.changedCollections()) {
        // Relies on a row in `stored` for each key that can change, so a new member of Collections
        // needs one there.
        const std::string name(std::ranges::find(stored, key, &StoredCollection::key)->name);
        // Several keys can share a name: changes to "userdata" and "hints" give one UserData.
        if (std::ranges::count(names, name) == 0) names.push_back(name);
    }
    return names;
}

}  // namespace server
