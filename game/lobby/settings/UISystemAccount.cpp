// What the settings do with the account: move it to another device or another one here, coupons, binding.
#include "game/lobby/settings/UISystem.h"

#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SceneHelpers.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/AccountTransfer.h"
#include "game/shell/platform/ClipboardManager.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

namespace {

// Keys, not texts: they go through Caption::Get, or as they are into a FailureDialog, which takes
// keys.
const std::string ISSUE_TITLE = "2_lobby_system_TransferIDGet";
const std::string TAKE_OVER_TITLE = "2_lobby_system_TransferIDUsing";
const std::string COUPON_TITLE = "2_lobby_system_Coupon";

void TellAboutAccount(const std::string& titleKey, const std::string& text, UIPopUp_::Action ok = {}) {
    UIPopUp_::Open(Caption::Get(titleKey), text, std::move(ok));
}

// Whatever comes of it, the player signs in anew.
void TakeAccountOver(const std::string& id, const std::string& password) {
    // The callback holds the loading overlay, so that it lasts until the answer has come.
    const auto answered = [overlay = UILoading::Open()](const ServerResponseObject& response) {
        const AccountReply<APIData::UseTransferResult> reply(response);
        // An accepted transfer writes the new ids to the local record before the title scene is
        // entered. A refused one logs the platform out instead, where the platform can take
        // accounts over.
        if (reply.IsAccepted())
            ClientData::instance().UpdateLocalDataCache(reply.seqID, reply.publicID,
                                                        PlatformSDKManager::GetGameAccount());
        else if (PlatformSDKManager::CanTakeOver())
            PlatformSDKManager::Logout(nullptr);
        // The scene changes only in the action of this pop-up, so the player gets to see the
        // outcome first, be it success or failure.
        TellAboutAccount(TAKE_OVER_TITLE,
                         reply.IsAccepted() ? Caption::Get("0_title_useTransferID_resultSuccess")
                                            : AccountTransfer::FailureOf(reply),
                         [] { MySceneManager::SwitchScene(MySceneManager::Type::TITLE); });
    };
    ServerAPI::UseTransferID(id, answered, "", password);
}

}  // namespace

// Decides about four buttons whenever the screen is enabled. Issuing an id is the one that does
// not depend on the lobby, as it does not lead to the title. Example: in a battle, without a
// platform and with the transfer setting at 1, transferBtn_get shows and the other three are
// hidden.
void UISystem::ShowAccountButtons() {
    using MiscUtilities::SwitchState;
    const bool hasPlatform = !ProjectConfig::SYMBOL.empty();
    const bool mayGoToTitle = LobbyMode::IsInLobby();  // a battle would be lost
    const bool offersTransfer = ConfigIntData::GetConfig("0_title_transferButtonOpen") > 0;
    SwitchState(transferBtn_get,
                offersTransfer && (!hasPlatform || PlatformSDKManager::CanDisplayTakeOverButton()));
    SwitchState(transferBtn_use, offersTransfer && !hasPlatform && mayGoToTitle);
    SwitchState(bindAccountBtn, hasPlatform && CanBindAccountBtn() && mayGoToTitle);
    SwitchState(memberCenterBtn, hasPlatform && PlatformSDKManager::CanOpenMemberCenter() && mayGoToTitle);
}

// -- Issuing a transfer id --

void UISystem::GetTransferID() {
    // Serves two cases: Request shows it when the call itself fails, and the reader below shows it
    // for an error inside the answer. The reader captures a copy, since this local is gone by the
    // time the answer comes. With okActs at Lost, OK closes the screen after a lost request but
    // not after a refusal.
    const FailureDialog failure{.refused = "2_lobby_system_TransferIDGetFailed",
                                .ok = {this, &UISystem::Close},
                                .okActs = FailureDialog::When::Lost,
                                .title = ISSUE_TITLE};
    ServerAPI::GetTransferID(
        Request(this, failure).Read<APIData::GetTraansferResult>([this, failure](auto& reply) {
            // In this answer a result that is not empty is an error text, so the id is taken over
            // only when it is empty.
            if (!reply.result.empty())
                return failure.Show(reply.errorCode, LanguageLoader::ProcessString(reply.result));
            myTransferID = reply.transferID;
            ShowTransferID();
        }));
}

void UISystem::ShowTransferID() {
    const std::string message = Caption::Get("2_lobby_system_TransferID", myTransferID);
    // Without a password the id is copied as soon as the player confirms; with one, copying waits
    // until the server has accepted the password.
    if (!AccountTransfer::NeedsPassword())
        return TellAboutAccount(ISSUE_TITLE, message, {this, &UISystem::CopyTransferID});
    UIPopUpInput::Open(
        Caption::Get(ISSUE_TITLE), message + "\n\n" + Caption::Get("2_lobby_system_TransferPassword"),
        {this, &UISystem::GetTransferIDOk}, UIPopUp_::Action(), AccountTransfer::PasswordField());
}

