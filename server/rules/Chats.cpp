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
    if (lines.size() > linesKept) lines.erase(lines.begin());
}

}  // namespace server
