#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "game/cards/CardHooks.h"
#include "game/cards/selector/ISpecifyCharacter.h"
#include "game/cards/tiles/TagLabels.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Item.h"
#include "game/net/ServerAPI.h"
#include "game/ui/cards/StarAnimation.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Picture;
}

namespace APIData {
struct ExitBattleResult;
struct UserDataResponse;
}  // namespace APIData

class BaseUITable;
class DataSource;
class EpisodeReport;
class ExpAnimation;
class ItemConsumer;
class ItemConsumerForCardAwaken;
class ItemSelector_kizuna;
class Localizer;
class MyUnitSprite;
class NumAnimation;
class RoleIconDisplayer;
class TaskInformation;
class UIBuildInfoList;
class UIButton;
class UICardLibraryAbilityObject;
class UICardLibraryPanel;
class UIChangeExperience;
class UIEquipmentInfo;
class UIItem;
class UISkillFlow;
class UISkillInfo;
class UIStoryCard;
class UITask;
class UITaskPanel;
class UITemplateCard;
struct SkillOffer;

// One card with all that can be told of it and done with it: the player's own, or another player's. Its
// variants differ in their templates, which may leave out any widget.
//
// Call InitialData, set `closeCB` (it outlives its opener), then Open.
class CharaProfile : public UIViewFlow, public ISpecifyCharacter, public EmbeddedProfile {
  public:
    using Action = engine::Handler<>;
    using AssetIDs = std::vector<std::string>;
    using Episode = Row<CharEventInformation>;

    enum class EnhanceType {
        None = 0,
        Skill = 1,
        Equip = 2,
        Limit = 3,
        Awaken = 4,
        Rare = 5,
        AwakenSkill = 6
    };

    std::string AssetID;
    std::shared_ptr<Card> card;  // as of the last refresh; every merge replaces the player's cards
    Row<CardInformation> cardInfo;
    bool isPreparingBattle = false;  // an episode would overwrite that battle's record

    // -- Opening, stepping and closing (CharaProfile.cpp) --

    // The lobby's screens, still hidden
    static CharaProfile* GetCharaProfileUI();
    static CharaProfile* GetMemoryCardProfileUI();

    void InitialData(std::string assetID, AssetIDs cIDList, bool isOtherPlayerData);
    void GetCallBack(Action cb) { updateCB = std::move(cb); }  // after Open; runs when a look was put on
    void Open();
    void Close() override;
    void RefreshUI();  // reads the card at once; a show that is under way begins again
    bool isShowing() const { return showing.isRunning(); }
    virtual void Next() { Step(1); }
    virtual void Prev() { Step(-1); }
    void SpecifyCharacterID(int baseCharID) override;
    void ShowOwnCard(const std::string& assetID) override;
    void HideProfile() override { TemperateClose(); }

    void enabled() override;
    void disabled() override { updateCB = nullptr; }

    // -- Pages and stats (CharaProfileStats.cpp) --

    void SwitchToAbility() { ShowPage(abilityGO); }
    void SwitchToSkillInfo();
    void SwitchToEquipRefine();
    void SwitchEquipAbilityUI();
    void SwitchInfoUIState();
    void WatchInfo(engine::Object* go);
    void WatchPSkillInfo();

    // -- Side buttons (CharaProfileSideActions.cpp) --

    void TriggerFavorite();
    void OpenLibraryAbility();
    void CloseLibraryAbility(bool force);
    void SwitchFacePosition();
    void SwitchSDRoot();
    void CV();
    void SetupFullBodyTex();
    void Comment();
    void PreviewEvent();
    void OpenSkinPanel();
    void OpenLibrary_Specific();
    void CloseLibrary_Specific();
    void OpenGossipPanel();
    void CheckLimitFullTask(int taskID);
    void CheckCardKiznuaTask(int taskID);

    // -- Growth (CharaProfileGrowth.cpp) --

    void UpgradeCard();
    void ResetCardLevel();
    void LimitBreak();
    void RareUp();
    void AwakenCard() { OpenAwakenCheckUI(Card::QualifyKey::awaken); }
    void AwakenSPCard() { OpenAwakenCheckUI(Card::QualifyKey::awaken_sp); }

