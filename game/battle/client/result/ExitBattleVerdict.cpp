/*
 * Turns the raw server answer into a verdict in two stages: first whether it could be read at all,
 * then what its errorCode says.
 */
#include "game/battle/client/result/ExitBattleVerdict.h"

#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/FailureDialog.h"

ExitBattleVerdict JudgeExitBattle(const ServerResponseObject& response) {
    using Kind = ExitBattleVerdict::Kind;
    const FailureDialog failure{.lost = "2_lobby_quest_exitBattle", .refused = "2_lobby_quest_exitBattle"};

    auto reply = std::make_shared<APIData::ExitBattleResult>();
    const ServerAPI::ERROR error =
        ServerAPI::ReadReply(response, engine::typeOf<APIData::ExitBattleResult>, reply.get());
    // The verdict carries no reply here, so callers must test the pointer; past this line it is
    // set.
    if (error != ServerAPI::NO_ERROR) return {Kind::Unanswered, failure.Text(error, ""), nullptr};
    if (reply->errorCode >= 0) return {Kind::Accepted, "", reply};

    // A code of -7, for example, matches neither constant and becomes Refused.
    const Kind kind = reply->errorCode == ServerAPI::WARNING      ? Kind::TryAgain
                      : reply->errorCode == ServerAPI::BACK_LOBBY ? Kind::GiveUp
                                                                  : Kind::Refused;
    return {kind, failure.Text(error, LanguageLoader::ProcessString(reply->result)), reply};
}
