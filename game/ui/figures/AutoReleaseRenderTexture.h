#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

// Gives a screen's render-texture scene back when the screen is destroyed.
class AutoReleaseRenderTexture : public engine::Component {
  public:
    std::string key;
    std::vector<engine::Ref<engine::Object>> realeaseChildWhenChangeKey;  // their children are what is shown

    void SetKey(std::string newKey);  // the old key is not given back

    void created() override;
    void destroyed() override;

  private:
    FIELDS(AutoReleaseRenderTexture, engine::Component, key, realeaseChildWhenChangeKey)
};