    // -- Equipment (CharaProfileEquipment.cpp) --

    void UnbindAllEquip();
    void EquipSaveToPreset();
    void EquipChangeFromPreset();

    // -- The bond (CharaProfileBond.cpp) --

    inline static Action KizunaSuccesCB;  // the player has agreed to give several kinds of gifts

    void WatchStory();  // opens the page of bond and episodes
    void CloseStory();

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

    virtual void HandleOnEnable();
    virtual void PresetCard();
    virtual bool HasNeighbours() const { return assetidList.size() > 1; }
    virtual void SetCardLibraryAbilityObject();
    virtual void UpdateGossipBtn();
    virtual void UpdateBaseInfo(const CharBaseInformation* charInfo);
    virtual void UpdateKizunaValue();
    virtual engine::Routine<> UpdateStoryList();

    void ForgetBondGain();
    void WriteBaseStory(const CharBaseInformation* charInfo, const Card& earnedBy);
    // Fills both lists of episodes, and their red dot.
    engine::Routine<> ListEpisodes(Rows<CharEventInformation> episodes,
                                   std::function<bool(UIStoryCard&, const Episode&)> setup);
    ScrollTarget PlaceForLists() const;  // the start, for another card
    bool IsMemoryCardPanel() const;
    FailureDialog ClosingIfLost(FailureDialog failure);

    bool isEnemy = false;  // a monster of the library
    bool isShort = true;   // the portrait is seen from near
    std::string lastSelectAsset, skillsListedOf;
    Ref<UIButton> kizunaBtn, gossipBtn;
    Ref<engine::Object> storyGO;
    Ref<UICardLibraryAbilityObject> uiCardLibraryAbilityObject;

  private:
    using Reply = std::shared_ptr<APIData::UserDataResponse>;
    using TaskInfos = engine::Dictionary<int, std::string>;

    void Step(int direction);
    void ChangeAssetUI(const std::string& assetID);
    void ReOpenProfileByRecord();

    // CharaProfileShow.cpp
    engine::Routine<> Show();
    engine::Routine<> ShowPortrait();
    void ShowOwnPicture();
    void ShowIdentity();
    void ShowRarity();
    void ShowButtons();
    void ShowGrowthHints();
    void ShowAwakening();
    void ShowMaterials();
    void ShowBaseData(const CharBaseInformation* charInfo);
    void ShowVoices(const CharBaseInformation* charInfo);
    void ShowTasks();
    void ShowTasks(const std::vector<Ref<UITask>>& widgets, const Rows<TaskInformation>& tasks,
                   TaskInfos& infos);
    void Greet();
    void ClearCharacterHint(int id);

    void ShowPage(const engine::Object* page);
    void UpdateAbilityUI();

    void UpdateFavoriteUI();
    void ShowLibraryAbility();
    void SlideDrawer(bool isOpen);
    void PlaceDrawer();
    void UpdateFacePosition();
    void ClickCardTaskCB(int taskID);

    bool CanGrow() const;  // a card of the player's own is shown
    void AskForFeeding(const std::vector<Stuff>& consumer);
    void UpgradeCard_SelectItemCB(std::vector<Stuff> consumer);
    void UpgradeCard_APICB(const Reply& reply);
    void DoResetCardLevel();
    void OpenAwakenCheckUI(const std::string& qualify);
    void DoCardAction(EnhanceType type, const std::string& action, Params json);
    ServerAPI::callback_sro EnhanceCardCB(EnhanceType type);
    void GoOnAfter(EnhanceType type);
    static void OpenResultScreen(const std::string& bundle, const std::string& asset);

