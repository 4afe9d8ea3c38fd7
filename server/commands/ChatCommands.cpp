// The chat: of the world, of a guild, of two friends and about a card. Clients ask for what is new.
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/net/apidata/ChatLog.h"
#include "game/net/apidata/ChatType.h"
#include "server/accounts/Profile.h"
#include "server/accounts/Residents.h"
#include "server/game/Commands.h"
#include "server/rules/Chats.h"
#include "server/rules/Friends.h"

namespace server {

namespace {

struct Channel {
    std::string name;  // of its document
    // Only a channel of two can have this set to false. It is tested when a line is written, not
    // when lines are read.
    bool mayWrite = true;
    std::string addressee{};
};

// Former friends can still read what they wrote.
Channel channelOfTwo(Call& call, const Player& other) {
    // The two IDs are put in order, so both friends get the same document: "a" writing to "b" and
    // "b" writing to "a" both use "a_b".
    const auto [first, second] = std::minmax(call.senderUID, other.uid());
    return {first + "_" + second, friendshipsOf(call, call.player()).hasFriend(other), other.uid()};
}

Channel channelOf(Call& call, ChatType type, const std::string& target) {
    if (type == ChatType::personal) return channelOfTwo(call, otherPlayer(call, target));
    if (type == ChatType::knight) {
        // The test for an empty target matters for players without a guild, whose empty knightUID
        // would otherwise match it.
        requireStill(!target.empty() && target == call.player().userdata.knightUID, "server_notInGuild");
    } else if (type == ChatType::card) {
        const int id = engine::parseInt(target).value_or(0);
        // The number has to turn back into the same text. Otherwise "7" and "007" would name
        // separate conversations about one card.
        require(std::to_string(id) == target && CardData::GetDataInfo(id), "server_unknownThing");
    } else {
        // Names of types that do not exist have become ChatType::none by now and are refused here.
        requireValid(type == ChatType::global);
    }
    return {GetTalkIDKey(type, target)};
}

void write(Call& call, const Channel& channel, Conversation& lines, const std::string& text) {
    requireStill(channel.mayWrite, "server_notAFriend");
    addLine(lines, {0, call.text("chatType"), call.senderUID, channel.addressee,
                    fitting(text, "2_lobby_socialChat_msgSize"), call.now});
}

void sendLinesAfter(Call& call, Conversation lines, int talkID) {
    std::erase_if(lines, [&](const ChatLog& line) { return line.talkID <= talkID; });
    UIDs writers;
    for (const ChatLog& line : lines) writers.push_back(line.UID);
    sendPublic(call, "chatList", lines);
    sendProfiles(call, writers);
}

void updateChat(Call& call) {
    const ChatType type = engine::enumFromName<ChatType>(call.text("chatType")).value_or(ChatType::none);
    const std::string target = call.text("target");
    const Channel channel = channelOf(call, type, target);
    settleResidents(call);  // they have spoken first
    // A reference, so the line that write adds goes into the stored conversation and is also part
    // of the answer below.
    Conversation& lines = conversationOf(call, channel.name);
    // A text that is blank after trimming is no error: this is how clients ask for news without
    // saying anything.
    if (const std::string text(engine::trim(call.text("msg"))); !isBlank(text))
        write(call, channel, lines, text);

    const bool wantsAll = call.text("tag") == engine::enumName(ChatTag::all);
    sendLinesAfter(call, lines, wantsAll ? 0 : call.integer("talkID"));
    // Worked out after writing, so it includes the player's own new line, and it is sent even if
    // there is nothing new.
    call.send("talkID",
              engine::Dictionary<std::string, int>{{GetTalkIDKey(type, target), lastTalkID(lines)}});
}

const Commands chatCommands{{"UpdateChat", updateChat}};

}  // namespace

}  // namespace server
