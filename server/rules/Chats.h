#pragma once

#include <string>
#include <vector>

#include "game/net/apidata/ChatLog.h"
#include "server/game/Call.h"

// The lines that the channels of the chat keep.

namespace server {

using Conversation = std::vector<ChatLog>;

Conversation& conversationOf(Call& call, const std::string& channel);
int lastTalkID(const Conversation& lines);
void addLine(Conversation& lines, ChatLog line);  // numbers it; an older one may have to go

}  // namespace server
