/*
 * Runs avatar creation as one coroutine: first the story prologue, then the editor if the prologue
 * produced no avatar. Story input and editor both end in a request to the server, whose answer
 * arrives through handlers. Those handlers set isCreateAvatarSuccess, which the waiting coroutine
 * checks once a frame. Every way out of Run passes through CloseWin, so isDone alone does not mean
 * success.
 */
#include "game/shell/avatar/AvatarMode.h"

#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/avatar/AvatarCreation.h"
#include "game/shell/avatar/AvatarRules.h"
#include "game/shell/avatar/ChangeAvatar.h"
#include "game/shell/avatar/ProfileChange.h"
#include "game/shell/download/DownloadMode.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

using engine::nextFrame;
using engine::Routine;

namespace {

void ShowDownloadCover(bool active) {
    if (DownloadMode::instance) DownloadMode::instance->FadeIn(active);
}

void ShowDownloadPage(bool active) {
    if (DownloadMode::instance) DownloadMode::instance->SwitchUI(active);
}

}  // namespace

void AvatarMode::created() {
    // The first component keeps the place; a later one does not take it over while that one
    // exists.
    if (!instance) instance = this;
    avatar = std::make_shared<UserInfo>();
    privateData = std::make_shared<UserInfoPrivate>();
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
}

void AvatarMode::Show() {
    isDone = false;
    CoRoutineHub::GetInstance()->start(Run());
}

void AvatarMode::StartWithDefaults() {
    avatar = AvatarCreation::DefaultAvatar();
    privateData = std::make_shared<UserInfoPrivate>();
}

// A prologue that cannot be played ends the step at once, with isDone set and no editor shown.
Routine<> AvatarMode::Run() {
    if (!co_await PlayPrologue()) co_return CloseWin();

    if (fadeOutToSeeChangeAvatar) {
        fadeOutToSeeChangeAvatar->object()->setActive(true);
        co_await nextFrame();
    }
    // The story's name command may already have created the avatar, in which case there is nothing
    // left to edit.
    if (!isCreateAvatarSuccess) co_await EditAvatar();
    if (fadeOutToSeeChangeAvatar) {
        fadeOutToSeeChangeAvatar->restart();
        co_await engine::seconds(0.1);
    }
    ShowDownloadPage(true);
    CloseWin();
}

// Gives false if there is no story player or its story does not load. The end of the story is
// noticed by `em` turning null, which is why both waiting loops test it again on each frame.
Routine<bool> AvatarMode::PlayPrologue() {
    if (!em) {
        engine::logWarning("EventMode didn't exist.");
        co_return false;
    }
    // The defaults must be there before the story starts, because its input command writes the
    // name into `avatar`.
    StartWithDefaults();
    ShowDownloadCover(true);
    shellHooks.story.ShowWithoutButtons(*em, {this, &AvatarMode::EventModeInputCallback});
    if (!shellHooks.story.Load(*em, ConfigStringData::GetConfig("1_avatar_prologueEvent"))) {
        if (em) em->destroy();
        co_return false;
    }
    while (em && shellHooks.story.IsLocked(*em)) co_await nextFrame();
    // The cover stays up until the story is no longer locked, so the player does not see it being
    // prepared.
    ShowDownloadPage(false);
    ShowDownloadCover(false);
    while (em) co_await nextFrame();
    co_return true;
}

// Setup passes a callback that confirms the edit; only a successful answer from the server sets
// the flag and ends the wait. Without an editor the step counts as successful straight away.
Routine<> AvatarMode::EditAvatar() {
    if (changeAvatarUI)
        changeAvatarUI->Setup(true, avatar, privateData, {this, [this](bool) { ConfirmEditor(); }});
    else
        isCreateAvatarSuccess = true;
    while (!isCreateAvatarSuccess) co_await nextFrame();
}

// The story's continuation is stored first, since the name dialog and the server answer later.
// Without a dialog the story goes on at once and the default name stays.
void AvatarMode::EventModeInputCallback(const std::string& message, Action finished) {
    eventModeInput_finishedCallback = std::move(finished);
    inputMessage = message;
    InputMsgBox ? AskName() : eventModeInput_finishedCallback();
}

