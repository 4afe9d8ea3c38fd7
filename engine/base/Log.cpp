/*
 * Sends each line, masked first, to the handler that is set or else to the standard error stream.
 * The four public log functions differ in the kind they pass to `log`, which masks, copies the
 * handler and calls the copy. One mutex guards both the handler and the set of secrets.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <fmt/format.h>
#include <mutex>
#include <set>
#include <utility>

#include "engine/base/LogSecrets.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

std::mutex handlerMutex;

LogHandler& currentHandler() {
    static LogHandler handler;
    return handler;
}

std::set<std::string>& secrets() {
    static std::set<std::string> all;
    return all;
}

void writeToStandardError(LogKind kind, std::string_view text) {
    // Indexed by the value of `LogKind`, so the order must match the enumeration.
    static constexpr const char* names[] = {"info", "warning", "error", "exception"};
    fmt::print(stderr, "{}: {}\n", names[static_cast<int>(kind)], text);
}

void log(LogKind kind, std::string_view line) {
    // Done before the lock below is taken: `withoutSecrets` locks the same mutex, which can't be
    // locked twice by one thread.
    const std::string text = withoutSecrets(line);
    // The handler runs outside the lock: it may log or replace itself.
    LogHandler handler;
    {
        std::lock_guard lock(handlerMutex);
        handler = currentHandler();
    }
    handler ? handler(kind, text) : writeToStandardError(kind, text);
}

}  // namespace

void keepOutOfLog(std::string_view secret) {
    constexpr size_t shortest = 6;
    const std::lock_guard lock(handlerMutex);
    // A text of 5 bytes is ignored, one of 6 is taken; the set drops duplicates.
    if (secret.size() >= shortest) secrets().emplace(secret);
}

std::string withoutSecrets(std::string_view text) {
    std::string masked(text);
    const std::lock_guard lock(handlerMutex);
    for (const std::string& secret : secrets()) masked = replaceAll(masked, secret, "***");
    return masked;
}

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
