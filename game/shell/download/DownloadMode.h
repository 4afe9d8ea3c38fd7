#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Picture;
class Tween;
}  // namespace engine
class DownloadPage;
class UIPopUp_;

// The controller of the scene between login and lobby: it brings the bundles up to date and fetches the user
// data, while advertisements take turns.
class DownloadMode : public engine::Component {
  public:
    inline static engine::Ref<DownloadMode> instance;
    inline static bool isOpenAvatar = false;  // the player makes an avatar after the download
    static DownloadMode* GetInstance() { return instance; }

    void SetReadADDone();
    void FadeIn(bool active);    // to black, from the beginning
    void SwitchUI(bool active);  // the progress and its background

    void created() override;
    void enabled() override;

  private:
    engine::Routine<> InitResource();
    engine::Routine<> FollowProgress();
    engine::Routine<> AssetBundleInitialize();
    engine::Routine<> FetchManifest();
    engine::Routine<> Tell(std::string caption, std::string msg);  // ends when the dialog is closed
    engine::Routine<> TellNoRoom();
    engine::Routine<> DialogClosed();
    engine::Routine<bool> MakeAvatar();
    engine::Routine<> UpdateUserData(std::vector<std::string> collections);
    void UserDataCB() { isUpdatingUserData = false; }
    engine::Routine<> ToNextScene();
    void FadeOut();
    void SetLoading(bool active);
    void SetStep(const std::string& key);

    // -- The advertisements (DownloadModeBanners.cpp) --

    static bool HasAdvertisements();
    void LoadNextBanner();
    engine::Routine<> WaitingTime();
    engine::Routine<> ChangeImg(engine::Ref<engine::Picture> showImg, engine::Ref<engine::Picture> hideImg);
    engine::Picture* NextSlot() const;

    engine::Ref<engine::Tween> FadeOutGO, FadeInGO;
    engine::Ref<engine::Object> dlRoot, bgRoot;
    engine::Ref<DownloadPage> DLPage;
    engine::Ref<engine::Object> GoNextSceneButton;
    engine::Ref<UIPopUp_> MsgBox;
    engine::Ref<engine::Object> defaultUI, downloadImgUI;  // without advertisements, and with them
    engine::Ref<engine::Picture> Img0, Img1;               // each below an object of its own
    engine::Ref<engine::Object> LoadingUI;

    int currentImg = 0;  // the slot that is shown
    size_t loadingBannerListIndex = 0;
    bool isFirstTimeLoadBanner = true;
    bool isUpdatingUserData = false;
    bool isReadADDone = false;

    FIELDS(DownloadMode, engine::Component, FadeOutGO, FadeInGO, dlRoot, bgRoot, DLPage, GoNextSceneButton,
           MsgBox, defaultUI, downloadImgUI, Img0, Img1, LoadingUI)
    ACTIONS(SetReadADDone)
};