    // CharaProfileSkills.cpp
    engine::Routine<> UpdateSkillList();
    engine::Routine<> RefreshSkillRefineList();
    bool SetupSkill(UISkillInfo& widget, const CardSkillLimited& skill, int index);  // can it be raised now?
    void ShowSpecialSkills(const std::vector<CardSkillLimited>& all);
    bool ShowFixedSkills(const std::vector<CardSkillLimited>& all);
    void RefreshSkillDetail();
    void RefineSkillCB(int id);
    void AwakenSkillCB(int id);
    void OfferSkill(const SkillOffer& offer, Action ok);
    void DoRefineSkill(int id) { DoCardAction(EnhanceType::Skill, "refine", {{"id", id}}); }
    void DoAwakenSkill(int id) { DoCardAction(EnhanceType::AwakenSkill, "awakenSkill", {{"id", id}}); }

    engine::Routine<> ShowEquipment();
    engine::Routine<> UpdateEquipList_isntEquip();
    engine::Routine<> UpdateEquip2List();
    std::vector<int> SlotsOfKind(bool isntEquipment) const;
    std::shared_ptr<Asset> PieceIn(int slot) const;
    UIEquipmentInfo* SetupSlotRow(BaseScrollViewObject* row, int place, int slot);
    void SetupSlot(UIEquipmentInfo& widget, int place, int slot);
    void ShowSlotCopies(const std::vector<int>& slots);
    void RefineEquipCB(std::shared_ptr<Asset> equip, int slot);
    void ChangeEquipCB(std::shared_ptr<Asset> equip, int slot);
    void SelectEquipCB(int slot, const std::string& id);
    ServerAPI::callback_sro ChangeEquipAPICB();
    void OpenAssetDetail(UITemplateCard* widget, std::shared_ptr<Asset> asset);

    engine::Routine<> UpdateKizunaContent();
    engine::Routine<> SettleBondPage();
    void RefreshKizunaExp(int experience);
    void ClickKizunaItemsCB(const std::vector<Stuff>& gifts);
    void ClickKizunaItemCB(const Item* item);
    void GiveGifts(std::vector<Stuff> gifts);
    void MultiSelectKizunaItem_No() { isSendingUseItem = false; }
    void UseItems(std::vector<Stuff> items, ServerAPI::callback_sro cb);  // on this card
    static void ShowWhereToGet(int itemID);

    // CharaProfileStories.cpp
    void ClickStoryCB(Episode episode);
    void EnterBattleEpisode(const Episode& episode);
    void ClickStoryCB_Finished();
    void ShowCheckAutoReadNextStory();
    void ClickStoryCB_unlock(Episode episode);
    void UnlockStory(std::vector<Stuff> materials);

    // -- State --

    AssetIDs assetidList;
    engine::RoutineHandle showing;
    Action updateCB;
    bool forceShowAbility = true;  // the next show turns to the stats
    bool isShowIsntEquipAbility = ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY;
    bool isOpenlibraryAbility = false;
    int lastPlayCVCardID = -1;
    TagLabels::Explanations infoList;
    TagLabels::Labels tagList;
    TaskInfos limitFullTaskInfo, cardKizunaTaskInfo;
    engine::Dictionary<std::string, Ref<engine::Object>> characterCardCGDictionary;
    Ref<engine::Object> hadlingcharacterCardCG;
    Ref<UICardLibraryPanel> libraryPanelCache;

    Ref<ItemConsumer> handlingItemConsumerForCardExp;
    Ref<ItemConsumerForCardAwaken> awakenUI;
    std::vector<int> buildIDs;
    std::vector<Ref<UIEquipmentInfo>> equips;

    bool isSendingUseItem = false;  // from the choice of a gift to its answer
    int lastKizuna = -1;            // where the bar stands; -1: it shows no gain
    Episode lastViewedStory;
    std::weak_ptr<EpisodeReport> report;  // lives until it has ended
    bool isStoryFinishedOne = false;      // the story or its report has ended, and waits for the other
    std::shared_ptr<APIData::ExitBattleResult> tempSaveBtResult;
    std::string record_assetID;  // to come back to from a battle episode
    AssetIDs record_assetidList;
    std::string episodeQuestType;

    // -- Of the template --

    bool playSFXOnEnable = true;
    bool ability_extra_invisibleZero = true;

