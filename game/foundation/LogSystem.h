#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

// A log on the screen, for development. The static operations do nothing until a panel is made `loggerUI`.
class LogSystem : public engine::Component {
  public:
    static inline engine::Ref<LogSystem> loggerUI;

    static void Msg(const std::string& msg);
    static void Open();
    static void Close();
    static void Clear();

    engine::Ref<engine::Object> uiRoot;
    engine::Ref<engine::Label> logLabel;

    void LogMsg(const std::string& msg);  // also opens the panel
    void OpenUI();
    void CloseUI();
    void ClearMsg();

    FIELDS(LogSystem, engine::Component, uiRoot, logLabel)
    ACTIONS(OpenUI, CloseUI, ClearMsg)
};

namespace MiscUtilities {

// A line of the log, in a colour if one is named.
void Log(const std::string& msg, const std::string& color = "");

}  // namespace MiscUtilities
