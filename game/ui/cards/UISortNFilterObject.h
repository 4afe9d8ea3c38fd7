#pragma once

#include <string>

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIButton.h"

// One choice among several: a sort key, a filter or a tab. It hides itself until it knows what it stands for.
class UISortNFilterObject : public BaseScrollViewObject {
  public:
    engine::Ref<UIButton> btn;
    engine::Ref<engine::Label> typeLabel;
    engine::Ref<engine::Sprite> typeIcon;
    engine::Ref<engine::Picture> typeTexture;  // the banner of a task group
    engine::Ref<engine::Object> isSelectThis;
    bool isThis = false;      // it is chosen
    std::string displayType;  // its family, which names its caption and icon: "sort", "filter", "card" …
    std::string key;          // "key@text" brings its own caption
    engine::Handler<const std::string&> cb;

    void OnClk() { cb(std::string(key)); }  // a copy: the call may fill this row anew
    virtual void RefreshUI();

    void enabled() override;

  private:
    std::string Name() const;
    void ShowIcon();
    void ShowBanner();

    FIELDS(UISortNFilterObject, BaseScrollViewObject, btn, typeLabel, typeIcon, typeTexture, isSelectThis,
           displayType)
    ACTIONS(OnClk, RefreshUI)
};
