#pragma once

#include <functional>
#include <string>

#include "engine/scene/Object.h"
#include "game/shell/CommandData.h"

// Carries out commands: refuses a locked one with its reason, else opens its screen (see Destination.h),
// presets it and shows it. Each feature adds the presets of its screens when it starts.
namespace CommandManager {

void Execute(const CommandData& command);
void Execute(const std::string& json);
// Why the command cannot run now; "" if it can.
std::string PrecheckCanExecute(const CommandData& command);
bool IsOpen(const CommandData& command);  // its screen is, perhaps below others: executing it does nothing

// A type may have several presets, one for each class of screen that it leads to. They run in the order in
// which they were added, while the screen is still hidden:
//
//     CommandManager::AddPreset<UITaskPanel>(CommandType::TASK, [](UITaskPanel& panel, const CommandData& c)
//     {
//         panel.PresetSelect(c.param1, c.param2);
//     });
using Preset = std::function<void(engine::Object& screen, const CommandData&)>;
void AddPreset(CommandType type, Preset preset);

template <class Screen>
void AddPreset(CommandType type, std::function<void(Screen&, const CommandData&)> preset) {
    AddPreset(type, Preset([preset](engine::Object& screen, const CommandData& command) {
                  if (auto* component = screen.get<Screen>()) preset(*component, command);
              }));
}

// For a type that does something in place of opening a screen: CASHIER_BUTTON, MOBUP.
void SetAction(CommandType type, std::function<void(const CommandData&)> action);

}  // namespace CommandManager
