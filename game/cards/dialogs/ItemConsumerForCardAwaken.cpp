/*
 * Previews an awakening: its costs, the level it needs, the new picture and the new skill. Prepare
 * only takes the card; the rest waits for InitializeUI, because it depends on cardQualify, which
 * the caller sets separately. The base class fills the costs first, and the level line then joins
 * the same list.
 */
#include "game/cards/dialogs/ItemConsumerForCardAwaken.h"

#include "engine/base/Text.h"
#include "game/cards/skills/UISkillInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UIButton.h"

bool ItemConsumerForCardAwaken::Prepare(const std::string& AssetID, const Texts&, const Texts&) {
    ResetUI();
    OptionalWidgets::Show(picture, false);  // of the card before
    // The result is not used: without a card the set-up still goes on, and InitializeUI stops
    // after the costs.
    TakeCard(AssetID);
    return true;
}

void ItemConsumerForCardAwaken::InitializeUI() {
    CardItemConsumer::InitializeUI();
    const Row<CardInformation> cardInfo = card ? CardData::GetDataInfo(card->id) : nullptr;
    if (!cardInfo) return;
    const bool isFirst = cardQualify == Card::QualifyKey::awaken;
    const int neededLevel = isFirst ? cardInfo->awakenLevel : cardInfo->awakenSPLevel;
    const bool isReached = card->GetLevel(cardInfo.get()) >= neededLevel;
    ShowLevelCondition(isReached, neededLevel);
    // Changes only the looks, apart from the availability that the base class has just set from
    // the costs.
    if (okBtn) okBtn->setLooksOff(!isReached);
    UpdateAfterChangeUI(cardInfo);
}

void ItemConsumerForCardAwaken::ShowLevelCondition(bool isReached, int neededLevel) {
    if (!scrollView || !otherConditionUIPrefab) return;
    // One line is made and then reused, with its text written anew on each showing.
    if (!conditionLine)
        conditionLine = ListRows::Create(otherConditionUIPrefab, scrollView->GetGridOrigTransform());
    conditionLine->name = "0000";  // before every cost
    // An awakening that needs no level shows no condition.
    conditionLine->setActive(neededLevel > 0);
    OptionalWidgets::Write(conditionLine->getBelow<engine::Label>(true),
                           engine::compose(Caption::Get("2_lobby_cardAwaken_needLv"), neededLevel,
                                           Caption::Get(isReached ? "x_isReach" : "x_isntReach")));
}

void ItemConsumerForCardAwaken::UpdateAfterChangeUI(Row<CardInformation> cardInfo) {
    const bool isFirst = cardQualify == Card::QualifyKey::awaken,
               isSpecial = cardQualify == Card::QualifyKey::awaken_sp;
    // Hides the picture of the last showing before the reference to it is replaced below.
    OptionalWidgets::Show(picture, false);
    const bool hasPicture = !(isSpecial ? cardInfo->cgPrefab3Asset : cardInfo->cgPrefab2Asset).empty();
    // Stays empty if the card has no picture for this awakening or there is no place to hang one;
    // the plain picture then takes over.
    picture = CGRoot && hasPicture ? cardInfo->GetCardCG(cardQualify) : nullptr;
    if (picture) {
        picture->setParent(CGRoot, engine::Placement::Reset);
        picture->setActive(true);
    }
    if (plainPicture) {
        plainPicture->pictureObject()->setActive(!picture);
        if (!picture) start(plainPicture->Setup_big(cardInfo, nullptr, false, {}, card->limit));
    }

    OptionalWidgets::Show(extraSkillPrefab, isFirst || isSpecial);
    if (!extraSkillPrefab || !(isFirst || isSpecial)) return;
    const int skillID = isFirst ? cardInfo->awaken_pskill : cardInfo->awakenSP_pskill;
    // The card's data gives only the skill's id, so an entry is built around it for the display.
    extraSkillPrefab->Setup(object(), card, cardInfo, {.learnLV = 1, .id = skillID}, 0, true);
}
