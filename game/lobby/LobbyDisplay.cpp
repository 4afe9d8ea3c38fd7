/*
 * Chooses and shows the lobby's character, its voice and the background. RefreshLobbyCard steps
 * through the cards on show, keeps the position in CardDisplayIndex and indexStatus, and hands the
 * card to ShowCharacter, which uses lobbyCard or else opens a CharacterCardCG. CV finds the
 * speaking figure through SetupCVPopUpTarget, which keeps it in CVTarget for ForceStopCV.
 * UpdateLobbyDefaultView switches character and background between tutorial and normal lobby.
 */
#include "game/lobby/LobbyDisplay.h"

#include "engine/base/Random.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/rules/CharacterStepping.h"
#include "game/lobby/rules/Progress.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/shell/edition/MobileScreenOrientation.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIViewAnimate.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/LookUp.h"

namespace {

CardsOnShow::Cards LobbyCharacters() {
    ClientData& data = ClientData::instance();
    if (!data.myProfile) return {};
    CardsOnShow::Cards cards;
    // Type 1 takes the cards set for the lobby in the profile, other types the members of NORMAL
    // team 0.
    if (ProjectConfig::LOBBY_CARD_DISPLAY_TYPE == 1) {
        cards = CardsOnShow::GetLobbyDisplayCards(*data.myProfile);
    } else {
        for (const std::string& assetID : data.GetTeam(BATTLE_TYPE::NORMAL, 0)->member)
            cards.push_back(LookUp::first(data.myCards, &Card::assetID, assetID));
    }
    // A member without a matching card may yield null; with these removed, RefreshLobbyCard can
    // dereference the card it picks.
    std::erase(cards, nullptr);
    return cards;
}

std::string LobbyBackground() {
    // During the tutorial the picture depends on main quest 9; afterwards one is drawn at random
    // from the configured list, with bg/bg_017 for an empty list.
    if (!Progress::IsTutorialOver())
        return ConfigStringData::GetConfig(Progress::HasPassedMainQuest(9) ? "2_lobby_bg_atTutorial_6"
                                                                           : "2_lobby_bg_atTutorial_3");
    const auto names = ConfigStringData::GetList<std::string>("2_lobby_bgChnageList");
    return names.empty() ? "bg/bg_017"
                         : names[engine::generalRandom().range(0, static_cast<int>(names.size()))];
}

}  // namespace

bool LobbyDisplay::KeepsItsCharacter() {
    return ConfigIntData::GetConfig("menu_charaDisplay_Type") == 1;
}

void LobbyDisplay::InitializeLobbyChar() {
    RefreshLobbyCard(KeepsItsCharacter() ? CharacterStepping::Same : CharacterStepping::Any);
}

void LobbyDisplay::RefreshLobbyCard(int type) {
    if (CGRenderView) CGRenderView->ResetToBeginning();
    const CardsOnShow::Cards cards = LobbyCharacters();
    const int mode = ConfigIntData::GetConfig("menu_charaDisplay_changeType", CharacterStepping::Stop);
    // The number of cards is passed each time, since it may have changed after the index was
    // stored.
    const auto position =
        CharacterStepping::Step({CardDisplayIndex, indexStatus}, static_cast<int>(cards.size()), type, mode);
    CardDisplayIndex = position.index;
    indexStatus = position.status;

    // Without cards the index isn't used, and an open picture is closed instead.
    cards.empty() ? CharacterCardCG::CloseActive() : ShowCharacter(*cards[position.index]);
    if (CGRenderView) CGRenderView->ResetAnimate();
    OptionalWidgets::Show(changeCV_prev.get(), position.HasPrevious());
    OptionalWidgets::Show(changeCV_next.get(), position.HasNext());
}

