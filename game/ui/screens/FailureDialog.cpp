/*
 * Turns an error code and the server's reason into a text, and shows it as a dialog, as a toast or
 * not at all. IsLost splits the codes into lost answers and refusals, and both the wording and the
 * question whether OK runs its handler start from that split.
 */
#include "game/ui/screens/FailureDialog.h"

#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/UIPopUpNoReply.h"

namespace {

bool Applies(FailureDialog::When when, int errorCode) {
    using enum FailureDialog::When;
    if (FailureDialog::IsLost(errorCode)) return when != SentToLobby;
    // A refusal with BACK_LOBBY runs the handler unless `when` is Lost; another refusal runs it
    // just for Always.
    return errorCode == ServerAPI::BACK_LOBBY ? when != Lost : when == Always;
}

}  // namespace

FailureDialog FailureDialog::Usual(const std::string& key, engine::Handler<> ok) {
    return {.lost = "2_lobby_" + key, .refused = "2_lobby_" + key + "_failed", .ok = std::move(ok)};
}

FailureDialog FailureDialog::Captioned(const std::string& caption, engine::Handler<> ok) {
    return {.lost = caption, .refused = caption + "Failed", .ok = std::move(ok)};
}

bool FailureDialog::IsLost(int errorCode) {
    // The codes run downwards: CONNECT is the upper end of the range and RESULT_UNREADABLE the
    // lower, and both belong to it.
    return errorCode <= ServerAPI::CONNECT && errorCode >= ServerAPI::RESULT_UNREADABLE;
}

std::string FailureDialog::Text(int errorCode, const std::string& errorRes) const {
    if (IsLost(errorCode))
        return (lost.empty() ? "" : Caption::Get(lost, subject)) +
               Caption::Get(errorCode == ServerAPI::CONNECT ? "error_connect" : "error_resultEmpty");
    if (refused.empty()) return errorRes.empty() ? Caption::Get("error_resultEmpty") : errorRes;
    // The line break comes with the reason, so a caption without one doesn't end in an empty line.
    return Caption::Get(refused, subject) + (errorRes.empty() ? "" : "\n" + errorRes);
}

void FailureDialog::Show(int errorCode, const std::string& errorRes) const {
    if (shown == Shown::Never) return;
    if (shown == Shown::AsToast) return UIPopUpNoReply::Quick(Text(errorCode, errorRes));
    UIPopUp_::Open(Caption::Get(title), Text(errorCode, errorRes), Applies(okActs, errorCode) ? ok : nullptr);
}
