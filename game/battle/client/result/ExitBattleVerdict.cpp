#include "game/battle/client/result/ExitBattleVerdict.h"

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/ServerAPI.h"

ExitBattleVerdict JudgeExitBattle(const ServerResponseObject& response) {
    using Kind = ExitBattleVerdict::Kind;
    const auto message = [](const std::string& reason) {
        return Caption::Get("2_lobby_quest_exitBattle") + reason;
    };

    auto reply = std::make_shared<APIData::ExitBattleResult>();
    const ServerAPI::ERROR error =
        ServerAPI::ReadReply(response, engine::typeOf<APIData::ExitBattleResult>, reply.get());
    if (error != ServerAPI::NO_ERROR) {
        const char* reason = error == ServerAPI::CONNECT ? "error_connect" : "error_resultEmpty";
        return {Kind::Unanswered, message(Caption::Get(reason)), nullptr};
    }
    if (reply->errorCode >= 0) return {Kind::Accepted, "", reply};

    const Kind kind = reply->errorCode == ServerAPI::WARNING      ? Kind::TryAgain
                      : reply->errorCode == ServerAPI::BACK_LOBBY ? Kind::GiveUp
                                                                  : Kind::Refused;
    return {kind, message(LanguageLoader::ProcessString(reply->result)), reply};
}