void LobbyDisplay::ShowCharacter(const Card& card) {
    const Row<CardInformation> look = card.GetSkinInfo();
    // With a lobbyCard the figure is set up in place by a routine of the host; the picture and
    // gyro below are then left alone.
    if (lobbyCard) {
        host.start(lobbyCard->Setup_big(look, nullptr, true, {}, 0));
        return;
    }
    CharacterCardCG* picture = CharacterCardCG::Open(look, &card, CGRoot);
    if (!picture || !gyro) return;
    gyro->target = picture->object();
    gyro->object()->setActive(true);
}

// The choice goes out in a copy of the profile; the reply brings what the server has taken.
void LobbyDisplay::ChangeLobbyDisplay(engine::Handler<> changed) {
    ClientData& data = ClientData::instance();
    if (!data.myProfile) return;
    // The player answers later, so the callback holds a reference to the screen instead of this
    // object's pointer.
    const engine::Ref<engine::Component> screen = &host;
    const auto send = [screen, changed](const LobbyHooks::AssetIDs& chosen) {
        // Copied only now, so that profile changes made while the selection was open are kept.
        UserInfo profile = *ClientData::instance().myProfile;
        CardsOnShow::SetLobbyDisplay(profile, chosen);
        ServerAPI::ChangeProfile(profile,
                                 Request(screen, FailureDialog::Captioned("2_profile_personal_changeProfile"))
                                     .Merge([changed](const ServerAPI::UserDataReply&) { changed(); }));
        return true;
    };
    lobbyHooks.cards.SelectCards({.displayList = data.GetAssets(SerialDataInfo::Type::CARD, nullptr),
                                  .defaultSelect = CardsOnShow::GetLobbyDisplayAssetIDs(*data.myProfile),
                                  .limit = ConfigIntData::GetConfig("2_lobbyDisplaySize"),
                                  .uiHintKey = "2_lobby_change_display",
                                  .okCB = send});
}

void LobbyDisplay::SetupCVPopUpTarget() {
    // lobbyCard comes first, as in ShowCharacter; with neither it nor an open picture, CVTarget
    // isn't assigned anew.
    if (lobbyCard)
        CVTarget = lobbyCard;
    else if (const CharacterCardCG* picture = CharacterCardCG::GetActive())
        CVTarget = picture->myUnitSprite;
    if (CVTarget && CVWidget) CVTarget->SetCVPopUp(CVWidget, CVNameLabel, CVMessageLabel);
}

void LobbyDisplay::CV() {
    SetupCVPopUpTarget();
    const int kind = ConfigIntData::GetConfig("2_lobby_playCVType");
    // A negative setting means the stage line; 0 and above is taken as the VoiceLineType of that
    // value.
    if (CVTarget)
        CVTarget->CV_TriggerSpeak(kind < 0 ? VoiceLineType::stage : static_cast<VoiceLineType>(kind));
}

void LobbyDisplay::ForceStopCV() {
    if (CVTarget) CVTarget->CV_Close(true);
}

void LobbyDisplay::GreetOrFallSilent() {
    ConfigIntData::GetConfig("2_lobby_autoPlayCV") == 1 ? CV() : ForceStopCV();
}

void LobbyDisplay::UpdateLobbyDefaultView() {
    // Read before Show changes it. After the tutorial, only a character that was hidden until now
    // brings a new background, so the random picture doesn't change at every call. A missing CG
    // counts as shown.
    const bool isOver = Progress::IsTutorialOver(), hadCharacter = !CG || CG->object()->isActive();
    OptionalWidgets::Show(CG.get(), isOver);
    OptionalWidgets::Show(CVTrigger.get(), isOver);
    if (!isOver || !hadCharacter)
        UpdateBG();  // the tutorials' pictures have companions where the character comes
}

void LobbyDisplay::UpdateBG() {
    if (!BG) return;
    // If no picture is loaded, the old one stays and is prepared again below.
    if (auto texture = FileManager::LoadBG(LobbyBackground())) BG->setTexture(std::move(texture));
    engine::RenewableTexture::prepare(BG->texture().get());
}

bool LobbyDisplay::IsBackgroundOnItsWay() const {
    return BG && engine::RenewableTexture::isOnItsWay(BG->texture().get());
}
