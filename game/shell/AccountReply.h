#pragma once

#include <string>

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/FailureDialog.h"

// A reply on the way to the lobby, with the texts that tell the player what went wrong.
template <class Reply>
struct AccountReply : Reply {
    explicit AccountReply(const ServerResponseObject& response)
        : failure(ServerAPI::ReadReply(response, engine::typeOf<Reply>, static_cast<Reply*>(this))) {}

    bool IsLost() const { return failure == ServerAPI::CONNECT || failure == ServerAPI::RESULT_EMPTY; }
    bool IsRead() const { return failure == ServerAPI::NO_ERROR; }
    bool IsAccepted() const { return IsRead() && this->errorCode >= 0; }

    std::string LostText(const std::string& operationKey) const {
        return FailureDialog{.lost = operationKey}.Text(failure, "");
    }
    std::string ServerText() const { return IsRead() ? LanguageLoader::ProcessString(this->result) : ""; }
    // The caption and, below it, the server's reason if it gave one.
    std::string RefusalText(const std::string& key) const {
        return Caption::Get(key) + (IsRead() ? "\n" + ServerText() : "");
    }

    const ServerAPI::ERROR failure;
};
