#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/Toggle.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/teams/rules/Formation.h"
#include "game/teams/slots/UIMember.h"
#include "game/ui/effects/values/NumAnimation.h"
#include "game/ui/screens/UIViewFlow.h"

class AutoTeam;
class CardSelector;

// The base of the formation screens. It shows a team in groups of four slots, and edits its two lists in
// place through the card selector; whether an edit is saved is up to the subclass. Widgets count their slots
// within the group that is shown, the lists from the team's first.
//
// An opener calls SetupByQuest or SetupWithOutQuest, SetupBonusForMember and the subclass's set-up.
class UITeam : public UIViewFlow {
  public:
    using AssetIDs = std::vector<std::string>;
    using SharedList = std::shared_ptr<AssetIDs>;  // the caller's own; for a member, share its owner

    // Refuses the pick for a slot of the whole team with a text; "" lets it pass.
    using SetMemberCB = std::function<std::string(int selectIdx, const std::string& cardAsset,
                                                  const BattleMapData::Quest& info)>;
    // Gives the list to use in place of a selection. It is written from the first slot on, and not sorted.
    using SetMembersCB = std::function<AssetIDs(const AssetIDs& cardList, const BattleMapData::Quest& info)>;

    inline static bool hasMemoryCard = false;  // of the quest that was set up last

    std::string teamType;
    int selectTeamID = -1;
    int teamMax = 0;
    int memberMax = 0;  // that may be chosen at once
    SharedList memberList = std::make_shared<AssetIDs>();
    SharedList memoryCardList = std::make_shared<AssetIDs>();

    // Every set-up for a quest, or without one, takes them away.
    SetMemberCB selectCardSetMemberCallback;
    SetMembersCB multiSelectCardSetMemberCallback;

    BattleMapData::Quest mapInfo;
    bool isMultiWave = false, isMultiBattle = false;
    int multiMemberCurrentNumber = 1;    // the group that is shown
    bool doNotResetMultiNumber = false;  // at the next enabling
    bool isUpdatingTeamUI = false;

    // The screen of the configuration key "2_lobby_" + `teamUIType`.
    static UITeam* OpenTeamUI(bool active, const std::string& teamUIType);

    // -- Set-up and showing (UITeam.cpp) --
    void SetupByQuest(BattleMapData::Quest info);
    void SetupWithOutQuest(bool isMultiWave);
    void SetupBonusForMember(int areaID, int questID);
    virtual void Setup(SharedList member, SharedList memoryCard, int memMax, int teamMax, int selectId);

    virtual engine::Routine<> UpdateTeamList();  // a frame for each slot
    void RefreshUI_loopMembers();                // the totals
    void ResetUI();
    void ResetUIWhenNoQuest();
    void SwtichSpine(bool active);  // the battle figures, which would show through screens above
    void NextTeam() { SwitchTeam(1); }
    void LastTeam() { SwitchTeam(-1); }

    const std::vector<engine::Ref<UIMember>>& targetMembers() const {
        return usesMultiMembers ? multiMembers : Members;
    }

    void enabled() override;

    // -- Editing (UITeamEditing.cpp) --
    virtual AssetIDs GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                               const AssetIDs& teammateAssetIDs);
    virtual AssetIDs GetExchangeAllForOverride() { return GetExchangeAllMemberList(); }
    virtual void SelectCardCB(const std::string& assetID);
    virtual bool SelectCardCB(const AssetIDs& cIDList);  // true if the change is made and final
    virtual void AutoTeammate();

    static AssetIDs GetExchangeOneMemberList(const Card* selectCard, const AssetIDs& teammateAssetIDs,
                                             CardData::Type cardType);
    static AssetIDs GetExchangeAllMemberList();

    void ClickMember(std::shared_ptr<Card> card, int idx, const AssetIDs& teammateAssetIDs);
    void ClickMemberMemoryCard(std::shared_ptr<Card> card, int idx, const AssetIDs& teammateAssetIDs);
    void ExchangeAll();
    void CloseSelectorCB() { SwtichSpine(true); }
    void SortMemberListByInitPos() { Edit().SortMembers(); }

  protected:
    virtual void ForgetOpener();  // what the last opener has hooked in
    virtual void TeamSwitched() { Refresh(); }

    void Refresh();  // ends the refresh that runs
    void ShowFirstGroup();
    bool IsMulti() const { return isMultiWave || isMultiBattle; }
    int SlotOf(int idx) const { return (multiMemberCurrentNumber - 1) * Formation::GROUP_SIZE + idx; }

    // They tell the player why not.
    bool IsVetoed(const std::string& assetID);
    bool ApplyPick(const std::string& assetID);
    bool ApplySelection(const AssetIDs& cIDList);
    void Refuse(const std::string& captionKey);

    std::vector<engine::Ref<UIMemberMemoryCard>> memberMemoryCards;
    engine::Ref<engine::Label> nowTeamCost;
    engine::Ref<AutoTeam> autoUI;
    bool usesMultiMembers = false;
    int selectCardIdx = -1;          // within the group: the slot that is being changed
    bool isSelectSupporter = false;  // and a supporter's card is concerned
    std::string supporterUID;        // the friend who stands in the first group's last slot; "" for none

  private:
    void UseWidgets(bool isMulti);
    void ShowWaveHints();
    void ShowTeamNumber();
    void Fill(TeamSlot& slot, const AssetIDs& list, TeamSlot::ClickCallback clickCB);
    void SwitchTeam(int step);

    int SlotsInPlay() const;
    int SupporterSlot() const { return supporterUID.empty() ? -1 : ProjectConfig::SUPPORT_INDEX; }
    Formation Edit() { return {*memberList, *memoryCardList, SlotsInPlay(), isMultiBattle, SupporterSlot()}; }
    void PickOne(int idx, const AssetIDs& candidates, bool canRemove, CardData::Type cardType);
    void OpenSelector(CardSelector& selector);
    bool IsSupportersCard(const std::string& assetID) const;
    std::optional<AssetIDs> Cleaned(const AssetIDs& cIDList);
    AssetIDs WithRest(AssetIDs members) const;

    std::vector<engine::Ref<UIMember>> Members, multiMembers;
    engine::Ref<engine::Object> MembersRoot, MultiMembersRoot;
    std::vector<engine::Ref<engine::Label>> multiBattleHint;
    std::vector<engine::Ref<engine::Toggle>> togglesList;  // the tabs of the groups
    std::vector<engine::Ref<engine::Object>> memoryCardUIRoot, bossUI;
    engine::Ref<engine::Label> teamLabel;
    engine::Ref<NumAnimation> bpNum;
    engine::Ref<engine::Object> changeTeamUIRoot, nextBtn, lastBtn;
    int areaID = -1, questID = -1;
    engine::RoutineHandle refreshing;

    FIELDS(UITeam, UIViewFlow, Members, MembersRoot, multiMembers, MultiMembersRoot, multiBattleHint,
           memoryCardUIRoot, memberMemoryCards, teamLabel, bpNum, nowTeamCost, bossUI, changeTeamUIRoot,
           nextBtn, lastBtn, togglesList)
    ACTIONS(ExchangeAll, NextTeam, LastTeam, AutoTeammate)
};
