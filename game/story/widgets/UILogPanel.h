#pragma once

#include "engine/assets/Asset.h"
#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class AudioClip;
class AudioSource;
class Container;
class Label;
class ScrollBar;
}  // namespace engine

// A line or a choice in a story's log.
class UILogObject : public engine::Component {
  public:
    void Setup(const std::string& name, const std::string& content, const std::string& cv);
    void ReplayCV();
    void SetTextAlpha(float alpha);

  private:
    engine::Ref<engine::Label> NameLabel, Label;
    std::string cv;
    engine::Ref<engine::Object> cvButton;
    engine::Ref<engine::AudioSource> CV_Player;
    engine::AssetPtr<engine::AudioClip> cvClip;

    FIELDS(UILogObject, Component, NameLabel, Label, cvButton, CV_Player)
    ACTIONS(ReplayCV)
};

// All that was said and chosen in a story so far. It opens at its end.
class UILogPanel : public engine::Component {
  public:
    engine::Handler<> closeCB;

    void Add(const std::string& name, const std::string& log, const std::string& cv);
    void Clear();
    void Close();

    void enabled() override { start(ShowNewest()); }

  private:
    engine::Routine<> ShowNewest();
    void SetTextAlpha(float alpha);

    std::vector<engine::Ref<UILogObject>> UILogObjects;  // the oldest first
    engine::Ref<UILogObject> UILogObjectTemplate;
    engine::Ref<engine::Container> Grid;
    engine::Ref<engine::ScrollBar> Scroll;

    FIELDS(UILogPanel, Component, UILogObjectTemplate, Grid, Scroll)
    ACTIONS(Close)
};
