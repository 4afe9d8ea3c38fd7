/*
 * Turns chat lines into rows, each talk id at most once. ShowList collects the keys of the present
 * rows, has AddRow build a card for every new line and finally lets DropOldestRows enforce the
 * limit. The key, a formatted talk id, is also the row's uid, so the duplicate check, the sorting
 * and the trimming all depend on it.
 */
#include "game/social/chat/UIChatPanel.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/chat/UIChatCard.h"
#include "game/social/players/PlayerTexts.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/userdata/ClientData.h"

// The title and the rows of a conversation.

engine::Routine<> UIChatPanel::ShowList(std::vector<ChatLog> lines) {
    constexpr int ROWS_A_FRAME = 20;
    if (titleLabel) WritePlain(titleLabel, Title());
    if (chatType == ChatType::global) {
        // The reply's lines are in the log by now, so the log replaces them. It may also hold
        // lines that another view has fetched.
        WorldChatLog::global_chatLog().KeepLast(uiMaxSize);
        lines = WorldChatLog::global_chatLog().Lines();
    }
    std::set<std::string> keys;
    for (const auto& row : scrollView->GetObjects()) keys.insert(row->uid);

    scrollView->SetSort(NumericNameOrder{.isAscending = chatOrder == SortOrder::ASCENDING});
    chatUpdateCounter = 0;
    for (const ChatLog& line : lines) {
        // With the default format, talk id 42 becomes 000042.
        const std::string key = engine::compose(UIDFormat, line.talkID);
        // The key is entered before the row is built, so a line that comes twice in one reply is
        // tried once. Refused lines don't count as added.
        if (!keys.insert(key).second || !AddRow(line, key)) continue;
        scrollView->Grid->layOutLater();
        // Spreads long lists over frames: 45 new rows pause after the 20th and the 40th.
        if (++chatUpdateCounter % ROWS_A_FRAME == 0) co_await engine::nextFrame();
    }
    DropOldestRows();
    scrollView->SetEmptyHint(static_cast<int>(scrollView->GetObjects().size()));
}

std::string UIChatPanel::Title() const {
    const std::string format = Caption::Get("2_lobby_socialChat_title_" + engine::enumName(chatType));
    if (chatType == ChatType::personal) {
        const auto other = ClientData::instance().GetPlayerInfo(targetUID);
        return engine::compose(format, other && other->profile
                                           ? other->profile->name
                                           : Caption::Get("2_lobby_socialChat_noProfileName"));
    }
    // A target that is no number is looked up as card 0. If no card is found, the caption is
    // returned without being filled in.
    const auto card =
        chatType == ChatType::card ? CardData::GetDataInfo(engine::parseInt(targetUID).value_or(0)) : nullptr;
    return card ? engine::compose(format, card->GetTitle(), card->GetName()) : format;
}

bool UIChatPanel::AddRow(const ChatLog& line, const std::string& key) {
    const bool isOwn = IsOwnUID(line.UID);
    const auto sender = isOwn ? nullptr : ClientData::instance().GetPlayerInfo(line.UID);
    // Without the writer's profile the line gets no row now, but its key isn't kept either, so a
    // later ShowList can try again.
    if (!isOwn && !(sender && sender->profile)) return false;

    BaseScrollViewObject* row =
        isOwn && myChatPrefab ? scrollView->CreateObject(myChatPrefab->object()) : scrollView->CreateObject();
    auto* card = row ? row->object()->get<UIChatCard>() : nullptr;
    if (!card) {
        engine::logWarning((row ? "Didn't attach UIChatCard script. (uid: " : "Create object failed (uid:") +
                           key + ")");
        // The row hasn't been added to the list yet, so it has to be destroyed here.
        if (row) row->object()->destroy();
        return false;
    }
    card->Setup(line, sender, LongPressChatCardCB);
    row->SetupUID(key);
    scrollView->AddObject(row);
    return true;
}

void UIChatPanel::DropOldestRows() {
    std::vector<std::string> keys;
    for (const auto& row : scrollView->GetObjects()) keys.push_back(row->uid);
    // Also keeps the subtraction below from going under zero.
    if (uiMaxSize <= 0 || std::ssize(keys) <= uiMaxSize) return;
    std::ranges::sort(keys, [](const std::string& a, const std::string& b) {
        return BaseScrollView::SortByNumericNameAscending(a, b) < 0;
    });
    // What stays in `keys` is removed: of 55 rows with a limit of 50, the 5 with the lowest talk
    // ids.
    keys.resize(keys.size() - uiMaxSize);
    scrollView->RemoveList(keys);
}

void UIChatPanel::LongPressChatCardCB(const std::string& uid) {
    if (!IsOwnUID(uid) && ClientData::instance().GetPlayerInfo(uid)) ProfilePersonal::Open(uid);
}
