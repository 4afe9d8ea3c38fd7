/*
 * Declares one screen whose code lies in two sources that share its fields: one for the switches
 * and pages, one for the account. The methods in ACTIONS are where the player's wishes come in;
 * the private ones carry on after a pop-up or a server answer, so one press can run through
 * several of them. FIELDS lists the widgets, while plain state such as the transfer id stays out
 * of it.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Container.h"
#include "engine/widgets/Toggle.h"
#include "game/ui/screens/UIViewFlow.h"

class SwitchGOButton;
class UserInfoPrivate;

// The settings beyond those of the device, which a DeviceSettings beside it shows: stories, the lobby's
// pop-ups, support and the account. It also opens in stories and battles, where there may be no lobby.
class UISystem : public UIViewFlow {
  public:
    // Empty until a screen has been enabled; a later one does not replace the first while that
    // reference holds.
    static UISystem* GetInstance() { return instance; }

    // -- The screen, stories and pages (UISystem.cpp) --

    void enabled() override;
    void Close() override;
    void HandleCloseUIAtChangePageOrClose();

    void SwitchPlayEventWhenMainStoryMode();
    void SwitchDisplayMainCharWipe();
    void ChangeEventName();

    void OpenLoginBonus();
    void OpenAnnouncement();
    void ContactUs();
    void UpdateApp();

    // -- The account (UISystemAccount.cpp) --

    void GetTransferID();
    void UseTransferID();
    void UseCoupon();
    void SDK_BindAccount();
    bool CanBindAccountBtn() const;

  private:
    void ShowAccountButtons();
    void ShowWipeSwitch();
    void ChangeEventNameYes(std::string name);
    void SendProfile(const UserInfoPrivate& changed);

    // An id is issued in this order: GetTransferID, ShowTransferID, GetTransferIDOk if a password
    // is needed, CopyTransferID.
    void ShowTransferID();
    void GetTransferIDOk(std::string password);
    void CopyTransferID();
    // The two Yes methods check what was typed and meet in HandleTakeOver; an empty field goes
    // through AskForTransferAgain back to UseTransferID.
    void TransferAccountYes(std::string id);
    void TransferWithPasswordYes(std::string id, std::string password);
    void AskForTransferAgain(const std::string& hintKey);
    void HandleTakeOver(const std::string& id, const std::string& password);
    void CouponYes(std::string code);

    inline static engine::Ref<UISystem> instance;

    engine::Ref<engine::Toggle> mainCharWipeToggle, playEventWhenMainStoryMode;
    engine::Ref<SwitchGOButton> mainCharWipe_btn, playEventWhenMainStoryMode_btn;
    engine::Ref<engine::Object> transferBtn_get, transferBtn_use, bindAccountBtn, memberCenterBtn,
        updateAppBtn;
    std::vector<engine::Ref<engine::Object>> lobbyOnlyBtns;  // hidden where there is no lobby
    std::vector<engine::Ref<engine::Container>> btnGrid, tableList;
    std::vector<engine::Ref<engine::Object>> closeAtChangePageOrClose;
    std::vector<engine::Ref<SwitchGOButton>> closeAtChangePageOrClose_goBtn;

    bool playEventWhenMainStory = false;
    // Set from the server's answer in GetTransferID; showing, protecting and copying the id all
    // read it afterwards.
    std::string myTransferID;

    FIELDS(UISystem, UIViewFlow, mainCharWipeToggle, mainCharWipe_btn, playEventWhenMainStoryMode,
           playEventWhenMainStoryMode_btn, transferBtn_get, transferBtn_use, bindAccountBtn, memberCenterBtn,
           updateAppBtn, lobbyOnlyBtns, btnGrid, tableList, closeAtChangePageOrClose,
           closeAtChangePageOrClose_goBtn)
    ACTIONS(HandleCloseUIAtChangePageOrClose, SwitchPlayEventWhenMainStoryMode, SwitchDisplayMainCharWipe,
            ChangeEventName, OpenLoginBonus, OpenAnnouncement, ContactUs, UpdateApp, GetTransferID,
            UseTransferID, UseCoupon, SDK_BindAccount)
};
