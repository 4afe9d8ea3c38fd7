// What the profile shows, and the turning of its pages.
#include "game/profile/card/CharaProfile.h"

#include <utility>

#include "engine/base/Text.h"
#include "engine/widgets/Container.h"
#include "game/cards/library/UICardLibraryAbilityObject.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/hints/HintManager.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Localizer.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

namespace {

// Shows the widget just when the id is positive and both PreSetup and UpdateUI accept the stack.
// An id of 0 skips both calls and hides it.
void ShowMaterial(UIItem* widget, int itemID) {
    if (!widget) return;
    const UIItem::Callback showWhereToGet = [](UIItem* pressed) {
        uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, pressed->itemID, 1, {});
    };
    // A local copy: the pointers handed to the widget below are valid until this function returns,
    // no longer. The press callback therefore reads the id from the widget.
    const Item stack = ClientData::instance().GetItem(itemID);
    const bool isKnown =
        itemID > 0 && widget->PreSetup(&stack, 0, showWhereToGet) && widget->UpdateUI(&stack);
    OptionalWidgets::Show(widget, isKnown);
}

void SetCaptionKey(Localizer* localizer, const char* key) {
    if (!localizer) return;
    localizer->content.key = key;
    localizer->Refresh();
}

}  // namespace

// Fills the whole profile, first what can be shown at once, then the parts that have to be
// awaited. card and cardInfo must be set before it starts. The overlay is held in the routine's
// own frame, so it stays until the last part is done.
engine::Routine<> CharaProfile::Show() {
    const Hold overlay = UILoading::Open();
    // A card without a library entry falls back to its origin: libraryInfo 0 and originIDBind 1001
    // give 1001.
    const int personID = cardInfo->libraryInfo > 0 ? cardInfo->libraryInfo : cardInfo->originIDBind;
    // Stays null for anyone who is not a base character, so the methods that receive it must
    // accept null.
    const Row<CharBaseInformation> charInfo =
        CharBaseData::IsBaseChar(personID) ? CharBaseData::GetDataInfo(personID) : nullptr;
    // A request for one single showing: reading the flag also clears it, and the next Show keeps
    // the page as it is.
    if (std::exchange(forceShowAbility, false)) SwitchToAbility();
    identity.Show(*card, *cardInfo);
    ShowButtons();
    growth.Show();
    if (drawer.uiCardLibraryAbilityObject && cardInfo->HasLibraryAbility()) SetCardLibraryAbilityObject();
    drawer.Show(cardInfo->HasLibraryAbility());
    stats.Show();
    ShowMaterials();
    person.Show(*cardInfo, charInfo.get());
    UpdateBaseInfo(charInfo.get());
    tasks.Show(isEnemy);

    // These parts run one after another, each starting when the one before has finished.
    co_await portrait.Show();
    portrait.Greet();
    co_await skills.UpdateSkillList();
    co_await skills.RefreshSkillRefineList();
    co_await UpdateStoryList();
    co_await ShowEquipment();
    co_await bond.UpdateKizunaContent();
    UpdateKizunaValue();

    // The layout comes after the awaited lists, when their content is in place.
    if (tlGrid) tlGrid->layOut();
    person.LayOut();
    // The hint about a new character is settled by looking at an owned card of that kind, not by
    // looking at an enemy.
    if (!isEnemy && OwnedCardOfKind(card->id)) ClearCharacterHint(card->id);
}

// For another player's card the tools on the side disappear, and the two page captions change from
// improving to merely viewing.
void CharaProfile::ShowButtons() {
    const bool isOwn = !ProfileState::isOtherPlayerData;
    for (const Objects* arrows : {&NextBtn, &PrevBtn, &PrevNextBtn_other})
        OptionalWidgets::ShowAll(*arrows, HasNeighbours());
    OptionalWidgets::ShowAll({rightSideObj, equipmentToolObj}, isOwn);
    OptionalWidgets::Show(skinBtn, CardData::CheckCardSkin(card->id));
    OptionalWidgets::Show(cardsBtn, !cardInfo->isMain);
    OptionalWidgets::Show(PreviewEventBtn,
                          ProjectConfig::isAdult && !cardInfo->previewEvent_eventName.empty());
    SetCaptionKey(localizer_SkillToggle,
                  isOwn ? "2_lobby_character_skillPowerUp" : "2_lobby_character_skillHint_title");
    SetCaptionKey(localizer_EquipToggle, isOwn ? "2_lobby_character_equipRefine" : "2_lobby_equip_title");
    UpdateFavoriteUI();
    UpdateGossipBtn();
}

