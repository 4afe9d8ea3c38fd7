#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/widgets/Button.h"

namespace engine {
class AudioClip;
class Panel;
}  // namespace engine

// The game's button: it sounds, obeys the tutorial, can look locked, and takes no click in the frame in which
// it appeared or was clicked already.
class UIButton : public engine::Button {
  public:
    inline static const std::string DEFAULT_CLICK_SFX_NAME = "ui_click";
    inline static std::vector<engine::Ref<UIButton>> eventButtons;  // those with an id, for the tutorial

    std::string buttonID;

    bool playAudioSFX = true;
    engine::AssetPtr<engine::AudioClip> clickSFX;  // else the one named here, else the default
    std::string clickSFX_loadFromFile;

    engine::Ref<engine::Object> lockerHint;                    // shown while it is locked
    std::vector<engine::Ref<engine::Object>> sameColorWeight;  // greyed while it is locked

    bool interactionWithPanel = false;     // usable only while the panel is interactable
    engine::Ref<engine::Panel> rootPanel;  // none: the nearest above

    void RegisterID();  // for an id given while the button is shown
    void SetStateCustom(bool active, engine::Object* locker = nullptr,
                        const std::vector<engine::Ref<engine::Object>>& recoloured = {});

    bool isUsable() const override;
    void onClick() override;

    void created() override;
    void enabled() override;
    void destroyed() override;

  private:
    void PlayClickSound() const;

    int mIgnoreFrame = -1;

    FIELDS(UIButton, Button, buttonID, playAudioSFX, clickSFX, clickSFX_loadFromFile, lockerHint,
           sameColorWeight, interactionWithPanel, rootPanel)
};
