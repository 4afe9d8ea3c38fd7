/*
 * Fills a gift's widgets from its data: sender, message, time left and reward cards. `Setup` does
 * it all and may be called again on the same object, so reward cards are reused and the message is
 * scrolled back to its start. UIGiftLog builds on it and then adds the time of receipt.
 */
#include "game/lobby/gifts/UIGift.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/language/RegText.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/Rows.h"

using OptionalWidgets::Write;

namespace {

// Plain words may begin like a caption's key: "#1 of all!"
std::string GiftText(const std::string& sent) {
    const std::string text = LanguageLoader::ProcessString(sent);
    // If the text behind the "#" turns out to be no caption, the sender's words are kept as they
    // came.
    const bool isPlain = sent.starts_with('#') && LanguageLoader::IsEmptyCaption(sent.substr(1), text);
    // A backslash followed by an n, as two characters, becomes a real line break.
    return engine::replaceAll(isPlain ? sent : text, "\\n", "\n");
}

}  // namespace

void UIGift::Setup(int idx, const Gift* gift, Callback clicked) {
    if (!gift) return object()->setActive(false);
    clickCB = std::move(clicked);
    gift_uuid = gift->uuid;
    Write(fromLabel, GiftText(gift->from));
    ShowMessage(GiftText(gift->message));
    int kindOfRest = 0;
    // Without an end time the label is emptied, so that a reused row doesn't keep the old one.
    // `kindOfRest` is required by the call and not used further.
    Write(endTimeLabel, gift->endTime.empty() ? "" : gift->time().GetTC_RestTime(kindOfRest));
    // The index, filled up to three digits, tells apart gifts with equal ticks: ticks 638 and
    // index 7 give "638_007".
    SetupUID(engine::compose("{0}_{1:000}", gift->ticks, idx));
    ShowRewards(idx, gift->GetGiftList());
}

void UIGift::ShowMessage(const std::string& message) {
    // "\r\n" has to go first; removing "\n" alone would leave the "\r" behind.
    const std::string text =
        msgNeedReplaceEOL ? engine::replaceAll(engine::replaceAll(message, "\r\n", ""), "\n", "") : message;
    Write(messageLabel, MiscUtilities::RegText(text));
    ResetScrollView();
}

void UIGift::ShowRewards(int idx, const std::vector<Stuff>& rewards) {
    if (!stuffTemplate || !stuffGrid)
        return engine::logError("[UIGift] stuffTemplate or stuffGrid is missing.");
    // The template serves only to be copied and must not show itself.
    stuffTemplate->object()->setActive(false);
    const int shown = std::min(showStuffMaxSize, static_cast<int>(rewards.size()));
    // Cards are added but not removed. After a gift with three rewards, one with a single reward
    // fills the first card, and the loop below hides the other two.
    while (std::ssize(uiStuffList) < shown)
        uiStuffList.emplace_back(
            ListRows::Create(stuffTemplate->object(), stuffGrid->object())->get<UITemplateCard>());
    for (int i = 0; i < std::ssize(uiStuffList); ++i) {
        if (i < shown) uiStuffList[i]->Setup(idx, rewards[i]);
        OptionalWidgets::Show(uiStuffList[i], i < shown);
    }
    stuffGrid->layOut();
}

void UIGift::SetSelectState(bool active) {
    OptionalWidgets::Show(selectedHint, active);
}

void UIGift::ResetScrollView() {
    if (scrollView) scrollView->resetPosition();
}

void UIGiftLog::Setup(int index, const GiftReceived& info) {
    // Must come first: it also sets a UID, which the last line replaces by one made from the time
    // of receipt. A log entry has no click handler.
    UIGift::Setup(index, &info, nullptr);
    const engine::DateTime received = info.GetReceivedTime();
    Write(timeLabel, TimePeriod::GetTimeFormat(Caption::Get("2_lobby_gift_receiveTime"), received));
    SetupUID(engine::compose("{0:0000000000}_{1:000}", received.ticks, index));
}
