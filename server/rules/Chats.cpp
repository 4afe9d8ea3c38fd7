/*
 * Keeps a short, numbered history of each chat channel in the store.
 */
#include "server/rules/Chats.h"

namespace server {

Conversation& conversationOf(Call& call, const std::string& channel) {
    return call.store.open<Conversation>("chats/" + channel);
}

int lastTalkID(const Conversation& lines) {
    return lines.empty() ? 0 : lines.back().talkID;
}

void addLine(Conversation& lines, ChatLog line) {
    constexpr size_t linesKept = 50;
    line.talkID = lastTalkID(lines) + 1;
    lines.push_back(std::move(line));
    if (lines.size() <= linesKept) return;
    const std::string writer = lines.back().UID;
    // Whoever wrote more than half of the lines, 26 or more of 51, loses their own oldest one
    // instead of pushing out those of others.
    const bool isLoud = std::ranges::count(lines, writer, &ChatLog::UID) > std::ssize(lines) / 2;
    lines.erase(isLoud ? std::ranges::find(lines, writer, &ChatLog::UID) : lines.begin());
}

}  // namespace server
