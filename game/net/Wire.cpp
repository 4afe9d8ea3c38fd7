/*
 * Builds and takes apart the bodies of requests and answers. A reply is put in Base64 into an
 * `output` object, which is enciphered and becomes the `result` of the envelope; ReadResult undoes
 * these steps in reverse. The command and the session key together decide the cipher, so writer
 * and reader must be given the same ones. Input that can't be read yields no value, while unfit
 * settings throw as soon as something is to be enciphered with them.
 */
#include "game/net/Wire.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "engine/base/Cipher.h"
#include "engine/base/Settings.h"
#include "game/foundation/DeEncode.h"

namespace Wire {
namespace {

using engine::settings;

// A command that isn't listed here needs a session, so a new one without a session must be added.
constexpr std::string_view sessionless[] = {
    "UseTransferID",    "GetClientInfo", "CheckTransferStatus", "GetUserInfoForNivrosa",
    "GetClientDataMD5", "CheckCaptcha",  "GetServerTime",       "CreateSession"};

std::string EncipherFixed(std::string_view text) {
    auto cipher =
        DeEncode::EncryptString(text, settings().text("server.cryptKey"), settings().text("server.cryptIV"));
    if (!cipher) throw std::invalid_argument("the settings server.cryptKey and server.cryptIV are unfit");
    return std::move(*cipher);
}

std::optional<std::string> DecipherFixed(std::string_view cipher) {
    return DeEncode::Decrypt(cipher, settings().text("server.cryptKey"), settings().text("server.cryptIV"));
}

std::string EncipherResult(std::string_view command, std::string_view result, std::string_view sessionKey) {
    // A handshake uses the fixed key even if a session key is given, as it serves to get a session
    // in the first place. DecipherResult must make the same choices in the same order.
    if (IsHandshake(command)) return EncipherFixed(result);
    return sessionKey.empty() ? engine::base64Encode(result) : DeEncode::EncryptFast(result, sessionKey);
}

std::optional<std::string> DecipherResult(std::string_view command, std::string_view result,
                                          std::string_view sessionKey) {
    if (IsHandshake(command)) return DecipherFixed(result);
    return sessionKey.empty() ? engine::base64Decode(result) : DeEncode::DecryptFast(result, sessionKey);
}

// Base64 needs no escapes, so it can be put between quotes as it is.
std::string ObjectOf(std::string_view key, std::string_view base64) {
    // Doubled braces are literal ones in fmt: "output" and "e30=" give {"output":"e30="}. The key
    // isn't escaped either.
    return fmt::format(R"({{"{}":"{}"}})", key, base64);
}

std::string ResultOf(std::string_view reply) {
    return ObjectOf("output", engine::base64Encode(reply));
}

template <class T>
std::optional<T> Read(std::string_view json) {
    T value;
    if (!engine::readJson(json, value).hasValue()) return std::nullopt;
    return value;
}

}  // namespace

bool NeedsSession(std::string_view command) {
    return std::ranges::find(sessionless, command) == std::end(sessionless);
}

bool IsHandshake(std::string_view command) {
    return command == "CreateSession" || command == "CheckCaptcha";
}

std::string WriteRequest(std::string_view paramJson, const std::string& sessionID,
                         std::string_view sessionKey) {
    // Without a session only `param` is written. The parameters then use the fixed key, unlike a
    // reply without a session, which is merely put into Base64.
    if (sessionKey.empty()) return ObjectOf("param", EncipherFixed(paramJson));
    return engine::writeJson(Request{sessionID, DeEncode::EncryptFast(paramJson, sessionKey)});
}

std::optional<Request> ReadRequest(std::string_view body) {
    return Read<Request>(body);
}

std::optional<std::string> DecipherParam(std::string_view param, std::string_view sessionKey) {
    // Has to follow the choice in WriteRequest, which also goes by whether the session key is
    // empty.
    return sessionKey.empty() ? DecipherFixed(param) : DeEncode::DecryptFast(param, sessionKey);
}

std::string WriteReply(std::string_view command, std::string_view reply, std::string_view sessionKey) {
    // The reply {} becomes "e30=" in Base64, then {"output":"e30="}, and that text is enciphered
    // as the `result`.
    return ObjectOf("result", EncipherResult(command, ResultOf(reply), sessionKey));
}

std::string WriteSession(std::string_view sessionID, const std::string& sessionKey) {
    // Only the id is put into Base64, because ReadResult decodes the id but takes the key as it
    // is.
    const RESTResponse::Result session{"", engine::base64Encode(sessionID), sessionKey};
    return ObjectOf("result", EncipherFixed(engine::writeJson(session)));
}

std::string WriteError(const std::string& error) {
    // An error may hold quotes, so it is written as JSON; writeJson brings the surrounding quotes
    // along, which is why the pattern has none.
    return fmt::format(R"({{"error":{}}})", engine::writeJson(error));
}

std::optional<RESTResponse> ReadEnvelope(std::string_view body) {
    return Read<RESTResponse>(body);
}

std::optional<RESTResponse::Result> ReadResult(std::string_view command, std::string_view result,
                                               std::string_view sessionKey) {
    const auto text = DecipherResult(command, result, sessionKey);
    auto read = text ? Read<RESTResponse::Result>(*text) : std::nullopt;
    if (!read) return std::nullopt;
    auto output = engine::base64Decode(read->output);
    auto sessionID = engine::base64Decode(read->sessionID);
    // One undecodable part voids the whole result, so a caller never gets half of a session.
    if (!output || !sessionID) return std::nullopt;
    return RESTResponse::Result{std::move(*output), std::move(*sessionID), std::move(read->sessionKey)};
}

std::string EncodeNotice(std::string_view reply) {
    // The same form as the `result` of a reply without a session, which lets DecodeNotice use
    // ReadResult.
    return engine::base64Encode(ResultOf(reply));
}

std::string DecodeNotice(std::string_view text) {
    // Every answer is tried, and some have megabytes: most show by their first letters that they are none.
    const std::string beginning = engine::base64Decode(text.substr(0, 4)).value_or("");
    // Also true for an empty beginning, where nothing is found, so short or undecodable text ends
    // here.
    if (beginning.find_first_of("{ \t\r\n") != 0) return "";
    // The empty command is no handshake and the empty key means no session, which together select
    // plain Base64.
    auto notice = ReadResult("", text, "");
    return notice ? std::move(notice->output) : "";
}

std::string EncipherDomain(std::string_view address) {
    const auto cipher =
        engine::aesGcmEncrypt(address, settings().text("proxy.aesHash"), settings().text("proxy.aesIV"));
    if (!cipher) throw std::invalid_argument("the settings proxy.aesHash and proxy.aesIV are unfit");
    std::string text = engine::base64Encode(*cipher);
    // Changes Base64 into its URL-safe form without padding: "a+/=" becomes "a-_". The reader has
    // to restore both before decoding.
    std::erase(text, '=');
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

}  // namespace Wire
