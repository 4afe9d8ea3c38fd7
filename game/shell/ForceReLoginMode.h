#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/shell/MySceneManager.h"

namespace engine {
class Label;
}
class UIPopUp_;

// The scene that tells the player why the session has ended, and leads back to the title.
class ForceReLoginMode : public engine::Component {
  public:
    // Whoever opens the scene writes both.
    inline static std::string reason;
    inline static MySceneManager::Type GoScene = MySceneManager::Type::NONE;

    void ClickOK();

    void created() override;

  private:
    static void Reset();
    engine::Routine<> _ClickOK();
    void Leave();

    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<engine::Label> title, msg;
    bool isLeaving = false;
    bool isUpdatingUserData = false;

    FIELDS(ForceReLoginMode, engine::Component, MsgBox, title, msg)
    ACTIONS(ClickOK)
};
