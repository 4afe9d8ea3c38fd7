#include "server/game/Answers.h"

#include <fmt/format.h>

#include "engine/base/Number.h"

namespace server {

namespace {

std::string folderOf(const std::string& uid) {
    return "answers/" + uid;
}

}  // namespace

void keepAnswer(Call& call, const std::string& document, const Answer& answer) {
    constexpr size_t kept = 50;  // a client sends only its last commands again
    call.store.dropOldest(folderOf(call.senderUID), kept - 1);
    call.store.open<Answer>(document) = answer;
}

std::string documentOfAnswer(const Call& call, std::string_view command) {
    const std::optional<int> token = engine::parseInt(call.get<engine::JsonValue>("token").text());
    return token ? fmt::format("{}/{}_{}", folderOf(call.senderUID), command, *token) : "";
}

void forgetAnswers(Call& call, const std::string& uid) {
    call.store.dropFolder(folderOf(uid));
}

}  // namespace server
