#pragma once

#include "engine/draw/Camera.h"

// The picture that covers the screen while scenes are switched. The first one stays for the whole run;
// without any, switches show nothing.
class UISceneLoading : public engine::Component {
  public:
    static UISceneLoading* Instance() { return ins; }
    static void Open() { Show(true); }
    static void Close() { Show(false); }

    void created() override;

    engine::Ref<engine::Camera> camera;  // its object is what is shown and hidden

  private:
    static void Show(bool isShown);

    inline static engine::Ref<UISceneLoading> ins;

    FIELDS(UISceneLoading, engine::Component, camera)
};
