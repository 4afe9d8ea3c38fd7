#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Tween;
}
class ChangeAvatar;
class UIPopUp_;
class UIPopUpInput;
class UIPopUpNoReply;
class UserInfo;
class UserInfoPrivate;

// The step of the download scene in which a new player gets an avatar: a prologue that may ask for the name,
// and if it does not, the editor. The scene starts it with Show and polls the two flags.
class AvatarMode : public engine::Component {
  public:
    using Action = engine::Handler<>;

    static AvatarMode* GetInstance() { return instance; }

    bool isDone = false;  // with or without success
    bool isCreateAvatarSuccess = false;

    // What is being built; there from the component's creation.
    std::shared_ptr<UserInfo> avatar;
    std::shared_ptr<UserInfoPrivate> privateData;

    void created() override;

    void Show();
    void CloseWin() { isDone = true; }

    // The story's input command: asks for the name, and lets the story go on once the server has taken it.
    void EventModeInputCallback(const std::string& message, Action finished);

    // Both give "" and take the name, or give the text of its fault.
    std::string SetName(const std::string& name);
    std::string SetStoryName(const std::string& name);
    void SetGender(int gender);

    // Both tell the player what has failed; `failCB` runs only if it makes sense to try again.
    void CreateAvatar(Action cb, Action failCB);
    void ChangeProfile(const UserInfo& userdata, const UserInfoPrivate* userdataprivate, Action cb,
                       Action failCB);

  private:
    void StartWithDefaults();
    engine::Routine<> Run();
    engine::Routine<bool> PlayPrologue();
    engine::Routine<> EditAvatar();

    void AskName();
    void SendName(const std::string& name);
    void LockStory(bool isLocked);
    void ConfirmEditor();
    void Toast(const std::string& text);

    inline static engine::Ref<AvatarMode> instance;

    engine::Ref<engine::Object> UIRoot;
    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<UIPopUpNoReply> MsgBoxNoReply;
    engine::Ref<UIPopUpInput> InputMsgBox;
    engine::Ref<ChangeAvatar> changeAvatarUI;
    engine::Ref<engine::Object> em;  // the story player (see shellHooks.story); it ends with its story
    engine::Ref<engine::Tween> fadeOutToSeeChangeAvatar;

    std::string inputMessage;
    Action eventModeInput_finishedCallback;

    FIELDS(AvatarMode, Component, UIRoot, MsgBox, MsgBoxNoReply, InputMsgBox, changeAvatarUI, em,
           fadeOutToSeeChangeAvatar)
    ACTIONS(Show, CloseWin)
};
