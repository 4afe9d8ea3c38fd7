#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/HintBadge.h"

namespace engine {
class Label;
}

// A red dot that shows while its count is above 0 and its feature is not locked.
class HintUI : public engine::Component {
  public:
    int count = 0;

    void fixedStep() override { RefreshUI(); }
    virtual void RefreshUI();

  private:
    engine::Ref<engine::Object> relevantLocker;
    engine::Ref<engine::Label> countLabel;
    engine::Ref<engine::Object> ui;

    FIELDS(HintUI, engine::Component, relevantLocker, countLabel, ui, count)
};

// Its count is the hint counter of a key.
class HintUISetByKey : public HintUI, public HintBadge {
  public:
    std::string key;

    void SetKey(const std::string& newKey) override { key = newKey; }
    void RefreshUI() override;

  private:
    FIELDS(HintUISetByKey, HintUI, key)
};

// Its count is the largest of several hint counters.
class HintUISetByKeyList : public HintUI {
  public:
    std::vector<std::string> keyList;

    void RefreshUI() override;

  private:
    FIELDS(HintUISetByKeyList, HintUI, keyList)
};