void AvatarMode::AskName() {
    InputMsgBox->Msg(Caption::Get("1_avatar_createAvatar_nameTitle"), inputMessage,
                     {this, &AvatarMode::SendName},
                     {.limit = AvatarRules::playerName.Limit(-1),
                      .least = AvatarRules::shortestName,
                      .changeHint = UIPopUpInputData::CanChange});
}

// A faulty name leads back to the dialog with the same message. A good one is sent as a new avatar
// the first time, and as a change of profile once an avatar has been created, so a story may ask
// more than once.
void AvatarMode::SendName(const std::string& name) {
    if (const std::string fault = SetName(name); !fault.empty()) {
        Toast(fault);
        return AskName();
    }
    LockStory(true);
    // The lock is released only here. After a refused name the story stays locked while the player
    // is asked again. The flag is set before the story continues, as the story may end right then
    // and let Run check it.
    const Action goOn(this, [this] {
        isCreateAvatarSuccess = true;
        LockStory(false);
        eventModeInput_finishedCallback();
    });
    const Action askAgain(this, &AvatarMode::AskName);
    if (!isCreateAvatarSuccess) return CreateAvatar(goOn, askAgain);

    // A copy, so that a name which the server refuses does not stay in the profile.
    const auto renamed = UserInfo::WorkingCopy(ClientData::instance().myProfile);
    renamed->name = name;
    ChangeProfile(*renamed, nullptr, goOn, askAgain);
}

void AvatarMode::LockStory(bool isLocked) {
    if (em) shellHooks.story.SetLocked(*em, isLocked);
}

// Both names must pass before the edited copies replace `avatar` and `privateData`. The story name
// is checked only when the player name is good, so the player sees one fault at a time.
void AvatarMode::ConfirmEditor() {
    std::shared_ptr<UserInfo> edited;
    std::shared_ptr<UserInfoPrivate> editedPrivate;
    changeAvatarUI->GetChangeInfo(edited, editedPrivate);
    std::string fault = SetName(edited->name);
    if (fault.empty()) fault = SetStoryName(editedPrivate->eventName);
    if (!fault.empty()) return Toast(fault);

    avatar = edited;
    privateData = editedPrivate;
    const Action finish(this, [this] {
        isCreateAvatarSuccess = true;
        if (changeAvatarUI) changeAvatarUI->Close();
    });
    const auto& profile = ClientData::instance().myProfile;
    // A profile that already has an avatar is changed; otherwise a new one is created. The editor
    // closes only in `finish`, after the server has accepted.
    if (profile && profile->HasAvatar()) return ChangeProfile(*avatar, privateData.get(), finish, {});
    CreateAvatar(finish, {});
}

std::string AvatarMode::SetName(const std::string& name) {
    const std::string fault = AvatarRules::playerName.Fault(name);
    if (fault.empty()) avatar->name = name;
    return fault;
}

std::string AvatarMode::SetStoryName(const std::string& name) {
    const std::string fault = AvatarRules::storyName.Fault(name);
    if (fault.empty()) privateData->eventName = name;
    return fault;
}

void AvatarMode::SetGender(int gender) {
    avatar->gender = static_cast<Gender>(gender);
}

// The story's name dialog never asks for a story name, so an empty one gets the default here. A
// refused name shows its text and then runs `failCB`; the last handler ends the whole step through
// CloseWin.
void AvatarMode::CreateAvatar(Action cb, Action failCB) {
    if (privateData->eventName.empty()) privateData->eventName = AvatarRules::DefaultName();
    auto nameRefused = [this, failCB](const std::string& text) {
        Toast(text);
        failCB();
    };
    AvatarCreation::Send(this, *avatar, privateData->eventName,
                         {cb, nameRefused, {this, &AvatarMode::CloseWin}});
}

void AvatarMode::ChangeProfile(const UserInfo& userdata, const UserInfoPrivate* userdataprivate, Action cb,
                               Action failCB) {
    // The callbacks are captured by value because they must outlive this call until the answer
    // comes.
    auto ended = [this, cb, failCB](bool isFailed, int errorCode, const std::string& errorRes) {
        if (!isFailed) return cb();
        Toast(ProfileChange::FailureText(errorCode, errorRes));
        failCB();
    };
    ProfileChange::Send(userdata, userdataprivate, {this, ended});
}

void AvatarMode::Toast(const std::string& text) {
    MsgBoxNoReply ? MsgBoxNoReply->QuickMsg(text) : UIPopUpNoReply::Quick(text);
}
