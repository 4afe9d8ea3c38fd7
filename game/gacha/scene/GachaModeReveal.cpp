// From the server's answer to the last notice: reveal, result, bonus.
#include "game/gacha/scene/GachaMode.h"

#include "game/foundation/ProjectConfig.h"
#include "game/gacha/scene/BridgeUI_GachaMode.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

// The kinds of result list asked of ShowRewards: one that is only closed, and one that offers
// another draw.
constexpr int PLAIN_LIST = 0, LIST_WITH_RETRY = 2;

// Its OK only hides it; the screens that follow shall not stand on it.
void UnstackRetryScreen() {
    engine::Object* screen =
        LobbyMode::instance()->GetUI(ConfigStringData::GetConfig("ui_rewardRes_retry_bundle"),
                                     ConfigStringData::GetConfig("ui_rewardRes_retry_asset"));
    if (screen) UIViewFlow::PopUI(screen->get<UIViewFlow>());
}

}  // namespace

// Clears the scene for the reveal. ProcessGachaResult_2 brings uiroot back as soon as the reveal
// has ended, while bridgeUI_GachaMode waits for ProcessGachaResult_4.
void GachaMode::ProcessGachaResult_1(std::vector<int> gachaCardResult) {
    MusicManager::stop(0.5f);
    listing.stop();
    OptionalWidgets::Show(uiroot, false);
    OptionalWidgets::Show(bridgeUI_GachaMode, false);
    if (bridgeUI_GachaMode) bridgeUI_GachaMode->isCloseByGachaAnimate = true;
    reveal.Play({.gacha = pulledGacha,
                 .amount = gachaParam.Text("amount"),
                 .rewards = rewardList,
                 .gachaCardResult = std::move(gachaCardResult)},
                {this, &GachaMode::ProcessGachaResult_2});
}

void GachaMode::ProcessGachaResult_2() {
    OptionalWidgets::Show(uiroot, true);
    MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);

    LobbyMode& lobby = *LobbyMode::instance();
    const std::string title = "2_lobby_resultTitle_gacha";
    // The retry screen leaves the stack before KeepRoll sends its request, so that the bonus and
    // notice screens do not open on top of it.
    const engine::Handler<> keep(this, [this] {
        UnstackRetryScreen();
        KeepRoll();
    });
    // If the retry list opens, the chain stops here until the player chooses. The refresh below is
    // then left to KeepRoll, which does it once the roll is kept.
    if (pulledGacha->canRetry &&
        lobby.rewards.ShowRewards(title, rewardList, LIST_WITH_RETRY, {this, &GachaMode::AskGachaAns}, keep))
        return;

    const bool showsResult =
        !pulledGacha->canRetry &&
        lobby.rewards.ShowRewards(title, rewardList, PLAIN_LIST, {this, &GachaMode::ProcessGachaResult_3});
    // The blocker stays up while the result is open. Without a result list there is no closing to
    // wait for, so the next step is called directly.
    OptionalWidgets::Show(blockerObj, showsResult);
    if (!showsResult) ProcessGachaResult_3();
    UpdateGachaInfo();
    Relist();
}

void GachaMode::ProcessGachaResult_3() {
    if (!isActive()) return;
    // The exchange empties the member as it hands the bonuses over, so one roll shows them once.
    // The notices start without waiting for the bonus list.
    start(WaitShowBonus(std::exchange(bonusList, {})));
    ShowNotify(0);
    reveal.ForgetSkip();
}

// Takes the bonuses by value, because the routine goes on after its caller has returned and a
// reference could dangle.
engine::Routine<> GachaMode::WaitShowBonus(std::vector<Stuff> bonuses) {
    OptionalWidgets::Show(blockerObj, true);
    co_await engine::seconds(0.3);
    // If no list opens, its closing handler has nothing to answer, so the blocker is removed at
    // once.
    if (!LobbyMode::instance()->rewards.ShowRewards("2_lobby_resultTitle_gachaBonus", std::move(bonuses),
                                                    PLAIN_LIST, {this, &GachaMode::CloseBlocker}))
        CloseBlocker();
}

void GachaMode::CloseBlocker() {
    OptionalWidgets::Show(blockerObj, false);
}

// Shows one unread notice of type "msg" at a time; the answer marks it and calls this again from
// the next index. If index 0 is read and 1 is not, 1 opens first and the search then goes on from
// 2. Past the end the pull is finished.
void GachaMode::ShowNotify(size_t idx) {
    const auto& notices = ClientData::instance().noResponseNotify;
    while (idx < notices.size() && (notices[idx]->type != "msg" || notices[idx]->read)) ++idx;
    if (idx >= notices.size()) return ProcessGachaResult_4();

    // A share of its own keeps the notice alive while the popup is open, even if the client's list
    // changes meanwhile.
    const std::shared_ptr<Notify> notice = notices[idx];
    const AwaitedAnswer answer({this, &GachaMode::ProcessGachaResult_4});
    UIPopUp_::Open(LanguageLoader::ProcessString(notice->title), LanguageLoader::ProcessString(notice->msg),
                   answer.Then({this, [this, notice, idx] {
                                    notice->read = true;
                                    ShowNotify(idx + 1);
                                }}));
}

// Success, failure and an unsent request all end here. The lock is released even in an inactive
// scene, but the bridge UI returns only in an active one.
void GachaMode::ProcessGachaResult_4() {
    LockSelectGacha(false);
    if (isActive()) OptionalWidgets::Show(bridgeUI_GachaMode, true);
}
