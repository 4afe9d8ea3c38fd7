#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/foundation/Hold.h"
#include "game/net/apidata/ChatType.h"
#include "game/social/ListFill.h"
#include "game/social/chat/ChatRules.h"
#include "game/ui/cards/SortOptions.h"

class UIViewFlow;

// One conversation: of the world, of the guild, with a friend or about a card. The server pushes nothing, so
// the view fetches when it is shown and after each message. The world chat also polls, and any other whose
// template switches that on.
class UIChatPanel : public engine::Component {
  public:
    // In the view that is configured for the type; none if it can't be opened. `uid` is the guild's, the
    // friend's or the card's id.
    static engine::Object* OpenChat(ChatType type, const std::string& uid);
    static engine::Object* OpenChat(UIChatPanel* view, ChatType type,
                                    const std::string& uid);  // an embedded one

    void LeaveMessage();
    void SwitchAutoUpdateChat() { SetAutoUpdateChat(!autoRefreshChat); }
    void SetAutoUpdateChat(bool on);
    void Close();

    // Adds those that have no row yet. World lines come through the log.
    engine::Routine<> ShowList(std::vector<ChatLog> lines);

    void enabled() override;
    void fixedStep() override;

  private:
    enum class Occasion { Opening, Sending, Poll };

    bool isUpdatingChat() const { return !updating.expired(); }
    void BeginConversation(ChatType type, const std::string& uid);
    void Fetch();
    void UpdateChat(Occasion occasion, ChatTag tag, const std::string& message = "");
    engine::Routine<> ShowReply(Occasion occasion, std::vector<ChatLog> lines, Hold request);

    std::string Title() const;
    bool AddRow(const ChatLog& line, const std::string& key);
    void DropOldestRows();
    static void LongPressChatCardCB(const std::string& uid);

    engine::Ref<engine::Label> titleLabel;
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<BaseScrollViewObject> myChatPrefab;  // for the player's own lines
    engine::Ref<UIViewFlow> window;  // of a view on its own: keeps it between its opener and a profile
    SortOrder chatOrder = SortOrder::ASCENDING;
    int uiMaxSize = 50;  // rows; 0 and below: no limit
    std::string UIDFormat = "{0:000000}";
    bool autoRefreshChat = false;

    ChatType chatType = ChatType::none;
    std::string targetUID;
    int chatUpdateCounter = 0;  // rows that the last display has added
    ChatPace pace;
    std::weak_ptr<void> updating;  // lives with the request's callback and then with its display
    ListFill display;

    FIELDS(UIChatPanel, engine::Component, titleLabel, scrollView, myChatPrefab, window, chatOrder, uiMaxSize,
           UIDFormat, autoRefreshChat)
    ACTIONS(LeaveMessage, SwitchAutoUpdateChat, SetAutoUpdateChat, Close)
};
