/*
 * Fills a chat row with its text, time and bubble, then leaves the writer's part to UISocialCard.
 */
#include "game/social/chat/UIChatCard.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIChatCard::Setup(const ChatLog& message, std::shared_ptr<PlayerData> sender, PlayerAction detailCB) {
    WritePlain(msgLabel, message.msg);
    OptionalWidgets::Write(timeLabel,
                           engine::compose(Caption::Get("2_lobby_socialChat_sendTime"), message.createdAt));
    // Must follow the writing of the text, whose height it reads: a label 40 high with a padding
    // of 12 gives a bubble 52 high.
    if (bubble && msgLabel) bubble->setSize({bubble->size().x, msgLabel->size().y + bubblePadding});

    const Callbacks longPress{.detail = std::move(detailCB)};
    sender ? Setup(std::move(sender), longPress) : SetupOwn(longPress);
}
