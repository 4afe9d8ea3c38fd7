#pragma once

#include <map>
#include <string>

#include "engine/scene/Object.h"

// A hint that disappears for good once the player has done what it points at.
class VCTutorial : public engine::Component {
  public:
    static void Done(const std::string& key);

    void started() override;
    void frame() override;

  private:
    inline static std::map<std::string, engine::Ref<VCTutorial>> keys;

    std::string Key;  // also of the player's setting that remembers it
    bool isDone = false;

    FIELDS(VCTutorial, Component, Key)
};
