#pragma once

#include <functional>
#include <string_view>

namespace engine {

enum class LogKind { Information, Warning, Error, Exception };

using LogHandler = std::function<void(LogKind kind, std::string_view text)>;

// Everything that is logged goes through one handler; without one of its own the program writes to the
// standard error stream. Any thread may log.
void logInfo(std::string_view text);
void logWarning(std::string_view text);
void logError(std::string_view text);
void logException(std::string_view text);

// Returns the handler that stood before, so that a test can put it back. An empty one brings back the
// standard output.
LogHandler setLogHandler(LogHandler handler);

}  // namespace engine
