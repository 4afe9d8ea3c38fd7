#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/foundation/EventNote.h"

namespace engine {
class Label;
}

class ButtonControllerDataByServer;
class InvisibleButtonInformation;
class Localizer_Vellum2D;

// Shows its object only when the row of its key in InvisibleButtonData says so. It decides once.
class InvisibleButton : public engine::Component {
  public:
    std::string key;

    void created() override;
    void SetTimeHint(const std::string& content);

  protected:
    // Whether the button shows by this row; it also writes until when.
    bool Decide(const InvisibleButtonInformation* row);

  private:
    engine::Ref<engine::Label> restTime;

    FIELDS(InvisibleButton, engine::Component, restTime, key)
};

// The same by the server's setting. It decides anew after each merge, so a hidden one can come back.
class ButtonControllerByServer : public InvisibleButton {
  public:
    void created() override;
    void enabled() override { Refresh(); }
    void destroyed() override;
    void ShowMessageBox();

  private:
    void Refresh();

    engine::Ref<Localizer_Vellum2D> picture;
    std::shared_ptr<ButtonControllerDataByServer> controllerData;
    EventNote::Handler afterMerge;

    FIELDS(ButtonControllerByServer, InvisibleButton, picture)
    ACTIONS(ShowMessageBox)
};