    // Portrait
    Ref<MyUnitSprite> Face, skillDetailUnitSprite, fullBodySprite;
    Ref<engine::Object> faceParent, SDRoot, char3D, characterCardCGRoot;
    Ref<engine::TweenPosition> face_tweener_pos;
    Ref<engine::TweenScale> face_tweener_scale;
    Ref<engine::Picture> fullBodyTexture, bg;

    // Identity
    Ref<engine::Label> Title, Name, Job;
    Ref<engine::Sprite> ElemS, ElemB, JobS, rareIcon, borderIcon;
    std::string elemS_prefix, elemB_prefix;
    Ref<RoleIconDisplayer> roleIconDisplayer;
    Ref<engine::Container> starGrid, limitGrid, tagTable, tlGrid;
    StarAnimation::List stars, limits;
    Objects limitObject_unreach6Hint;  // the portrait does not move yet
    Ref<engine::Object> tagPrefab;
    Ref<UIChangeExperience> LvExpInfo;
    Ref<NumAnimation> BPNum;

    // Pages
    Ref<engine::Object> abilityGO, skillInfoGO, equipInfoGO, uiRoot;
    Ref<SwitchGOButton> skillSwitch, equipSwitch, infoBtn;
    Ref<engine::Label> infoLabel;
    Ref<Localizer> localizer_SkillToggle, localizer_EquipToggle;

    // Buttons
    Objects NextBtn, PrevBtn, PrevNextBtn_other;
    Ref<engine::Object> rightSideObj, equipmentToolObj;  // only for the player's own card
    Ref<UIButton> skillBtn, equipRefineBtn, LimitBreakBtn, upgradeBtn, awakenBtn, awakenSPBtn, resetLevelBtn;
    Ref<engine::Object> PreviewEventBtn, libraryAbilityButton, skinBtn, disableBtnReason_rareUp;
    Ref<SwitchGOButton> favoriteBtn, switchEquipAbility;

    // Red dots
    Ref<engine::Object> hint_limitBreak, hint_upgradeLevel, hint_story, hint_enhanceSkill, hint_rareUp,
        hint_awaken, hint_awakenSP;
    Ref<engine::Object> hint_equipment_canUpgrade, hint_equipment_canEquip, hint_isntEquipment_canUpgrade,
        hint_isntEquipment_canEquip;
    Ref<engine::Label> hint_awakenLock, hint_awakenSPLock;

    // Stats, the person and the materials
    Ref<DataSource> ability_total, ability_base, ability_extra, resistance;
    Ref<engine::ScrollView> base_infoView;
    Ref<engine::Container> base_table;
    Ref<engine::Label> base_info, base_voice, base_cv, base_lastName, base_birthday, base_birthplace,
        base_height, base_weight, base_age, base_camp, base_favorate, base_hate;
    Ref<UIItem> charaMemory, charaMemoryCrystal, charaAwakenStone;

    // The drawer, and tasks
    Ref<engine::Object> libraryAbilityObject;
    Ref<engine::TweenPosition> libraryAbilityTweenPosition;
    glm::vec3 libraryAbilityOpenPos{0}, libraryAbilityClosePos{0};
    Ref<UITaskPanel> taskPanel;
    std::vector<Ref<UITask>> limitFullTask, cardKizunaTask;

    // Skills
    Ref<BaseScrollView> skillScrollView, skillRefineScrollView;
    Ref<UISkillInfo> passiveSkillInfo, ultimateSkillInfo;
    std::vector<Ref<UISkillInfo>> skills;  // fixed places for those that can be raised
    Ref<engine::Container> skillsGrid;
    Ref<engine::ScrollView> skillFlowScrollView;
    Ref<UISkillFlow> skillFlow;
    Ref<engine::Object> empty_skill;

    // Slots: of runes, their small copies, and of equipment
    Ref<BaseScrollView> equipScrollView, equip2ScrollView;
    Ref<engine::Container> equpGrid;
    Ref<engine::Object> equipGO;
    Objects equip2overwriteTranform;  // a parent for each row
    Ref<UIBuildInfoList> simpleBuildList;

