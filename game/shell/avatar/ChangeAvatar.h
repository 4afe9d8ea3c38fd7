#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class ScrollView;
}  // namespace engine
namespace AvatarRules {
struct NameKind;
}
class Card;
class CardInformation;
class CharBaseInformation;
class ChooseDate;
class UIPopUp_;
class UIPopUpInput;
class UserInfo;
class UserInfoPrivate;

// The avatar editor: names, birthday, gender, hair and face, with the figure and the profile text as they
// would be. It works on copies. In avatar mode it hands them to the creation scene; in the lobby, where it
// prepares itself when it is shown, it sends them to the server. Any widget may be left out.
class ChangeAvatar : public engine::Component {
  public:
    bool initializeDone = false;

    void enabled() override;

    // Shows the editor. In lobby mode what is missing is the player's own.
    void Setup(bool avatarMode, std::shared_ptr<UserInfo> avatar,
               std::shared_ptr<UserInfoPrivate> avatarPrivate, engine::Handler<bool> cb);
    void Close();
    void GetChangeInfo(std::shared_ptr<UserInfo>& userInfo,
                       std::shared_ptr<UserInfoPrivate>& userInfoPrivate) const;

    void ChangeName();
    void UpdateName(const std::string& newName);
    void UpdateEventName(const std::string& newName);

    void ChangeBirth();
    void UpdateBirthInfo(int month, int day, bool updateStoryInfo);  // -1 keeps that part

    void ChangeFace_next() { UpdateFace(1); }
    void ChangeFace_last() { UpdateFace(-1); }
    void ChangeHair_next() { UpdateHair(1); }
    void ChangeHair_last() { UpdateHair(-1); }
    void ChangeGender();

    bool IsChangingAvatar() const;
    void ChangeAvatarOk();  // sends the changes
    void SetOk();           // takes the inline inputs as they stand and calls back

  private:
    using NameSetter = void (ChangeAvatar::*)(const std::string&);

    void PrepareNames();
    void OpenInlineInput(UIPopUpInput& input, const AvatarRules::NameKind& kind, int usualLimit,
                         const std::string& name, NameSetter update);
    bool RefuseIfEmpty(const std::string& name, const AvatarRules::NameKind& kind);
    std::string BirthMessage() const;

    void UpdateFace(int step);
    void UpdateHair(int step);
    void ShowLook();
    engine::Routine<> ShowProfileText();

    void KeepAsBaseline();
    void ChangeProfileCB(bool isFailed, int errorCode, const std::string& errorRes);
    void CloseAndCallBack();
    void Tell(const std::string& titleKey, const std::string& text, engine::Handler<> ok = {});

    engine::Ref<UIPopUp_> msgBox;  // none: the scene's dialogs
    engine::Ref<UIPopUpInput> inputBox;
    engine::Ref<UIPopUpInput> inputBox_playerName, inputBox_eventName;  // inline
    engine::Ref<engine::Button> closeBtn;
    engine::Ref<engine::Label> myName, myName_event, birthday, birth_month, birth_date;
    engine::Ref<engine::Object> birthChoose_transform;  // the picker is loaded below it, unless there is one
    engine::Ref<ChooseDate> birthChoose_panel;
    bool birthChoose_activeWhenEnable = false;
    engine::Ref<engine::ScrollView> info_view;
    engine::Ref<engine::Label> info;
    engine::Ref<engine::Label> faceHint, hairHint, genderHint;
    engine::Ref<engine::Button> faceBtn_r, faceBtn_l, hairBtn_r, hairBtn_l;
    engine::Ref<engine::Object> spine;  // the preview; see DressAvatarFigures

    bool isAvatarMode = false;
    engine::Handler<bool> okCB;
    std::shared_ptr<Card> card;
    std::shared_ptr<const CardInformation> cardInfo;
    std::shared_ptr<const CharBaseInformation> charInfo;
    std::shared_ptr<UserInfo> changeInfo, cacheOriginInfo;
    std::shared_ptr<UserInfoPrivate> changeInfo_private, cacheOriginInfo_private;

    FIELDS(ChangeAvatar, Component, msgBox, inputBox, inputBox_playerName, inputBox_eventName, closeBtn,
           myName, myName_event, birthday, birth_month, birth_date, birthChoose_transform, birthChoose_panel,
           birthChoose_activeWhenEnable, info_view, info, faceHint, faceBtn_r, faceBtn_l, hairHint, hairBtn_r,
           hairBtn_l, genderHint, spine)
    ACTIONS(Close, ChangeName, UpdateName, UpdateEventName, ChangeBirth, ChangeFace_next, ChangeFace_last,
            ChangeHair_next, ChangeHair_last, ChangeGender, ChangeAvatarOk, SetOk)
};
