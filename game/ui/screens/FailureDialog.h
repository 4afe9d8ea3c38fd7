#pragma once

#include <string>

#include "engine/base/Handler.h"

// How the player is told that a command has failed. They all look alike and differ in their captions and in
// what OK does. An answer that can't be read counts as an empty one, and the text is never blank.
struct FailureDialog {
    enum class Shown { AsDialog, AsToast, Never };
    // After which failures OK runs `ok`. "Lost" is no answer or none that can be read.
    enum class When { Always, Lost, LostOrSentToLobby, SentToLobby };

    std::string lost = {};     // the caption before "error_connect" or "error_resultEmpty", if any
    std::string refused = {};  // the caption above the server's reason, if any
    engine::Handler<> ok = {};
    When okActs = When::LostOrSentToLobby;
    Shown shown = Shown::AsDialog;
    std::string title = "uipop_system";
    std::string subject = {};  // fills "{0}" in both captions

    // "2_lobby_" + key, and that + "_failed": the texts of ServerAPI::ProcessResponseFailed.
    static FailureDialog Usual(const std::string& key, engine::Handler<> ok = {});
    // `caption`, and `caption` + "Failed".
    static FailureDialog Captioned(const std::string& caption, engine::Handler<> ok = {});
    static FailureDialog Silent() { return {.shown = Shown::Never}; }

    static bool IsLost(int errorCode);

    std::string Text(int errorCode, const std::string& errorRes) const;
    void Show(int errorCode, const std::string& errorRes) const;
};
