#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

// The screen that celebrates a feature that has just opened. It serves once.
class UnlockAnimationController : public engine::Component {
  public:
    struct UnlockParameter {
        // Without a bundle or an asset, the usual screen.
        UnlockParameter(std::string setFlag, std::string hintKey, std::string bundle, std::string asset);

        std::string setFlag;  // recorded when it is shown
        std::string hintKey;
        std::string bundle, asset;
    };

    // In the lobby's pop-up queue.
    static void ShowInTurn(const UnlockParameter& parameter);

    // In a queue of their own, during which the lobby's duties wait.
    static void Enqueue(UnlockParameter parameter);
    static bool ShowNext();  // false once there is none left
    static bool IsPlaying() { return handlingController != nullptr; }
    static void Clear();

    void Show(const UnlockParameter& parameter, engine::Handler<> closeCB = {});
    void Close();
    void disabled() override { Close(); }  // whoever closes all screens must not stop the queue

  private:
    static UnlockAnimationController* Open(const UnlockParameter& parameter);

    inline static engine::Ref<UnlockAnimationController> handlingController;

    engine::Ref<engine::Label> hintLabel;
    engine::Handler<> closeCB;

    FIELDS(UnlockAnimationController, engine::Component, hintLabel)
    ACTIONS(Close)
};
