#pragma once

#include "game/net/apidata/ChatLog.h"
#include "game/social/players/UISocialCard.h"

namespace engine {
class Widget;
}

// A line of the chat with its writer.
class UIChatCard : public UISocialCard {
  public:
    using UISocialCard::Setup;
    // Without a sender it is the player's own.
    void Setup(const ChatLog& message, std::shared_ptr<PlayerData> sender, PlayerAction detailCB);

  private:
    engine::Ref<engine::Label> msgLabel, timeLabel;
    engine::Ref<engine::Widget> bubble;  // grows with the text
    int bubblePadding = 0;

    FIELDS(UIChatCard, UISocialCard, msgLabel, timeLabel, bubble, bubblePadding)
};
