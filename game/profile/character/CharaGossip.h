#pragma once

#include <memory>
#include <string>

#include "game/masterdata/EventType.h"
#include "game/ui/lists/BaseScrollView.h"

class Card;

// One piece of gossip in its list.
class CharaGossipObject : public engine::Component {
  public:
    void Setup(int index, std::string eventName, EVENT_TYPE isAdult, bool isLock);
    void TriggerEvent();

  private:
    engine::Ref<engine::Label> label;
    engine::Ref<engine::Object> lockObject;

    std::string eventName;
    EVENT_TYPE isAdult = EVENT_TYPE::NORMAL;
    bool isLock = false;

    FIELDS(CharaGossipObject, engine::Component, label, lockObject)
    ACTIONS(TriggerEvent)
};

// The short stories about a card, which open one after the other as its gossip count grows. As a screen it
// has a UIViewFlow beside it.
class CharaGossip : public engine::Component {
  public:
    void Setup(bool active, std::shared_ptr<Card> card);
    void RefreshUI();
    void Close();

    void enabled() override { RefreshUI(); }

  private:
    engine::Ref<BaseScrollView> scrollView;
    bool showLockedGossip = true;
    bool sortAscending = true;

    std::shared_ptr<Card> card;

    FIELDS(CharaGossip, engine::Component, scrollView, showLockedGossip, sortAscending)
    ACTIONS(Close)
};
