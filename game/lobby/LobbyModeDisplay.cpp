// What the hub shows behind its screens: the character with its voice, background, music and black blocker.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Random.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/rules/CharacterStepping.h"
#include "game/lobby/rules/Progress.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/shell/edition/MobileScreenOrientation.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/LookUp.h"

namespace {

// Of the topmost screen that has begun one, or else the hub's.
std::string TrackInPlace() {
    // Goes from the top of the stack down and passes over screens that are closed or have no
    // music. With a silent screen above one that has a track, the lower one's track is returned.
    const auto& screens = UIViewFlow::openingViewFlowList();
    for (int place = UIViewFlow::openingIndex(); place >= 0; --place) {
        const UIViewFlow* screen = screens[place].viewFlow;
        if (screen && !screen->music.empty() && screen->isOpen()) return screen->music;
    }
    const std::string track = ConfigStringData::GetConfig("2_lobby_bgm");
    return track.empty() ? ProjectConfig::MUSIC_LOBBY : track;
}

// With display type 1 these are the cards chosen in the profile, otherwise the members of the
// first normal team. Without a profile the list is empty.
CardsOnShow::Cards LobbyCharacters() {
    ClientData& data = ClientData::instance();
    if (!data.myProfile) return {};
    CardsOnShow::Cards cards;
    if (ProjectConfig::LOBBY_CARD_DISPLAY_TYPE == 1) {
        cards = CardsOnShow::GetLobbyDisplayCards(*data.myProfile);
    } else {
        for (const std::string& assetID : data.GetTeam(BATTLE_TYPE::NORMAL, 0)->member)
            cards.push_back(LookUp::first(data.myCards, &Card::assetID, assetID));
    }
    // Nulls have to go before the cards are counted: RefreshLobbyCard steps through this list by
    // index and dereferences what it finds.
    std::erase(cards, nullptr);
    return cards;
}

std::string LobbyBackground() {
    // During the tutorial the picture is fixed by whether main quest 9 has been passed. Afterwards
    // each call draws one at random, so two calls in a row may differ.
    if (!Progress::IsTutorialOver())
        return ConfigStringData::GetConfig(Progress::HasPassedMainQuest(9) ? "2_lobby_bg_atTutorial_6"
                                                                           : "2_lobby_bg_atTutorial_3");
    const auto names = ConfigStringData::GetList<std::string>("2_lobby_bgChnageList");
    return names.empty() ? "bg/bg_017"
                         : names[engine::generalRandom().range(0, static_cast<int>(names.size()))];
}

}  // namespace

bool LobbyMode::KeepsItsCharacter() {
    // With 1, InitializeLobbyChar asks for the same character again; with another value it takes
    // any.
    return ConfigIntData::GetConfig("menu_charaDisplay_Type") == 1;
}

void LobbyMode::InitializeLobbyChar() {
    RefreshLobbyCard(KeepsItsCharacter() ? CharacterStepping::Same : CharacterStepping::Any);
}

// The way by which the hub's character changes: `type` says which step to take from the current
// one, and CharacterStepping works out the new place from the number of cards.
void LobbyMode::RefreshLobbyCard(int type) {
    // Rewound before the picture changes and started again after it, so that the animation runs
    // with the new character.
    if (CGRenderView) CGRenderView->ResetToBeginning();
    const CardsOnShow::Cards cards = LobbyCharacters();
    const int mode = ConfigIntData::GetConfig("menu_charaDisplay_changeType", CharacterStepping::Stop);
    const auto position =
        CharacterStepping::Step({CardDisplayIndex, indexStatus}, static_cast<int>(cards.size()), type, mode);
    // Both values are stored because the next step starts from them.
    CardDisplayIndex = position.index;
    indexStatus = position.status;

    // With no cards there is no valid index, so the open picture is closed instead of reading
    // `cards`.
    cards.empty() ? CharacterCardCG::CloseActive() : ShowCharacter(*cards[position.index]);
    if (CGRenderView) CGRenderView->ResetAnimate();
    // The arrows follow the new position, so one that leads nowhere is hidden.
    OptionalWidgets::Show(changeCV_prev.get(), position.HasPrevious());
    OptionalWidgets::Show(changeCV_next.get(), position.HasNext());
}

