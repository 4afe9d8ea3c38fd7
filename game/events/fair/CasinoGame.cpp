/*
 * Gives the games of the fair their shared path to the server. FindCampaign has to succeed first,
 * because CoinID and the games rely on what it stores. RequestPlay sends one play, waits for the
 * reply and tells the game whether it was dropped, failed or decided. The failure dialogs are made
 * here too, so a game only has to deal with the result.
 */
#include "game/events/fair/CasinoGame.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/lobby/LobbyMode.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/userdata/ClientData.h"

namespace {

FailureDialog FairFailure() {
    return FailureDialog::Captioned("2_lobby_shop_getList");
}

}  // namespace

// `game` selects the member with the settings, such as &CampaignInfo::dice. A campaign without
// items is refused, since CoinID reads the first one.
bool CasinoGame::FindCampaign(std::shared_ptr<Settings> CampaignInfo::* game) {
    const auto* entry =
        ClientData::instance().campaignInfo.get(CampaignInfo::GetType(CampaignInfo::Type::CASINO));
    campaignInfo = entry ? *entry : nullptr;
    settings = campaignInfo && !campaignInfo->items.empty() ? (*campaignInfo).*game : nullptr;
    if (settings) return true;
    Close();
    return false;
}

void CasinoGame::Close() {
    UIViewFlow::Close();
    // The game has put its own track on, so the lobby has to start its music again.
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ReplayBGM();
}

void CasinoGame::PlayMusic(const std::string& track) {
    music = track;
    MusicManager::play(music, 1, 1);
}

FailureDialog CasinoGame::TableFailure() {
    FailureDialog failure = FairFailure();
    failure.okActs = FailureDialog::When::Always;
    // The dialog can outlast the screen, hence the weak look at it when the button is pressed.
    failure.ok = [screen = engine::Ref<CasinoGame>(this)] {
        if (screen && screen->isActive()) screen->Close();
    };
    return failure;
}

engine::Wait CasinoGame::FreeGate() {
    return engine::until([] { return !ServerAPI::IsDoingAPI(); });
}

engine::Routine<CasinoGame::Play> CasinoGame::RequestPlay(std::string type, ResultPart part,
                                                          std::optional<ServerAPI::NumbersByKey> bet) {
    using Reply = APIData::GetCasinoResult;
    // Cleared before sending, so the outcome of an earlier play can't make this one look decided.
    resultData.reset();
    isGotResultFinish = false;
    const bool isSent = ServerAPI::GetCasinoResult(
        type, bet,
        Request(this, FairFailure())
            .WithoutOverlay()
            .Finally([this] { isGotResultFinish = true; })
            .MergeAndRead<Reply>([this, part](Reply& reply) { GetCasinoResultCB(reply.*part); }));
    if (!isSent) co_return Play::Dropped;
    // The flag is set in Finally and not in the reader, so a failed request ends the wait as well.
    co_await engine::until([this] { return isGotResultFinish; });
    co_return resultData ? Play::Decided : Play::Failed;
}

void CasinoGame::GetCasinoResultCB(const std::optional<CasinoResult>& result) {
    if (result) engine::logWarning(engine::writeJson(*result));
    // `resultData` stays empty here, which RequestPlay reports as Failed.
    if (!result || !CanShow(*result)) return FairFailure().Show(ServerAPI::RESULT_EMPTY, "");
    resultData = result;
}

// Reads the current amount on each call, so the game chooses the moment when the player sees a
// change.
void CasinoGame::ShowCoins() {
    const Item coins = ClientData::instance().GetItem(CoinID());
    if (coin) coin->Setup(0, &coins);
}

void CasinoGame::Say(const Voices& voices) {
    // A template may have no voices, and then there is nothing to pick from.
    if (voices.empty()) return;
    CVManager::GetManager().PlayVoice(
        voices[engine::generalRandom().range(0, static_cast<int>(voices.size()))]);
}