void CharaProfile::ShowMaterials() {
    ShowMaterial(charaMemory, cardInfo->id_extraRequire1);
    // The id is read from the widget itself, so null has to be ruled out here, before ShowMaterial
    // makes its own test.
    for (UIItem* widget : {charaMemoryCrystal, charaAwakenStone})
        if (widget) ShowMaterial(widget, widget->itemID);
}

// Expects the object to exist; Show tests for it before calling.
void CharaProfile::SetCardLibraryAbilityObject() {
    drawer.uiCardLibraryAbilityObject->ShowCurrent(card);
}

void CharaProfile::UpdateGossipBtn() {
    OptionalWidgets::Show(gossipBtn, !isEnemy);
}

void CharaProfile::UpdateBaseInfo(const CharBaseInformation* charInfo) {
    person.ShowStory(*cardInfo, charInfo, *card);
}

// Not a routine itself: the two widgets change at once, and the listing is handed back for the
// caller to await.
engine::Routine<> CharaProfile::UpdateStoryList() {
    OptionalWidgets::Show(kizuna_storyUnavailableHint, isPreparingBattle);
    OptionalWidgets::Show(episodes.kizunaBtn, true);
    const auto setup = [this](UIStoryCard& row, const Episode& episode) {
        return row.Setup(episode, card, {&viewing, &EpisodeViewing::ClickStoryCB},
                         {&viewing, &EpisodeViewing::ClickStoryCB_unlock});
    };
    return episodes.ListEpisodes(CharEventData::GetDataInfos(*card), setup);
}

engine::Routine<> CharaProfile::ShowEquipment() {
    const bool hasSlots = !cardInfo->equipmentType.empty();
    OptionalWidgets::Enable(equipRefineBtn, hasSlots);
    // A card without equipment slots cannot stay on the equipment page, which may still be open
    // from the card before. The status of equipSwitch, set in ShowPage, tells whether it is.
    if (!hasSlots && equipSwitch && equipSwitch->GetStatus()) SwitchToAbility();
    return equipment.Show();
}

void CharaProfile::ClearCharacterHint(int id) {
    HintManager::GetInstance().RemoveNotifyHint(
        engine::compose(ConfigStringData::GetConfig("z_notify_get_base_character_key"), id));
}

// -- Pages --

void CharaProfile::ShowPage(const engine::Object* page) {
    for (engine::Object* other : {abilityGO, skillInfoGO, equipInfoGO})
        OptionalWidgets::Show(other, other == page);
    // Without the test for null, a null page would equal a missing skillInfoGO and turn the switch
    // on.
    if (skillSwitch) skillSwitch->SetStatus(page && page == skillInfoGO.get());
    if (equipSwitch) equipSwitch->SetStatus(page && page == equipInfoGO.get());
}

void CharaProfile::SwitchToSkillInfo() {
    ShowPage(skillInfoGO);
    skills.ScrollToStart();
}

void CharaProfile::SwitchToEquipRefine() {
    ShowPage(equipInfoGO);
    equipment.ScrollToStart();
}

void CharaProfile::SwitchInfoUIState() {
    if (uiRoot) uiRoot->setActive(!uiRoot->isActiveInScene());
}

void CharaProfile::WatchStory() {
    OptionalWidgets::Show(storyGO, true);
    episodes.Refresh();
    // The routine is started and not awaited, so the page opens at once and settles over the next
    // frames.
    CoRoutineHub::GetInstance()->start(SettleBondPage());
}

engine::Routine<> CharaProfile::SettleBondPage() {
    const Hold overlay = UILoading::Open();
    co_await engine::nextFrame();
    bond.ScrollToStart();
    co_await engine::nextFrame();
    if (card && cardInfo) UpdateKizunaValue();
}

void CharaProfile::CloseStory() {
    OptionalWidgets::Show(storyGO, false);
    // Leaves no gain behind that the next opening would show again as new.
    bond.ForgetBondGain();
    bond.ForgetChoice();
}
