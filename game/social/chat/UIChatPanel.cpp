/*
 * Opens a conversation and keeps its lines up to date. OpenChat switches the view to a type and
 * target; Fetch, LeaveMessage and the polls of fixedStep all go through UpdateChat, and its reply
 * reaches the list through ShowReply. The weak pointer `updating` tells whether a request or its
 * display still runs, and holds back polls for that time. Replies are matched against chatType and
 * targetUID, because the view may have changed its conversation in the meantime.
 */
#include "game/social/chat/UIChatPanel.h"

#include "engine/base/Text.h"
#include "engine/scene/FixedStep.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

// Opening a conversation, and asking for its lines.

engine::Object* UIChatPanel::OpenChat(ChatType type, const std::string& uid) {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return nullptr;
    const auto ofType = [type](const char* key) {
        return ConfigStringData::GetConfig(engine::compose(key, engine::enumName(type)));
    };
    const std::string bundle = ofType("2_lobby_socialChat_{0}_uiBundle"),
                      asset = ofType("2_lobby_socialChat_{0}_uiAsset");
    // A type needs both a bundle and an asset of its own; if either is empty, the common chat view
    // is opened.
    engine::Object* view = bundle.empty() || asset.empty() ? lobby->OpenUIByConfig("2_lobby_socialChat")
                                                           : lobby->OpenUI(bundle, asset, false);
    return OpenChat(view ? view->get<UIChatPanel>() : nullptr, type, uid);
}

engine::Object* UIChatPanel::OpenChat(UIChatPanel* view, ChatType type, const std::string& uid) {
    if (!view) return nullptr;
    // Reopening the same conversation keeps its rows, and the fetch then adds just what is new.
    if (view->chatType != type || view->targetUID != uid) view->BeginConversation(type, uid);
    view->autoRefreshChat = type == ChatType::global;
    // Without a window, a view that is already active has to fetch here; for an inactive one,
    // activation leaves that to enabled().
    if (view->window)
        view->window->BringToFront({view, &UIChatPanel::Fetch});
    else
        view->object()->isActiveInScene() ? view->Fetch() : view->object()->setActive(true);
    return view->object();
}

void UIChatPanel::BeginConversation(ChatType type, const std::string& uid) {
    // The former one is fetched whole next time.
    if (int* lastRead = ClientData::instance().talkID.get(GetTalkIDKey(chatType, targetUID));
        lastRead && type != ChatType::global)
        *lastRead = 0;
    // Set after the lookup above, whose key is built from the former type and target.
    chatType = type;
    targetUID = uid;
    // A display that is still running would go on adding the former conversation's rows to the
    // cleared list.
    display.Stop();
    scrollView->Clear();
    // ShowList passes the number of rows here; a 1 keeps the list from counting as empty while its
    // lines are on their way.
    scrollView->SetEmptyHint(1);
    OptionalWidgets::Write(titleLabel, "");
}

void UIChatPanel::enabled() {
    OptionalWidgets::Show(myChatPrefab, false);
    // Before OpenChat has chosen a conversation there is nothing to ask for.
    if (chatType != ChatType::none) Fetch();
}

void UIChatPanel::Close() {
    window ? window->Close() : object()->setActive(false);
}

void UIChatPanel::Fetch() {
    // A new client state has read nothing and knows none of the writers.
    if (!ClientData::instance().talkID.contains(GetTalkIDKey(ChatType::global, "")))
        WorldChatLog::global_chatLog().Clear();
    if (autoRefreshChat) pace.Restart(ChatPace::updateFrequency_first);
    // These types are asked for all their lines again; ShowList skips those that already have a
    // row.
    const bool isWhole =
        chatType == ChatType::knight || chatType == ChatType::personal || chatType == ChatType::card;
    UpdateChat(Occasion::Opening, isWhole ? ChatTag::all : ChatTag::update);
}

void UIChatPanel::LeaveMessage() {
    PlayerDialogs::AskForText(
        "uipop_input", "2_lobby_socialChat_leaveMsgHint",
        {.defaultText = Caption::Get("2_lobby_socialChat_sendMsg"),
         .limit = ConfigIntData::GetConfig("2_lobby_socialChat_msgSize")},
        {this, [this](const std::string& message) { UpdateChat(Occasion::Sending, ChatTag::all, message); }});
}

void UIChatPanel::SetAutoUpdateChat(bool on) {
    autoRefreshChat = on;
    if (on) pace.Restart(ChatPace::updateFrequency_min);
}

void UIChatPanel::fixedStep() {
    // IsDue comes last because it advances the timer. No time counts while a request or its
    // display runs, so the pause starts after both.
    if (autoRefreshChat && !isUpdatingChat() && pace.IsDue(engine::FIXED_STEP))
        UpdateChat(Occasion::Poll, ChatTag::update);
}

// The request belongs to no screen: the merge marks world lines as read, so they have to reach the log even
// if the view is gone or has turned to another conversation.
void UIChatPanel::UpdateChat(Occasion occasion, ChatTag tag, const std::string& message) {
    // A request that starts during another one shares its token, so isUpdatingChat() stays true
    // until the last of them has finished.
    const Hold running = isUpdatingChat() ? updating.lock() : MakeHold([] {});
    updating = running;
    const auto arrived = [view = engine::Ref<UIChatPanel>(this), type = chatType, target = targetUID,
                          occasion, running](const ServerAPI::UserDataReply& reply) {
        const std::vector<ChatLog> lines = reply->chatList.value_or(std::vector<ChatLog>());
        if (type == ChatType::global) WorldChatLog::global_chatLog().Add(lines);
        // Type and target date from the sending. A reply to a conversation that the view has left
        // adds no rows to the present one.
        if (view && view->chatType == type && view->targetUID == target)
            view->display.Start(view->ShowReply(occasion, lines, running));
    };

    const bool isPoll = occasion == Occasion::Poll;
    Request request(nullptr, isPoll ? FailureDialog::Silent()
                                    : FailureDialog{.lost = "2_lobby_socialChat_updateChat",
                                                    .ok = {this, &UIChatPanel::Close}});
    // A failed poll shows no message and sets the next pause to the minimum of 1 second.
    if (isPoll)
        request.WithoutOverlay().OnFailure(
            {this, [this](int, const std::string&) { pace.AfterPoll(false); }});
    ServerAPI::UpdateChat(chatType, engine::enumName(tag), targetUID, message,
                          request.WithoutLobbyDuties().Merge(arrived));
}

// The unused-looking `request` keeps the token alive in the routine's frame until the rows are
// shown.
engine::Routine<> UIChatPanel::ShowReply(Occasion occasion, std::vector<ChatLog> lines,
                                         [[maybe_unused]] Hold request) {
    const Hold overlay = occasion == Occasion::Poll ? nullptr : UILoading::Open();
    co_await ShowList(std::move(lines));
    // A poll without new rows lengthens the pause by a second, say from 3 to 4 and at most to 10;
    // a new row brings it back to 1.
    if (occasion == Occasion::Poll) pace.AfterPoll(chatUpdateCounter == 0);
    // An opened chat goes to its end even without new rows; after a message or a poll the position
    // changes only if a row was added.
    if (occasion == Occasion::Opening || chatUpdateCounter > 0) scrollView->Refresh(ScrollTarget::End);
}