void UISystem::GetTransferIDOk(std::string password) {
    // An empty password goes back to GetTransferID, so the server is asked for an id again before
    // the pop-up returns.
    if (password.empty())
        return TellAboutAccount(ISSUE_TITLE, Caption::Get("0_title_useTransferPassword_hint_value_empty"),
                                {this, &UISystem::GetTransferID});
    const FailureDialog failure{.lost = "2_lobby_system_SetTransferPassword",
                                .refused = "2_lobby_system_SetTransferPassword",
                                .ok = {this, &UISystem::Close},
                                .okActs = FailureDialog::When::Lost,
                                .title = "2_lobby_system_SetTransferPasswordFailed"};
    ServerAPI::SetTransferPassword(
        myTransferID, password,
        Request(this, failure).Read<APIData::UseTransferResult>([this](auto&) { CopyTransferID(); }));
}

void UISystem::CopyTransferID() {
    ClipboardManager::CopyAndNotice(myTransferID);
}

// -- Taking another account over --

void UISystem::UseTransferID() {
    // One limit both bounds the input and fills the message, so the text agrees with what can be
    // typed.
    const UIPopUpInputData id = AccountTransfer::IDField();
    const std::string title = Caption::Get(TAKE_OVER_TITLE);
    const std::string message = engine::compose(Caption::Get("0_title_useTransferID_msg"), id.limit);
    if (AccountTransfer::NeedsPassword())
        UIPopUpDoubleInput::Open(title, message, {this, &UISystem::TransferWithPasswordYes},
                                 UIPopUp_::Action(), id, AccountTransfer::PasswordField());
    else
        UIPopUpInput::Open(title, message, {this, &UISystem::TransferAccountYes}, UIPopUp_::Action(), id);
}

void UISystem::TransferAccountYes(std::string id) {
    if (id.empty()) return AskForTransferAgain("0_title_useTransferID_hint_value_empty");
    HandleTakeOver(id, "");
}

void UISystem::TransferWithPasswordYes(std::string id, std::string password) {
    // The id is checked first: with both fields empty, the hint is about the id.
    if (id.empty()) return AskForTransferAgain("0_title_useTransferID_hint_value_empty");
    if (password.empty()) return AskForTransferAgain("0_title_useTransferPassword_hint_value_empty");
    HandleTakeOver(id, password);
}

// Confirming leads to UseTransferID, which builds its pop-up anew; nothing typed before is passed
// on to it.
void UISystem::AskForTransferAgain(const std::string& hintKey) {
    UIPopUp_::Open(Caption::Get(TAKE_OVER_TITLE), Caption::Get(hintKey), {this, &UISystem::UseTransferID},
                   UIPopUp_::Action());
}

// Where the platform cannot take accounts over, the transfer is sent at once. Otherwise three
// steps follow one another: the server checks the id and password, the platform's page reports no
// error, and only then is the account taken over. A wrong id is thus refused before the player is
// sent to the platform's page.
void UISystem::HandleTakeOver(const std::string& id, const std::string& password) {
    if (!PlatformSDKManager::CanTakeOver()) return TakeAccountOver(id, password);
    // Both strings are captured by value, because the references need not outlive this call and
    // the page answers later. An empty error means success.
    const auto platformAnswered = [id, password](const std::string& error) {
        if (!error.empty()) return TellAboutAccount("uipop_system", error);
        TakeAccountOver(id, password);
    };
    ServerAPI::CheckTransferStatus(
        id,
        Request(this, {.lost = "0_title_useTransferID", .refused = "0_title_useTransferID_resultFailed"})
            .Read<APIData::Response>(
                [platformAnswered](auto&) { PlatformSDKManager::OpenTakeoverPage(platformAnswered); }),
        password);
}

// -- Coupons and the platform --

void UISystem::UseCoupon() {
    UIPopUpInput::Open(Caption::Get(COUPON_TITLE), Caption::Get("2_lobby_system_CouponMsg"),
                       {this, &UISystem::CouponYes}, UIPopUp_::Action(),
                       {.validation = engine::InputFilter::LettersAndDigits});
}

// An empty code ends with a notice and sends nothing; unlike the transfer fields, the input does
// not open again.
void UISystem::CouponYes(std::string code) {
    if (code.empty()) return TellAboutAccount(COUPON_TITLE, Caption::Get("x_hint_value_empty"));
    const FailureDialog failure{
        .refused = "2_lobby_system_CouponFailed", .ok = {this, &UISystem::Close}, .title = COUPON_TITLE};
    ServerAPI::UseCoupon(
        code, Request(this, failure).WithoutLobbyDuties().Merge([](const ServerAPI::UserDataReply&) {
            TellAboutAccount(COUPON_TITLE, Caption::Get("2_lobby_system_CouponSuccess"));
        }));
}

bool UISystem::CanBindAccountBtn() const {
    return PlatformSDKManager::IsGuest();
}

void UISystem::SDK_BindAccount() {
    // Asked again at the press: the button is refreshed only when the screen is enabled, so it may
    // still show after the account has been bound.
    if (CanBindAccountBtn()) return PlatformSDKManager::OpenBindingPage(nullptr);
    UIPopUpNoReply::Quick(Caption::Get("0_title_bindAccount_failed_alreadBind"));
}
