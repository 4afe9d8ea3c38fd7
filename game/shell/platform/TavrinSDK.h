#pragma once

#include "engine/scene/Component.h"
#include "game/shell/platform/TavrinAnswers.h"
#include "game/shell/platform/TavrinConfig.h"

namespace Tavrin::TavrinSDK {

enum class Language { en = 1, zh = 2, ja = 3, kr = 4, cn = 5 };
std::string ToLocaleString(Language language);  // throws std::out_of_range for any other

// The bridge to the platform's SDK. Each operation returns at once; its handler is called exactly once, on
// the main thread, in a later frame. Whatever goes wrong on the way reaches it as the error UNKNOWN.
class TavrinSDK : public engine::Component {
  public:
    template <class T>
    using Handler = std::function<void(const Result<T>&)>;

    static TavrinSDK& Instance();
    static void EnqueueToMainThread(std::function<void()> action);

    void Initialize(Handler<LoginResult> handler);
    void GetUserProfile(Handler<UserProfile> handler);
    void GetUserQCoins(Handler<UserQCoins> handler);
    void Logout(Handler<BoolResponse> handler);
    void OpenLandingPage(Handler<LandingLoginResult> handler);
    void OpenBindingPage(Handler<LoginResult> handler);
    void GetToken(Handler<LoginResult> handler);
    void OpenDepositPage(Handler<UserQCoins> handler);
    void OpenTakeoverPage(Handler<LoginResult> handler);
    void OpenMemberCenterPage(bool isTakeover, Handler<LoginResult> handler);
    void GetAnnouncementUrl(Language language, Handler<AnnouncementUrl> handler);
    void GetAnnouncementUrls(Language language, Handler<AnnouncementUrls> handler);
    void GetAnnouncementInfo(Language language, Handler<AnnouncementInfo> handler);

    void frame() override;

    TavrinConfig config;

  private:
    inline static engine::Ref<TavrinSDK> instance;
};

}  // namespace Tavrin::TavrinSDK
