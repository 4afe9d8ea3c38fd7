#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

// The short scene of a team that sets out. It removes itself, and calls back once however it ends.
class CardAnimate : public engine::Component {
  public:
    // None, and no call, if there is no such scene.
    static CardAnimate* Open(const std::string& bundle, const std::string& asset,
                             const std::vector<int>& cardIDs, engine::Handler<> endCB);
    void Setup(const std::vector<int>& cardIDs, engine::Handler<> endCB);
    void Close();

    void frame() override;
    void destroyed() override { CallEnd(); }

  private:
    void CallEnd() { std::exchange(endCB, nullptr)(); }

    std::vector<engine::Ref<engine::Object>> cards;  // the slots
    engine::Handler<> endCB;
    float lifeTime = 4;

    FIELDS(CardAnimate, Component, cards, lifeTime)
    ACTIONS(Close)
};
