#pragma once

#include "game/userdata/ClientData.h"

// Folds an accepted reply into the state, raises the change events on the way and has the hints counted. Null
// entries are taken out of the reply's lists; otherwise it stays whole for the caller.
void MergeUserData(APIData::UserDataResponse& reply, ClientData& data);

// The gachas of this reply are boxes that items open; those that it doesn't list stay as they are.
void MergeGachaBoxes(const APIData::UserDataResponse& reply, ClientData& data);
