#pragma once

#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/widgets/Rect.h"

namespace engine {
class Object;
}

namespace RBattleSystem::Client {

// Keeps all texts over the field apart, so that everybody can read them. Its rooms are those of the screen,
// in units of the design.
class PopUpRooms {
  public:
    static PopUpRooms& current();

    // Moves a pop-up, which lies where and as large as it will come to rest, into the screen and up until it
    // covers none of its siblings nor of `alsoTaken`, and unless that is far, no other text either.
    void Settle(engine::Object& popUp, std::vector<engine::Rect> alsoTaken = {});

  private:
    std::vector<std::pair<engine::Ref<engine::Object>, engine::Rect>> rooms;  // of those that are shown
};

}  // namespace RBattleSystem::Client
