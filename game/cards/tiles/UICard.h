#pragma once

#include <string>
#include <vector>

#include "game/cards/tiles/TagLabels.h"
#include "game/ui/cards/CardWithGains.h"
#include "game/ui/cards/UITemplateCard.h"

namespace engine {
class ProgressBar;
}

class ExpAnimation;
class HintUI;
class LongPressDetector;
class RoleIconDisplayer;

// The tile of a character card or memory card. To what every card widget shows it adds level, experience,
// element, job and role, the card's place in teams, its tags, and what it has gained in a battle. Its
// template may leave out any widget.
class UICard : public UITemplateCard, public CardWithGains {
  public:
    engine::Ref<engine::Label> levelLabel;
    engine::Ref<engine::ProgressBar> expBar;
    engine::Ref<engine::Label> correctTeamHint;    // its place in the team that is being edited
    engine::Ref<engine::Object> isTeamMemberHint;  // it is in the first quest team
    engine::Ref<engine::Object> spriteBG;
    engine::Ref<ExpAnimation> ExpAdder, AttributeKizunaAdder;

    engine::Ref<engine::Container> tagTable;
    engine::Ref<engine::Object> tagPrefab;
    engine::Ref<SwitchGOButton> infoBtn;
    engine::Ref<engine::Label> infoLabel;

    // A sprite is named by its prefix and the number of the element or job.
    engine::Ref<engine::Sprite> elemS, elemB, jobS;
    std::string elemS_prefix, elemS_emptyName, elemB_prefix, elemB_emptyName, jobS_prefix, jobS_emptyName;
    engine::Ref<RoleIconDisplayer> roleIconDisplayer;

    engine::Ref<HintUI> hintUI;
    engine::Ref<UIButton> doubleClickForCharaProfile;
    engine::Ref<LongPressDetector> longPressDetector;
    std::vector<engine::Ref<engine::Label>> abilityList;  // the stats of a memory card
    bool checkOwnThisCard = false;
    engine::Ref<engine::Object> notOwnHint;

    using UITemplateCard::Setup;
    void ResetAllData() override {}  // lists call it on rows that have to keep their card
    bool Setup(const std::string& specifyUUID = "") override;
    void ResetUI(const std::string& specifyUUID = "") override;
    void RefreshUI(const std::string& specifyUUID = "") override;
    void OriginResetAllData() { UITemplateCard::ResetAllData(); }

    void SetExpAdder(int addExp) override;
    void SetAttributeAdder(const std::string& key, int add) override;
    void UpdateCorrectTeamHint(int idx);  // -1: not in the team
    void WatchInfo(engine::Object* go);
    void SetMemoryCardAbility(const engine::Dictionary<std::string, int>& abilityKeyList,
                              const AbilityStatus::ForInt& status_all);

    static void InitializeSpriteContent(engine::Sprite* target, const std::string& spriteName);
    static void ResetSpriteContent(engine::Sprite* target, const std::string& spriteName);

  private:
    void OfferToTutorial();
    void ShowLevel();
    void ShowTeamMarks();
    void ShowGains();
    void ShowTags();

    int addExp = 0;
    engine::Dictionary<std::string, int> addAttribute;
    TagLabels::Labels tagList;
    TagLabels::Explanations infoList;

    FIELDS(UICard, UITemplateCard, levelLabel, expBar, correctTeamHint, isTeamMemberHint, spriteBG, ExpAdder,
           AttributeKizunaAdder, tagTable, tagPrefab, infoBtn, infoLabel, elemS_prefix, elemS_emptyName,
           elemS, elemB_prefix, elemB_emptyName, elemB, jobS_prefix, jobS_emptyName, jobS, roleIconDisplayer,
           hintUI, doubleClickForCharaProfile, longPressDetector, abilityList, checkOwnThisCard, notOwnHint)
    ACTIONS(WatchInfo)
};
