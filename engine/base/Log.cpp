#include "engine/base/Log.h"

#include <cstdio>
#include <fmt/format.h>
#include <mutex>
#include <utility>

namespace engine {
namespace {

std::mutex handlerMutex;

LogHandler& currentHandler() {
    static LogHandler handler;
    return handler;
}

void writeToStandardError(LogKind kind, std::string_view text) {
    static constexpr const char* names[] = {"info", "warning", "error", "exception"};
    fmt::print(stderr, "{}: {}\n", names[static_cast<int>(kind)], text);
}

void log(LogKind kind, std::string_view text) {
    // The handler runs outside the lock: it may log or replace itself.
    LogHandler handler;
    {
        std::lock_guard lock(handlerMutex);
        handler = currentHandler();
    }
    handler ? handler(kind, text) : writeToStandardError(kind, text);
}

}  // namespace

void logInfo(std::string_view text) {
    log(LogKind::Information, text);
}
void logWarning(std::string_view text) {
    log(LogKind::Warning, text);
}
void logError(std::string_view text) {
    log(LogKind::Error, text);
}
void logException(std::string_view text) {
    log(LogKind::Exception, text);
}

LogHandler setLogHandler(LogHandler handler) {
    std::lock_guard lock(handlerMutex);
    return std::exchange(currentHandler(), std::move(handler));
}

}  // namespace engine
