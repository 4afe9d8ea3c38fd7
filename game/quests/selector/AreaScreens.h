#pragma once

#include <map>
#include <string>

#include "engine/scene/Object.h"

// The intros, maps and empty-list pictures behind the quest selector: each is loaded once, and one shows at a
// time.
class AreaScreens {
  public:
    // None, and nothing changes, for an empty name.
    engine::Object* Show(const std::string& bundle, const std::string& asset, engine::Object* root);
    void HideAll();

  private:
    std::map<std::string, engine::Ref<engine::Object>> prefabList;
};
