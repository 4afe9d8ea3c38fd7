// What the latest commands have answered, for a client that sends one again because its answer was lost. It
// lasts as long as the player stays logged in.
#pragma once

#include <string>
#include <vector>

#include "server/game/Call.h"

namespace server {

// Collections are told anew from the player's file: they may have changed since.
struct Answer {
    JsonObject own;
    std::vector<std::string> collections;

    FIELDS(Answer, void, own, collections)
};

// Each has a document of its own, which is there exactly when the work is. Empty without a token.
std::string documentOfAnswer(const Call& call, std::string_view command);

void keepAnswer(Call& call, const std::string& document, const Answer& answer);
void forgetAnswers(Call& call, const std::string& uid);

}  // namespace server