void LobbyMode::ShowCharacter(const Card& card) {
    const Row<CardInformation> look = card.GetSkinInfo();
    // A hub with a built-in card widget dresses it anew. Without one, a CG picture is opened below
    // CGRoot.
    if (lobbyCard) {
        start(lobbyCard->Setup_big(look, nullptr, true, {}, 0));
        return;
    }
    CharacterCardCG* picture = CharacterCardCG::Open(look, &card, CGRoot);
    if (!picture || !gyro) return;
    // The tilt has to be pointed at the new picture each time, because Open is called again for
    // each character.
    gyro->target = picture->object();
    gyro->object()->setActive(true);
}

void LobbyMode::SetLobbySpineActive(bool active) {
    if (!lobbyCard) return;
    // Hiding marks the character as stale, so that it can be refreshed when the hub comes back.
    if (!active) needRefreshTeammate = true;
    lobbyCard->pictureObject()->setActive(active);
}

void LobbyMode::UpdateLobbyDefaultView() {
    // The old state is read before the lines below change it. Just after the tutorial, CG is still
    // hidden, so UpdateBG runs once more; on later calls CG is already visible and the random
    // background stays.
    const bool isOver = Progress::IsTutorialOver(), hadCharacter = !CG || CG->object()->isActive();
    OptionalWidgets::Show(CG.get(), isOver);
    OptionalWidgets::Show(CVTrigger.get(), isOver);
    if (!isOver || !hadCharacter) UpdateBG();  // the tutorials' pictures have companions where the character comes
}

// The choice goes out in a copy of the profile; the reply brings what the server has taken.
void LobbyMode::ChangeLobbyDisplay() {
    ClientData& data = ClientData::instance();
    if (!data.myProfile) return;
    // The callbacks below run after the player's choice and the server's reply, so they hold this
    // reference and not a bare `this`.
    const engine::Ref<LobbyMode> lobby = this;
    const auto send = [lobby](const LobbyHooks::AssetIDs& chosen) {
        UserInfo profile = *ClientData::instance().myProfile;
        CardsOnShow::SetLobbyDisplay(profile, chosen);
        // Runs after the reply is merged. The display starts over at the first character because
        // the old index belonged to the old selection.
        const auto changed = [lobby](const ServerAPI::UserDataReply&) {
            lobby->SetRefreshTeaammate();
            lobby->BackToLobby(CharacterStepping::First);
        };
        ServerAPI::ChangeProfile(
            profile,
            Request(lobby, FailureDialog::Captioned("2_profile_personal_changeProfile")).Merge(changed));
        // Returns as soon as the request is made, without waiting for the reply.
        return true;
    };
    lobbyHooks.cards.SelectCards({.displayList = data.GetAssets(SerialDataInfo::Type::CARD, nullptr),
                                  .defaultSelect = CardsOnShow::GetLobbyDisplayAssetIDs(*data.myProfile),
                                  .limit = ConfigIntData::GetConfig("2_lobbyDisplaySize"),
                                  .uiHintKey = "2_lobby_change_display",
                                  .okCB = send});
}

void LobbyMode::SetupCVPopUpTarget() {
    // The built-in card widget goes before the CG picture, as in ShowCharacter. The target is
    // looked up again before each line because the picture may have been replaced.
    if (lobbyCard)
        CVTarget = lobbyCard;
    else if (const CharacterCardCG* picture = CharacterCardCG::GetActive())
        CVTarget = picture->myUnitSprite;
    if (CVTarget && CVWidget) CVTarget->SetCVPopUp(CVWidget, CVNameLabel, CVMessageLabel);
}

void LobbyMode::CV() {
    SetupCVPopUpTarget();
    const int kind = ConfigIntData::GetConfig("2_lobby_playCVType");
    // A negative setting such as -1 means the stage line; 0 and above are taken as VoiceLineType
    // values.
    if (CVTarget)
        CVTarget->CV_TriggerSpeak(kind < 0 ? VoiceLineType::stage : static_cast<VoiceLineType>(kind));
}

void LobbyMode::CV_prev() {
    // The step comes first, so that CV finds the new character and lets that one speak.
    RefreshLobbyCard(CharacterStepping::Previous);
    CV();
}

void LobbyMode::CV_next() {
    RefreshLobbyCard(CharacterStepping::Next);
    CV();
}

void LobbyMode::ForceStopCV() {
    if (CVTarget) CVTarget->CV_Close(true);
}

void LobbyMode::GreetOrFallSilent() {
    // Only the value 1 lets the character greet. With others, a line that is still running is cut
    // off.
    ConfigIntData::GetConfig("2_lobby_autoPlayCV") == 1 ? CV() : ForceStopCV();
}

