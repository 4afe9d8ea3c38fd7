#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

// Shows pages one after the other, each for its time, and then loads a scene. A key or a touch skips them.
class SplashSceneManager : public engine::Component {
  public:
    void Skip() { index = NO_PAGE; }

    void started() override;
    void frame() override;

  private:
    static constexpr int NO_PAGE = -1;

    void Next();
    void ShowPage();

    std::vector<engine::Ref<engine::Object>> splashList;
    std::vector<float> splashTimeList;  // the seconds that are left
    std::vector<bool> splashDisabledList;
    bool isInactiveLastSplash = false;
    std::string nextSceneName;
    int index = NO_PAGE;

    FIELDS(SplashSceneManager, engine::Component, splashList, splashTimeList, splashDisabledList,
           isInactiveLastSplash, nextSceneName)
    ACTIONS(Skip)
};
