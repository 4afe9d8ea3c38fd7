// What the title's menu does with the account and the downloads. Each ends at the start button or in a new
// visit.
#include "game/shell/title/TitleMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/AssetBundleManager.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/AccountTransfer.h"
#include "game/shell/DownloadedContent.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// -- Transfer: the question --

void TitleMode::TransferAccount() {
    // Takes the start button away for the whole transfer; the refusals and failures below give it
    // back through RetryLogin(). The question is a method of its own so that AskAgain() can repeat
    // it.
    CanLoginNow(false);
    ToTransferAccount();
}

void TitleMode::ToTransferAccount() {
    const UIPopUpInputData id = AccountTransfer::IDField();
    const std::string caption = Caption::Get("2_lobby_system_TransferIDUsing");
    const std::string msg = engine::compose(Caption::Get("0_title_useTransferID_msg"), id.limit);
    const Action no{this, &TitleMode::RetryLogin};
    // The password decides which box opens, and with it which handler gets the input; both
    // handlers meet in HandleTakeOver().
    if (AccountTransfer::NeedsPassword())
        DoubleInputBox->Msg(caption, msg, {this, &TitleMode::TransferWithPasswordYes}, no, id,
                            AccountTransfer::PasswordField());
    else
        InputBox->Msg(caption, msg, {this, &TitleMode::TransferAccountYes}, no, id);
}

void TitleMode::TransferAccountYes(std::string id) {
    // An empty ID is caught here, before any request is sent.
    if (id.empty()) return AskAgain("0_title_useTransferID_hint_value_empty");
    HandleTakeOver(id, "");
}

void TitleMode::TransferWithPasswordYes(std::string id, std::string password) {
    if (id.empty()) return AskAgain("0_title_useTransferID_hint_value_empty");
    if (password.empty()) return AskAgain("0_title_useTransferPassword_hint_value_empty");
    HandleTakeOver(id, password);
}

// Confirming the hint opens the input box again, while declining gives the transfer up and returns
// to the start button.
void TitleMode::AskAgain(const std::string& hintKey) {
    UIPopUp_::Open(Caption::Get("2_lobby_system_TransferIDUsing"), Caption::Get(hintKey),
                   {this, &TitleMode::ToTransferAccount}, Action{this, &TitleMode::RetryLogin});
}

// -- Transfer: server and platform --

void TitleMode::HandleTakeOver(const std::string& id, const std::string& password) {
    engine::logInfo("transfer id: ");  // without it: whoever reads the log could take the account
    // Kept in members because the status check and the platform's page may lie between this point
    // and UseTransferID(), and their handlers do not carry the ID or password.
    transferID = id;
    transferPassword = password;
    // Without a takeover page the ID is used at once. Otherwise the server checks it first, then
    // the platform's page opens, and its success leads to UseTransferID().
    if (!PlatformSDKManager::CanTakeOver()) return UseTransferID();
    ServerAPI::CheckTransferStatus(id, {this, &TitleMode::CheckTransferStatusCB}, password);
}

void TitleMode::CheckTransferStatusCB(const Response& response) {
    const AccountReply<APIData::Response> reply(response);
    // A lost reply says nothing about the ID, so the platform's login is kept; a refusal goes
    // through FailTransfer(), which logs out.
    if (reply.IsLost()) return ShowFailure(AccountTransfer::FailureOf(reply));
    if (!reply.IsAccepted()) return FailTransfer(AccountTransfer::FailureOf(reply));
    PlatformSDKManager::OpenTakeoverPage({this, &TitleMode::TakeoverPageCB});
}

void TitleMode::TakeoverPageCB(const std::string& error) {
    if (!error.empty()) return FailTransfer(error);
    UseTransferID();
}

void TitleMode::UseTransferID() {
    ServerAPI::UseTransferID(transferID, {this, &TitleMode::UseTransferIDCB}, "", transferPassword);
}

void TitleMode::UseTransferIDCB(const Response& response) {
    const AccountReply<APIData::UseTransferResult> reply(response);
    if (!reply.IsAccepted()) return FailTransfer(AccountTransfer::FailureOf(reply));
    // The new account's IDs replace the old ones before the return to the title, where the next
    // visit shows the public ID from this cache.
    ClientData::instance().UpdateLocalDataCache(reply.seqID, reply.publicID,
                                                PlatformSDKManager::GetGameAccount());
    // Makes ResetInfo() skip its reset once, so the next visit keeps the client state that was
    // just updated.
    isFirstTime = true;
    ShowDialog(Caption::Get("0_title_useTransferID_resultSuccess"), ReturnToTitle);
}

// The next login is to begin at the platform's page.
void TitleMode::FailTransfer(const std::string& text) {
    // The null handler means that the result is not awaited; the failure is shown right away.
    if (PlatformSDKManager::CanTakeOver()) PlatformSDKManager::Logout(nullptr);
    ShowFailure(text);
}

// -- Logout --

void TitleMode::SDK_LogoutAccount() {
    // Nothing has changed at this point, so a short message is enough and the start button stays
    // as it is.
    if (!PlatformSDKManager::CanLogout())
        return MsgNoReply->QuickMsg(Caption::Get("0_title_logout_failed_noBindAccount"));
    CanLoginNow(false);
    PlatformSDKManager::Logout({this, &TitleMode::SDK_LogoutAccountCB});
}

void TitleMode::SDK_LogoutAccountCB(const std::string& error) {
    if (!error.empty()) {
        // After a failed logout the cached IDs are kept and the player can start with the same
        // account.
        MsgNoReply->QuickMsg(error);
        return RetryLogin();
    }
    // Emptied after the platform has confirmed the logout, so that the next visit does not show
    // the old public ID.
    ClientData::instance().UpdateLocalDataCache("", "", "");
    ReturnToTitle();
}

// -- Downloads --

void TitleMode::ClearCache() {
    // Declining runs an empty handler and leaves the title as it is.
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("ClearCache_Ask"), ClearCacheYes, Action());
}

void TitleMode::ClearCacheYes() {
    // Bundles are unloaded before the downloaded content is cleared, so that none is still in use
    // when its files go.
    AssetBundleManager::UnloadAllAssetBundle();
    // Success leads to a new visit of the title; after a failure the dialog just closes.
    if (ClearDownloadedContent())
        ShowDialog(Caption::Get("ClearCache_Success"), ReturnToTitle);
    else
        ShowDialog(Caption::Get("ClearCache_Failed"), nullptr);
}
