// What the first scene holds in editions that show no logo.
#pragma once

#include <string>

#include "engine/widgets/Label.h"

// Goes to the title once the analytics service has checked what it needs of the device.
class InitialForZavoZividu : public engine::Component {
  public:
    void Finished();

    void enabled() override;

  private:
    void OnChecked(const std::string& status);

    FIELDS(InitialForZavoZividu, engine::Component)
    ACTIONS(Finished)
};

// The web edition's: goes to the title at once.
class NivrosaWebInitial : public engine::Component {
  public:
    void ShowMessage(const std::string& msg);  // for the page that hosts the game

    void started() override;

  private:
    engine::Ref<engine::Label> message;

    FIELDS(NivrosaWebInitial, engine::Component, message)
    ACTIONS(ShowMessage)
};
