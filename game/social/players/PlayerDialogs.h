#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "game/ui/screens/UIPopUpInputData.h"

// The questions that friends, chat, profile and guild ask. Cancelling does nothing.
namespace PlayerDialogs {

using TextAction = engine::Handler<std::string>;

void AskForText(const std::string& titleKey, const std::string& messageKey, const UIPopUpInputData& field,
                TextAction ok);
void AskYesOrNo(const std::string& titleKey, const std::string& message, engine::Handler<> yes);
void Tell(const std::string& titleKey, const std::string& messageKey, engine::Handler<> ok = {});

// By name or by public id; `search` gets the text that "SearchFriend" takes.
void SearchPlayer(TextAction search);
void AskForFriendRequest(TextAction send);  // its message

}  // namespace PlayerDialogs
