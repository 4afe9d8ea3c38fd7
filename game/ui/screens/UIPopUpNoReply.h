#pragma once

#include "game/net/MessagePopUp.h"
#include "game/ui/screens/UIPopUp_.h"

namespace engine {
class ClipPlayer;
}

// The toast: a message without buttons that fades by itself.
class UIPopUpNoReply : public UIPopUp_, public MessagePopUp {
  public:
    // The scene's toast of that look, by default the configured one; made below `root` if there is one.
    static UIPopUpNoReply* InitUIPopUp(engine::Object* root = nullptr, const std::string& uiBundle = "",
                                       const std::string& uiAsset = "");

    static void Quick(const std::string& msg);  // nothing in a scene without one
    void QuickMsg(const std::string& msg);
    void ShowMessage(const std::string& text) override { QuickMsg(text); }

  private:
    engine::Ref<engine::ClipPlayer> animate;  // its first clip shows and fades the text

    FIELDS(UIPopUpNoReply, UIPopUp_, animate)
};
