#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Parts.h"
#include "game/cards/CardHooks.h"
#include "game/cards/selector/ISpecifyCharacter.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/profile/card/BondPage.h"
#include "game/profile/card/CardIdentity.h"
#include "game/profile/card/CardPortrait.h"
#include "game/profile/card/CardTasks.h"
#include "game/profile/card/EpisodeList.h"
#include "game/profile/card/EpisodeViewing.h"
#include "game/profile/card/EquipmentPage.h"
#include "game/profile/card/GrowthActions.h"
#include "game/profile/card/LibraryAbilityDrawer.h"
#include "game/profile/card/PersonPage.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/card/SkillPage.h"
#include "game/profile/card/StatsPage.h"
#include "game/ui/screens/UIViewFlow.h"

class Localizer;
class SwitchGOButton;
class UICardLibraryPanel;
class UIItem;

// One card with all that can be told of it and done with it: the player's own, or another player's. This
// class opens, closes and steps; its parts show the rest. Its variants differ in their templates, which may
// leave out any widget.
//
// Call InitialData, set `closeCB` (it outlives its opener), then Open.
class CharaProfile : public UIViewFlow, public ShownCard, public ISpecifyCharacter, public EmbeddedProfile {
  public:
    using Action = engine::Handler<>;
    using AssetIDs = std::vector<std::string>;
    using Episode = Row<CharEventInformation>;

    bool isPreparingBattle = false;  // an episode would overwrite that battle's record

    CharaProfile() : ShownCard(static_cast<UIViewFlow&>(*this)) {}

    // -- Opening, stepping and closing (CharaProfile.cpp) --

    // The lobby's screens, still hidden
    static CharaProfile* GetCharaProfileUI();
    static CharaProfile* GetMemoryCardProfileUI();

    void InitialData(std::string assetID, AssetIDs cIDList, bool isOtherPlayerData);
    void GetCallBack(Action cb) { updateCB = std::move(cb); }  // after Open; runs when a look was put on
    void Open();
    void Close() override;
    void RefreshUI() override;
    bool isShowing() const { return showing.isRunning(); }
    virtual void Next() { Step(1); }
    virtual void Prev() { Step(-1); }
    void SpecifyCharacterID(int baseCharID) override;
    void ShowOwnCard(const std::string& assetID) override;
    void HideProfile() override { TemperateClose(); }

    void enabled() override;
    void disabled() override { updateCB = nullptr; }

    // -- Turning the pages (CharaProfileShow.cpp) --

    void SwitchToAbility() { ShowPage(abilityGO); }
    void SwitchToSkillInfo();
    void SwitchToEquipRefine();
    void WatchStory();  // opens the page of bond and episodes
    void CloseStory();
    void SwitchInfoUIState();

    // -- Side buttons (CharaProfileSideActions.cpp) --

    void TriggerFavorite();
    void Comment();
    void PreviewEvent();
    void OpenSkinPanel();
    void OpenLibrary_Specific();
    void CloseLibrary_Specific();
    void OpenGossipPanel();

  protected:
    template <class T>
    using Ref = engine::Ref<T>;
    using Objects = std::vector<Ref<engine::Object>>;

    // The screen of that key, of which a tutorial is told.
    static CharaProfile* GetProfileUI(const std::string& key);
    // The neighbour of an entry, around the ends. What is not listed stands before the first.
    template <class T>
    static T Neighbour(const std::vector<T>& list, const T& entry, int direction) {
        const auto found = std::ranges::find(list, entry);
        if (found == list.end()) return direction > 0 ? list.front() : list.back();
        return list[(found - list.begin() + std::ssize(list) + direction) % std::ssize(list)];
    }
    static std::shared_ptr<Card> OwnedCardOfKind(int cardID);

    // What the variants do in their own way
    virtual void HandleOnEnable();
    virtual void PresetCard();
    virtual bool HasNeighbours() const { return assetidList.size() > 1; }
    virtual void SetCardLibraryAbilityObject();
    virtual void UpdateGossipBtn();
    virtual void UpdateBaseInfo(const CharBaseInformation* charInfo);
    virtual void UpdateKizunaValue() { bond.UpdateKizunaValue(); }
    virtual engine::Routine<> UpdateStoryList();

    bool isEnemy = false;  // a monster of the library
    Ref<UIButton> gossipBtn;
    Ref<engine::Object> storyGO;

    CardPortrait portrait{*this};
    PersonPage person;
    LibraryAbilityDrawer drawer;
    BondPage bond{*this};
    EpisodeList episodes{*this};

  private:
    void Step(int direction);
    void ChangeAssetUI(const std::string& assetID);
    void EnterBattleEpisode(const Episode& episode);
    void ReOpenProfileByRecord();

    engine::Routine<> Show();
    void ShowButtons();
    void ShowMaterials();
    engine::Routine<> ShowEquipment();
    void ClearCharacterHint(int id);
    void ShowPage(const engine::Object* page);
    engine::Routine<> SettleBondPage();
    void UpdateFavoriteUI();

    CardIdentity identity;
    StatsPage stats{*this};
    GrowthActions growth{*this};
    SkillPage skills{*this};
    EquipmentPage equipment{*this, stats};
    EpisodeViewing viewing{*this, {this, &CharaProfile::EnterBattleEpisode}};
    CardTasks tasks{*this};

    AssetIDs assetidList;
    engine::RoutineHandle showing;
    Action updateCB;
    bool forceShowAbility = true;  // the next show turns to the stats
    Ref<UICardLibraryPanel> libraryPanelCache;
    std::string record_assetID;  // to come back to from a battle episode
    AssetIDs record_assetidList;
    std::string episodeQuestType;

    bool playSFXOnEnable = true;

    // Pages
    Ref<engine::Object> abilityGO, skillInfoGO, equipInfoGO, uiRoot, kizuna_storyUnavailableHint;
    Ref<SwitchGOButton> skillSwitch, equipSwitch;
    Ref<Localizer> localizer_SkillToggle, localizer_EquipToggle;
    Ref<UIButton> equipRefineBtn;

    // Buttons
    Objects NextBtn, PrevBtn, PrevNextBtn_other;
    Ref<engine::Object> rightSideObj, equipmentToolObj;  // only for the player's own card
    Ref<engine::Object> PreviewEventBtn, skinBtn;
    Ref<engine::Object> cardsBtn;  // the character's cards in the library, where the main one has none
    Ref<SwitchGOButton> favoriteBtn;
    Ref<engine::Container> tlGrid;
    Ref<UIItem> charaMemory, charaMemoryCrystal, charaAwakenStone;

    FIELDS(CharaProfile, UIViewFlow, playSFXOnEnable, abilityGO, skillInfoGO, equipInfoGO, storyGO, uiRoot,
           kizuna_storyUnavailableHint, skillSwitch, equipSwitch, localizer_SkillToggle,
           localizer_EquipToggle, equipRefineBtn, NextBtn, PrevBtn, PrevNextBtn_other, rightSideObj,
           equipmentToolObj, PreviewEventBtn, skinBtn, cardsBtn, gossipBtn, favoriteBtn, tlGrid, charaMemory,
           charaMemoryCrystal, charaAwakenStone)
    ACTIONS(Next, Prev, SwitchToAbility, SwitchToSkillInfo, SwitchToEquipRefine, WatchStory, CloseStory,
            SwitchInfoUIState, TriggerFavorite, Comment, PreviewEvent, OpenSkinPanel, OpenLibrary_Specific,
            CloseLibrary_Specific, OpenGossipPanel)
    PARTS(identity, portrait, stats, person, growth, skills, equipment, bond, episodes, viewing, drawer,
          tasks)
};
