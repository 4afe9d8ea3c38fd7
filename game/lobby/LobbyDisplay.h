#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
class Object;
class Picture;
class Widget;
}  // namespace engine
class Card;
class CharacterPicture;
class MobileScreenOrientation;
class UIViewAnimate;

// What the hub shows behind its screens: one of the player's characters, who speaks, and the background.
class LobbyDisplay : public engine::Referable {
  public:
    inline static int CardDisplayIndex = 0;
    inline static int indexStatus = 0;  // see rules/CharacterStepping.h

    explicit LobbyDisplay(engine::Component& host) : host(host) {}  // its routines end with the host

    // -- Set in the scene --
    engine::Ref<engine::Object> CGRoot, changeCV_prev, changeCV_next;
    engine::Ref<UIViewAnimate> CGRenderView;
    engine::Ref<engine::Picture> BG;
    engine::Ref<engine::Widget> CG, CVTrigger, CVWidget;
    engine::Ref<engine::Label> CVNameLabel, CVMessageLabel;
    engine::Ref<CharacterPicture> lobbyCard;  // without it the character is a full-size picture
    engine::Ref<MobileScreenOrientation> gyro;

    static bool KeepsItsCharacter();
    void RefreshLobbyCard(int type);  // 0 any, 1 previous, 2 next, 3 first, -1 the same
    void InitializeLobbyChar();
    void ChangeLobbyDisplay(engine::Handler<> changed);  // lets the player choose the characters

    void CV();
    void ForceStopCV();
    void GreetOrFallSilent();

    void UpdateLobbyDefaultView();
    void UpdateBG();
    bool IsBackgroundOnItsWay() const;

  private:
    void ShowCharacter(const Card& card);
    void SetupCVPopUpTarget();

    engine::Component& host;
    engine::Ref<CharacterPicture> CVTarget;

    FIELDS(LobbyDisplay, void, CGRoot, changeCV_prev, changeCV_next, CGRenderView, BG, CG, CVTrigger,
           CVWidget, CVNameLabel, CVMessageLabel, lobbyCard, gyro)
};
