// From the server's answer to the last notice: opening, reveals, result, bonus.
#include "engine/base/Log.h"
#include "game/foundation/ProjectConfig.h"
#include "game/gacha/reveal/Gacha.h"
#include "game/gacha/reveal/RevealChoice.h"
#include "game/gacha/reveal/UIGachaAnimation.h"
#include "game/gacha/scene/BridgeUI_GachaMode.h"
#include "game/gacha/scene/GachaMode.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

const std::string OPENING_BUNDLE = "lobbyui2";
constexpr int PLAIN_LIST = 0, LIST_WITH_RETRY = 2;

// Its OK only hides it; the screens that follow shall not stand on it.
void UnstackRetryScreen() {
    engine::Object* screen = LobbyMode::instance()->GetUI(ConfigStringData::GetConfig("ui_rewardRes_retry_bundle"),
                                                          ConfigStringData::GetConfig("ui_rewardRes_retry_asset"));
    if (screen) UIViewFlow::PopUI(screen->get<UIViewFlow>());
}

}  // namespace

void GachaMode::ProcessGachaResult_1() {
    MusicManager::stop(0.5f);
    listing.stop();
    OptionalWidgets::Show(uiroot, false);
    OptionalWidgets::Show(bridgeUI_GachaMode, false);
    if (bridgeUI_GachaMode) bridgeUI_GachaMode->isCloseByGachaAnimate = true;
    rewardGachaIdx = 0;
    start(TraceGachaAnimate_Step1());
}

engine::Routine<> GachaMode::TraceGachaAnimate_Step1() {
    const std::string name = "UIGachaAnimation" + gachaParam.Text("amount");
    engine::Object* screen = LobbyMode::instance()->OpenUI(OPENING_BUNDLE, name, false, false, gachaAnimateTransform);
    const engine::Ref<UIGachaAnimation> gachaAnimate = screen ? screen->get<UIGachaAnimation>() : nullptr;
    if (!gachaAnimate) co_return PlayGachaNext();

    gachaAnimate->Setup(rewardList.size() == 1, PullRules::RaritiesOf(rewardList));
    screen->setActive(true);
    while (gachaAnimate && gachaAnimate->isActive() && !gachaAnimate->IsFinished) co_await engine::nextFrame();
    LobbyMode::instance()->ReleaseUI(OPENING_BUNDLE, name);
    PlayGachaNext();
}

// -- One reward after the other --

void GachaMode::PlayGachaNext() {
    for (; rewardGachaIdx < gachaCardResult.size(); ++rewardGachaIdx)
        if (!playerForceSkip && gachaCardResult[rewardGachaIdx] != -1 && Reveal(rewardList[rewardGachaIdx])) return;
    ProcessGachaResult_2();
}

bool GachaMode::Reveal(const Stuff& reward) {
    const BaseDataInfo rows(reward);
    engine::Object* screen =
        RevealChoice::GetGachaPrefab(pulledGacha->gachaAnimBundle(), pulledGacha->gachaAnimAsset(), rows.originInfo.get());
    gachaUI = screen ? screen->get<Gacha>() : nullptr;
    if (!gachaUI) {
        engine::logWarning(screen ? "Cannot attach Gacha script." : "No reveal for " + std::to_string(reward.id));
        return false;
    }
    UIViewFlow::PutUIToTheTop(screen);
    OptionalWidgets::Show(gachaLoading, false);
    gachaUI->Setup(reward, rows, {this, &GachaMode::PlayGachaNextCB}, {this, &GachaMode::SkipGacha},
                   {this, &GachaMode::SkipAllGacha}, true);
    OptionalWidgets::Show(skipBtn, !TutorialSystem::InTutorial());
    screen->setActive(true);
    return true;
}

void GachaMode::PlayGachaNextCB() {
    ++rewardGachaIdx;
    PlayGachaNext();
}

void GachaMode::SkipGacha() {
    if (!gachaUI) return;
    gachaUI->object()->setActive(false);
    playerForceSkip = true;
    PlayGachaNextCB();
}

void GachaMode::SkipAllGacha() {
    playerForceSkip = true;
    ProcessGachaResult_2();
}

// -- The ending --

void GachaMode::ProcessGachaResult_2() {
    gachaUI = nullptr;
    OptionalWidgets::Show(skipBtn, false);
    OptionalWidgets::Show(gachaLoading, false);
    OptionalWidgets::Show(uiroot, true);
    MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);

    LobbyMode& lobby = *LobbyMode::instance();
    const std::string title = "2_lobby_resultTitle_gacha";
    const engine::Handler<> keep(this, [this] {
        UnstackRetryScreen();
        KeepRoll();
    });
    if (pulledGacha->canRetry &&
        lobby.rewards.ShowRewards(title, rewardList, LIST_WITH_RETRY, {this, &GachaMode::AskGachaAns}, keep))
        return;

    const bool showsResult =
        !pulledGacha->canRetry &&
        lobby.rewards.ShowRewards(title, rewardList, PLAIN_LIST, {this, &GachaMode::ProcessGachaResult_3});
    OptionalWidgets::Show(blockerObj, showsResult);
    if (!showsResult) ProcessGachaResult_3();
    UpdateGachaInfo();
    Relist();
}

void GachaMode::ProcessGachaResult_3() {
    if (!isActive()) return;
    start(WaitShowBonus(std::exchange(bonusList, {})));
    ShowNotify(0);
    playerForceSkip = false;
}

engine::Routine<> GachaMode::WaitShowBonus(std::vector<Stuff> bonuses) {
    OptionalWidgets::Show(blockerObj, true);
    co_await engine::seconds(0.3);
    if (!LobbyMode::instance()->rewards.ShowRewards("2_lobby_resultTitle_gachaBonus", std::move(bonuses),
                                                    PLAIN_LIST, {this, &GachaMode::CloseBlocker}))
        CloseBlocker();
}

void GachaMode::CloseBlocker() {
    OptionalWidgets::Show(blockerObj, false);
}

void GachaMode::ShowNotify(size_t idx) {
    const auto& notices = ClientData::instance().noResponseNotify;
    while (idx < notices.size() && (notices[idx]->type != "msg" || notices[idx]->read)) ++idx;
    if (idx >= notices.size()) return ProcessGachaResult_4();

    const std::shared_ptr<Notify> notice = notices[idx];
    const AwaitedAnswer answer({this, &GachaMode::ProcessGachaResult_4});
    UIPopUp_::Open(LanguageLoader::ProcessString(notice->title), LanguageLoader::ProcessString(notice->msg),
                   answer.Then({this, [this, notice, idx] {
                                    notice->read = true;
                                    ShowNotify(idx + 1);
                                }}));
}

void GachaMode::ProcessGachaResult_4() {
    LockSelectGacha(false);
    if (isActive()) OptionalWidgets::Show(bridgeUI_GachaMode, true);
}
