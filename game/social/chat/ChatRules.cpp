/*
 * Stores the world chat by talk id and measures the pauses between polls.
 */
#include "game/social/chat/ChatRules.h"

#include "engine/scene/Runtime.h"

WorldChatLog& WorldChatLog::global_chatLog() {
    return engine::Runtime::current().part<WorldChatLog>();
}

void WorldChatLog::Add(const std::vector<ChatLog>& arrived) {
    // A line whose talk id is already stored is ignored, so adding a reply twice changes nothing.
    for (const ChatLog& line : arrived) lines.emplace(line.talkID, line);
}

void WorldChatLog::KeepLast(int count) {
    while (count > 0 && std::ssize(lines) > count) lines.erase(lines.begin());
}

std::vector<ChatLog> WorldChatLog::Lines() const {
    std::vector<ChatLog> all;
    for (const auto& [talkID, line] : lines) all.push_back(line);
    return all;
}

void ChatPace::Restart(int seconds) {
    timer = 0;
    updateFrequency_now = seconds;
}

// With a pause of 3 seconds, calls that pass 1 second each return false, false, true.
bool ChatPace::IsDue(double passed) {
    timer += passed;
    if (timer < updateFrequency_now) return false;
    timer = 0;
    return true;
}
