/*
 * Sorts the outcome of a call and shows it to the player. ReadReply rules out failed calls before
 * it parses the JSON, and both ProcessResponse and the callers of ProcessResponseFailed build on
 * the codes it tells apart. Failures end in a "uipop_system" dialog, whose closing callback
 * decides where the player goes next.
 */
#include "game/net/ServerAPI.h"

#include "engine/base/Log.h"
#include "engine/base/LogSecrets.h"
#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/NetHooks.h"

namespace ServerAPI {
namespace {

// The reply to a first login names a user id that nobody knows yet.
void KeepIdentityOutOfLog(std::string_view reply) {
    constexpr std::string_view key = R"("seqID":")";
    const size_t place = reply.find(key);
    if (place == reply.npos) return;
    reply.remove_prefix(place + key.size());
    // From `{"seqID":"ab12","x":1}` this takes `ab12`. Without a closing quote, find gives npos
    // and the whole rest is kept out.
    engine::keepOutOfLog(reply.substr(0, reply.find('"')));
}

// The device's log cuts long lines off.
void LogInPieces(std::string_view reply) {
    // Masking comes before cutting, since a secret split between two pieces would be recognised in
    // neither.
    const std::string masked = engine::withoutSecrets(reply);
    std::string_view text = masked;
    constexpr size_t pieceLength = 1000;
    while (!text.empty()) {
        const std::string_view piece = engine::utf16Prefix(text, pieceLength);
        engine::logWarning(piece);
        // Moves on by at least one byte, or an empty piece would keep the loop going for ever.
        text.remove_prefix(std::max<size_t>(piece.size(), 1));
    }
}

ERROR FailureOfCall(const ServerResponseObject& response) {
    if (response.IsFailed || response.IsDisconnect) return CONNECT;
    return response.Result.empty() ? RESULT_EMPTY : NO_ERROR;
}

}  // namespace

// NO_ERROR has to be zero, because the result of FailureOfCall is tested as a condition.
ERROR ReadReply(const ServerResponseObject& response, const engine::Type& type, void* into) {
    if (const ERROR failure = FailureOfCall(response)) return failure;
    const engine::JsonResult read = engine::readJson(response.Result, type, into);
    if (read.hasValue()) return NO_ERROR;
    CatchUp();
    if (!read.failed()) return RESULT_NULL;
    // Must come before both log calls, which may show parts of the reply.
    KeepIdentityOutOfLog(response.Result);
    engine::logError(read.message);
    LogInPieces(response.Result);
    return RESULT_UNREADABLE;
}

void ShowSystemMessage(const std::string& text, callback closed) {
    netHooks.dialogs.OpenPopUp(Caption::Get("uipop_system"), text, std::move(closed));
}

void ProcessResponse(const ServerResponseObject& response, engine::Handler<bool, const std::string&> endCB) {
    const auto reply = ReadReply<APIData::Response>(response);
    // Tested before errorCode: a forced re-login leaves for the title, and endCB is not called.
    if (reply && reply->reLogin)
        return ShowSystemMessage(LanguageLoader::ProcessString(reply->result), netHooks.scenes.SwitchToTitle);
    if (reply && reply->errorCode >= 0) return endCB(true, response.Result);
    endCB(false, "");
}

void ProcessResponseFailed(const ServerResponseObject& response, const APIData::Response* result,
                           const std::string& key, callback closeCB) {
    const ERROR failure = FailureOfCall(response);
    // A missing result without a failed call passes NO_ERROR on and so gets the plain "_failed"
    // text.
    if (failure || !result) return ProcessResponseFailed(failure, "", key, std::move(closeCB));
    ProcessResponseFailed(result->errorCode, LanguageLoader::ProcessString(result->result), key,
                          std::move(closeCB));
}

void ProcessResponseFailed(int errorCode, const std::string& errorRes, const std::string& key,
                           callback closeCB) {
    const std::string operation = "2_lobby_" + key;
    if (errorCode == CONNECT || errorCode == RESULT_EMPTY) {
        const std::string reason = Caption::Get(errorCode == CONNECT ? "error_connect" : "error_resultEmpty");
        ShowSystemMessage(Caption::Get(operation) + reason, std::move(closeCB));
    } else {
        // The callback survives only for BACK_LOBBY; after other refusals the dialog just closes.
        ShowSystemMessage(Caption::Get(operation + "_failed") + (errorRes.empty() ? "" : "\n" + errorRes),
                          errorCode == BACK_LOBBY ? std::move(closeCB) : nullptr);
    }
}

}  // namespace ServerAPI