void LobbyMode::ReplayBGM() {
    const std::string track = TrackInPlace();
    // Music that is already playing is left alone, so closing a screen without a track of its own
    // doesn't start the hub's from the beginning.
    if (MusicManager::current() == track) return;
    const auto seconds = [](const char* key) {
        // Negative settings count as zero: -0.5 gives no fade or delay, 1.5 stays 1.5.
        return static_cast<float>(std::max(ConfigDoubleData::GetConfig(key), 0.0));
    };
    MusicManager::play(track, 0, seconds("2_lobby_bgm_fadeInTime"), seconds("2_lobby_bgm_delayTime"));
}

void LobbyMode::UpdateBG() {
    if (!BG) return;
    // If the picture can't be loaded, the old one stays.
    if (auto texture = FileManager::LoadBG(LobbyBackground())) BG->setTexture(std::move(texture));
}

// Fades the black blocker in (`isBeginingAtAlphaZero`) or out, with the hub's own animation beside
// it if wanted. `needCloseBlockerWhenEnd` also switches the blocker off at the end.
void LobbyMode::CustomBlockerStart(bool isBeginingAtAlphaZero, Action endCallback,
                                   bool needCloseBlockerWhenEnd, float duration, bool isSkipUIAnimate) {
    // Only one fade may run, or two would write the alpha in turns.
    fadeSequence.stop();
    // Without a blocker the callback runs at once, so that the caller's next step isn't lost.
    if (!customBlackBlocker) return endCallback();
    isBlockerInAction = true;
    const float target = isBeginingAtAlphaZero ? 1 : 0;
    // A hidden blocker starts from the opposite end, 0 for a fade to black and 1 for a fade out of
    // it. A visible one goes on from its present alpha: a fade in broken off at 0.6 goes back from
    // 0.6 without a jump.
    if (!customBlackBlocker->object()->isActiveInScene()) {
        customBlackBlocker->setAlpha(1 - target);
        customBlackBlocker->object()->setActive(true);
    }

    const bool animates = customUIAnimate && !isSkipUIAnimate;
    // Read after the block above, so a blocker that was just switched on doesn't count as being
    // there already.
    const bool isThere = customBlackBlocker->alpha() == target;
    // Going black rewinds the hub's animation. Coming back plays it along with the fade, or, if
    // the alpha has nothing left to cover, only at the end.
    if (animates && isBeginingAtAlphaZero) customUIAnimate->ResetToBeginning();
    if (animates && !isBeginingAtAlphaZero && !isThere) customUIAnimate->ResetAnimate();
    fadeSequence = start(FadeBlocker(target, duration, [=, this] {
        isBlockerInAction = false;
        if (needCloseBlockerWhenEnd) customBlackBlocker->object()->setActive(false);
        if (needCloseBlockerWhenEnd && animates && isThere) customUIAnimate->ResetAnimate();
        endCallback();
    }));
}

engine::Routine<> LobbyMode::FadeBlocker(float target, float duration, Action end) {
    const engine::Easing easing(engine::Ease::InOutSine);
    const float from = customBlackBlocker->alpha();
    const double begun = engine::time().gameTime;
    // With no duration the target is set now, though `end` still waits for the next frame.
    if (duration <= 0) customBlackBlocker->setAlpha(target);
    for (co_await engine::nextFrame(); !engine::time().hasPassed(duration, begun);
         co_await engine::nextFrame()) {
        // The share of time gone by is eased: with a duration of 0.5, 0.25 seconds is halfway, and
        // the alpha lies midway between `from` and the target.
        const double way = easing.at((engine::time().gameTime - begun) / duration);
        customBlackBlocker->setAlpha(std::lerp(from, target, static_cast<float>(way)));
    }
    // The last frame rarely lands exactly on the end. CustomBlockerStart compares the alpha with
    // == and needs the exact target.
    customBlackBlocker->setAlpha(target);
    end();
}

void LobbyMode::FadeToBlack(float duration, Action then, bool needCloseBlockerWhenEnd, bool isSkipUIAnimate) {
    CustomBlockerStart(true, {}, needCloseBlockerWhenEnd, duration, isSkipUIAnimate);
    // `then` runs on its own timer and not as the fade's callback, so it comes after `duration`
    // even where there is no blocker.
    After(duration, std::move(then));
}

void LobbyMode::GetCustomBlockerState(bool& isActive, bool& isBlack) const {
    isActive = customBlackBlocker && customBlackBlocker->object()->isActiveInScene();
    // Half transparent already counts as black: an alpha of 0.3 gives true, only 0 gives false.
    isBlack = customBlackBlocker && customBlackBlocker->alpha() != 0;
}
