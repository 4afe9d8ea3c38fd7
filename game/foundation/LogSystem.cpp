/*
 * Forwards the static calls to the panel in loggerUI, whose own methods skip a label or root that
 * is not set.
 */
#include "game/foundation/LogSystem.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"

void LogSystem::Msg(const std::string& msg) {
    if (loggerUI) loggerUI->LogMsg(msg);
}

void LogSystem::Open() {
    if (loggerUI) loggerUI->OpenUI();
}

void LogSystem::Close() {
    if (loggerUI) loggerUI->CloseUI();
}

void LogSystem::Clear() {
    if (loggerUI) loggerUI->ClearMsg();
}

void LogSystem::LogMsg(const std::string& msg) {
    if (!logLabel) return;
    const bool hasLineBreak = msg.find('\n') != std::string::npos;
    // The text grows until ClearMsg. A message without a line break is joined on with a space; one
    // with a break anywhere in it is added as it is.
    logLabel->setText(logLabel->text() + (hasLineBreak ? "" : " ") + msg);
    OpenUI();
}

void LogSystem::OpenUI() {
    // CloseUI switches off only uiRoot, so the component's own object stays active after a close.
    object()->setActive(true);
    if (uiRoot) uiRoot->setActive(true);
}

void LogSystem::CloseUI() {
    if (uiRoot) uiRoot->setActive(false);
}

void LogSystem::ClearMsg() {
    if (logLabel) logLabel->setText("");
}

void MiscUtilities::Log(const std::string& msg, const std::string& color) {
    engine::logInfo(color.empty() ? msg : "<color=" + color + ">" + msg + "</color>");
}
