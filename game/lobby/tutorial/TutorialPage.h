#pragma once

#include <string>

#include "engine/scene/Object.h"

class Pager;

// The screen of help pages. For a key without rows it shows its child that is named after the language.
class TutorialPage : public engine::Component {
  public:
    void SetPassiveFlag(const std::string& key) { flag = key; }  // what OnClk opens
    void OnClk();
    void Open(const std::string& key = "");
    void Close() { object()->setActive(false); }

  private:
    std::string flag;
    engine::Ref<Pager> page;

    FIELDS(TutorialPage, Component, flag, page)
    ACTIONS(SetPassiveFlag, OnClk, Open, Close)
};