    // Bond and episodes
    Ref<engine::Label> kizuna_cardName, kizuna_cardTitle;
    Ref<ExpAnimation> kizuna_exp;
    Ref<ItemSelector_kizuna> kizunaItemPanel;
    Ref<BaseScrollView> kizunaAbilityScrollView, storyScrollView;
    Ref<BaseUITable> storyUITable;
    Ref<engine::Object> kizuna_storyUnavailableHint, autoReadNextStoryObject;
    Ref<UIStoryCard> autoReadNextStoryCard;

    FIELDS(CharaProfile, UIViewFlow, playSFXOnEnable, ability_extra_invisibleZero, Face,
           skillDetailUnitSprite, fullBodySprite, faceParent, SDRoot, char3D, characterCardCGRoot,
           face_tweener_pos, face_tweener_scale, fullBodyTexture, bg, Title, Name, Job, ElemS, ElemB, JobS,
           rareIcon, borderIcon, elemS_prefix, elemB_prefix, roleIconDisplayer, starGrid, limitGrid, tagTable,
           tlGrid, stars, limits, limitObject_unreach6Hint, tagPrefab, LvExpInfo, BPNum, abilityGO,
           skillInfoGO, equipInfoGO, storyGO, uiRoot, skillSwitch, equipSwitch, infoBtn, infoLabel,
           localizer_SkillToggle, localizer_EquipToggle, NextBtn, PrevBtn, PrevNextBtn_other, rightSideObj,
           equipmentToolObj, skillBtn, equipRefineBtn, LimitBreakBtn, upgradeBtn, awakenBtn, awakenSPBtn,
           resetLevelBtn, kizunaBtn, gossipBtn, PreviewEventBtn, libraryAbilityButton, skinBtn,
           disableBtnReason_rareUp, favoriteBtn, switchEquipAbility, hint_limitBreak, hint_upgradeLevel,
           hint_story, hint_enhanceSkill, hint_rareUp, hint_awaken, hint_awakenSP, hint_equipment_canUpgrade,
           hint_equipment_canEquip, hint_isntEquipment_canUpgrade, hint_isntEquipment_canEquip,
           hint_awakenLock, hint_awakenSPLock, ability_total, ability_base, ability_extra, resistance,
           base_infoView, base_table, base_info, base_voice, base_cv, base_lastName, base_birthday,
           base_birthplace, base_height, base_weight, base_age, base_camp, base_favorate, base_hate,
           charaMemory, charaMemoryCrystal, charaAwakenStone, libraryAbilityObject,
           uiCardLibraryAbilityObject, libraryAbilityTweenPosition, libraryAbilityOpenPos,
           libraryAbilityClosePos, taskPanel, limitFullTask, cardKizunaTask, skillScrollView,
           skillRefineScrollView, passiveSkillInfo, ultimateSkillInfo, skills, skillsGrid,
           skillFlowScrollView, skillFlow, empty_skill, equipScrollView, equip2ScrollView, equpGrid, equipGO,
           equip2overwriteTranform, simpleBuildList, kizuna_cardName, kizuna_cardTitle, kizuna_exp,
           kizunaItemPanel, kizunaAbilityScrollView, storyScrollView, storyUITable,
           kizuna_storyUnavailableHint, autoReadNextStoryObject, autoReadNextStoryCard)
    ACTIONS(Next, Prev, SwitchToAbility, SwitchToSkillInfo, SwitchToEquipRefine, SwitchEquipAbilityUI,
            SwitchInfoUIState, WatchInfo, WatchPSkillInfo, TriggerFavorite, OpenLibraryAbility,
            CloseLibraryAbility, SwitchFacePosition, SwitchSDRoot, CV, SetupFullBodyTex, Comment,
            PreviewEvent, OpenSkinPanel, OpenLibrary_Specific, CloseLibrary_Specific, OpenGossipPanel,
            CheckLimitFullTask, CheckCardKiznuaTask, UpgradeCard, ResetCardLevel, LimitBreak, RareUp,
            AwakenCard, AwakenSPCard, UnbindAllEquip, EquipSaveToPreset, EquipChangeFromPreset, WatchStory,
            CloseStory)
};
