#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class Grid;
class Label;
}  // namespace engine
class ServerResponseObject;
class SwitchGOButton;
class UIButton;
class UIPopUp_;
class UIPopUpDoubleInput;
class UIPopUpInput;
class UIPopUpNoReply;
class UIPopUpOptions;
class UserTreatyPanel;
class WebViewPage;

// The controller of the title scene. Every visit starts the services afresh, finds the server and loads the
// tables; the start button then logs in. Its routines and reply handlers end with it.
class TitleMode : public engine::Component {
  public:
    inline static engine::Ref<TitleMode> instance;
    inline static bool isFirstTime = true;  // the next visit keeps the client state

    bool isMasterDataDownloadFinished = false;  // tables and their captions can be read
    bool isPreparseStartFinished = false;       // the start button has been shown

    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<UIPopUpInput> InputBox;
    engine::Ref<UIPopUpDoubleInput> DoubleInputBox;
    engine::Ref<UIPopUpNoReply> MsgNoReply;
    engine::Ref<UIPopUpOptions> OptionBox;
    engine::Ref<UserTreatyPanel> UserTreatyUI;
    engine::Ref<WebViewPage> webViewPage;

    // -- Start-up (TitleMode.cpp) --

    static void ForceUpdateApplication();  // opens the store page
    void ClickUpdateApp() { ForceUpdateApplication(); }
    void TitleCV();

    void created() override;
    void enabled() override;

    // -- Login (TitleModeLogin.cpp) --

    void StartGame();
    void CanLoginNow(bool can);
    void ToNextScene();

    // -- Transfer, logout and downloads (TitleModeAccount.cpp) --

    void TransferAccount();
    void SDK_LogoutAccount();
    void ClearCache();

  private:
    using Action = engine::Handler<>;
    using Response = ServerResponseObject;

    engine::Routine<> EnterTitle();
    static void ResetInfo();
    void ResetUI();
    void UpdateUI();
    static void InitializeSystemSetting();
    static void GetLocalUserDataCache();
    engine::Routine<> ShowFirstSettings();
    static engine::Routine<> FindServer();
    void RetryDownloadClientInfo();
    void DownloadClientInfoCB(const Response& response);
    bool IsCurrectVersion();
    engine::Routine<> DownloadMasterData();
    engine::Routine<bool> DownloadArchive();
    void RetryDownloadMasterData();
    void InitializeCB(const std::string& error);
    void ShowDailyAnnouncement();
    void SetStatus(const std::string& text);

    void _StartGame();
    void LoginPageCB(const std::string& error);
    engine::Routine<> CheckUserTreaty();
    void OpenUserTreatyPanel(Action okCB, Action noCB);
    void Login();
    void LoginCB_CheckUserTreaty(const Response& response);
    engine::Routine<> _LoginCB_CheckUserTreaty(Response response);
    void SDKFailedWarningCB(const Response& response);
    void CreateAvatar();
    void NameRefused(const std::string& text);
    void LoginCB_ToNextScene();
    static void ShowDialog(const std::string& text, Action pressed);
    static void ReturnToTitle();
    void ShowFailure(const std::string& text);  // its button brings back the start button
    void RetryLogin();                          // shows it again, but is no way around the start-up

    void ToTransferAccount();
    void AskAgain(const std::string& hintKey);
    void TransferAccountYes(std::string id);
    void TransferWithPasswordYes(std::string id, std::string password);
    void HandleTakeOver(const std::string& id, const std::string& password);
    void CheckTransferStatusCB(const Response& response);
    void TakeoverPageCB(const std::string& error);
    void UseTransferID();
    void UseTransferIDCB(const Response& response);
    void FailTransfer(const std::string& text);
    void SDK_LogoutAccountCB(const std::string& error);
    static void ClearCacheYes();

    engine::Ref<engine::Object> UI, FadeOutGO;
    engine::Ref<engine::Object> FadeInGO;  // its end calls ToNextScene
    engine::Ref<SwitchGOButton> firstTime_systemSetting;
    engine::Ref<engine::ClipPlayer> titleCV;
    engine::Ref<engine::Label> UILabelMessage, PublicID, VersionInfo;
    std::string CopyrightInfo;
    engine::Ref<engine::Object> StartButton;
    engine::Ref<engine::Grid> buttonGrid;
    engine::Ref<UIButton> menuButton, announcementButton;
    engine::Ref<engine::Object> announcementObject;

    std::string transferID, transferPassword;  // of the transfer that is under way

    FIELDS(TitleMode, engine::Component, UI, FadeOutGO, FadeInGO, firstTime_systemSetting, titleCV, MsgBox,
           InputBox, DoubleInputBox, MsgNoReply, OptionBox, UILabelMessage, PublicID, VersionInfo,
           CopyrightInfo, StartButton, buttonGrid, menuButton, announcementButton, announcementObject,
           UserTreatyUI, webViewPage)
    ACTIONS(ClickUpdateApp, TitleCV, StartGame, CanLoginNow, ToNextScene, TransferAccount, SDK_LogoutAccount,
            ClearCache)
};
