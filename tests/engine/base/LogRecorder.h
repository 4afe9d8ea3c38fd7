/*
 * Puts its own handler in place of the current one and sets the former back at the end, so nested
 * recorders must end in reverse order.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

// Collects what is logged while it lives, one text a line.
struct LogRecorder {
    std::vector<std::string> lines;
    std::vector<engine::LogKind> kinds;

    LogRecorder() {
        before = engine::setLogHandler([this](engine::LogKind kind, std::string_view text) {
            kinds.push_back(kind);
            lines.emplace_back(text);
        });
    }
    ~LogRecorder() { engine::setLogHandler(before); }
    // The handler holds the address of this object, so a copy would not receive any lines.
    LogRecorder(const LogRecorder&) = delete;
    LogRecorder& operator=(const LogRecorder&) = delete;

  private:
    engine::LogHandler before;
};
