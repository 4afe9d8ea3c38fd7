#pragma once

#include <string>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

// A message of the chat.
class ChatLog {
  public:
    int talkID = 0;  // its number in the channel
    std::string chatType;
    std::string UID;        // of the sender
    std::string targetUID;  // of a private message
    std::string msg;
    engine::DateTime createdAt;

    FIELDS(ChatLog, void, talkID, chatType, UID, targetUID, msg, createdAt)
};
