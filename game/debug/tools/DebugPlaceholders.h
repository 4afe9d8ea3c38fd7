#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"

// Components that developers' scenes may name. In this edition their operations do nothing.

// A console for the log on the screen.
class DebugLogVellumController : public engine::Component {
  public:
    static inline bool TutorialDebugFlag = false;  // a story's preview has opened a tutorial

    void ClearLog() {}
    void ToggleConsole() {}
    void CloseConsole() {}
    void PrevPage() {}
    void NextPage() {}
    void OpenStory() {}

  private:
    engine::Ref<engine::Label> currentPageLabel, maxPageLabel;
    engine::Ref<engine::ScrollView> scrollView;
    engine::Ref<engine::Object> consoleRoot;
    std::vector<std::string> currentLogs;
    int logPerPage = 30, currentPage = 0, maxPage = 0;

    FIELDS(DebugLogVellumController, Component, currentPageLabel, maxPageLabel, scrollView, consoleRoot,
           currentLogs, logPerPage, currentPage, maxPage)
    ACTIONS(ClearLog, ToggleConsole, CloseConsole, PrevPage, NextPage, OpenStory)
};

class LobbyExtraMenu : public engine::Component {
  public:
    std::string BattleReplayRawData;

    void BattleReplay() {}

    FIELDS(LobbyExtraMenu, Component, BattleReplayRawData)
    ACTIONS(BattleReplay)
};

class SpinePreviewer : public engine::Component {
    FIELDS(SpinePreviewer, Component)
};

namespace DebugStuff {

class DebugLog : public engine::Component {
    FIELDS(DebugLog, Component)
};

}  // namespace DebugStuff
