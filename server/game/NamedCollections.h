// The collections that clients ask for by name.
#pragma once

#include <string>
#include <vector>

#include "server/game/Call.h"

namespace server {

// Makes known a collection that is worked out when it is asked for, as a constant beside its feature's
// commands:
//     const ComputedCollection shop("Shop", sendShops);
// One that also has members in Collections gets both.
struct ComputedCollection {
    ComputedCollection(const std::string& name, void (*send)(Call&));
};

void sendCollection(Call& call, const std::string& name);  // nothing for an unknown name

// Of those that the command has changed so far, for clients that fetch them afterwards.
std::vector<std::string> namesOfChangedCollections(Call& call);

}  // namespace server
