/*
 * Fills a result screen from the settlement and then reveals its blocks one at a time. Each
 * Initialize runs Fill, which resets the screen and writes stars, experience, cards and rewards,
 * and then Open, which schedules the first block. From there NextWaterfallCB shows the block at
 * waterfallCounter, and SetWaterfallCounter moves the index past blocks listed in skipWaterfall
 * until the close button replaces the continue button. Fill clears the skip list, so blocks must
 * be marked after that and before Open picks the first one.
 */
#include "game/battle/client/result/UIBattleRes.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Spring.h"
#include "game/battle/client/BattleClientHooks.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/CardWithGains.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/StarAnimation.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

namespace {

using OptionalWidgets::Show;

constexpr double FIRST_BLOCK_DELAY = 1;
constexpr auto FIRST_BLOCK_CALL = "NextWaterfallCB";
constexpr size_t WIDEST_TEAM = 4;  // of those whose cards are shown
constexpr auto BOND = "kizuna";

int GainAt(const std::vector<int>& gains, size_t slot) {
    return slot < gains.size() ? gains[slot] : 0;
}

// The player's cards grow only with the next fetch.
std::shared_ptr<Card> Grown(const Card& card, int experience, int bond) {
    // Changes a copy, so the entry in myCards keeps its stored values while the screen gets the
    // sum: 500 experience with a gain of 40 becomes 540.
    const auto grown = std::make_shared<Card>(card);
    grown->experience += experience;
    grown->attribute[BOND] = grown->GetAttribute(BOND) + bond;
    return grown;
}

int PlayerExpCurve() {
    return ConfigIntData::GetConfig("playerExpCurve");
}

}  // namespace

void UIBattleRes::created() {
    ResetUI();
    isInitialize = true;
    viewFlow = object()->get<UIViewFlow>();
}

void UIBattleRes::enabled() {
    // Does nothing right after created, which has set the flag and reset the blocks; once disabled
    // has cleared the flag, the next activation hides them again.
    if (!std::exchange(isInitialize, true)) ResetUI();
}

void UIBattleRes::disabled() {
    isInitialize = false;
    // Otherwise the call waiting from Open could still reveal a block on a hidden screen.
    engine::Runtime::current().delayedCalls().cancel(*this, FIRST_BLOCK_CALL);
}

void UIBattleRes::destroyed() {
    if (playerStatus && playerStatus->IsLevelup) RankLevelUp();
}

void UIBattleRes::RankLevelUp() const {
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;
    if (!profile || !netHooks.lobby.IsInLobby()) return battleClientHooks.lobby.SetLevelUpAnimate();
    // Taking the gain off gives the level from before it, which needs a profile that already
    // includes the gain: 1200 now with 300 gained looks up the level for 900.
    battleClientHooks.lobby.TriggerLevelUp(
        ExpCurveData::GetLevelByExp(profile->experience - totalAddExperience, PlayerExpCurve()));
}

void UIBattleRes::Initialize(const std::string& titleKey, Settle settle, const Members& memberList, Action cb,
                             bool nowExpAlreadyUpdated) {
    if (!Fill(titleKey, settle, memberList, cb, nowExpAlreadyUpdated)) return;
    Write(damageLabel, std::to_string(settle->damage));
    // This variant offers no next battle, so the block that holds its button is passed over.
    SkipBlockOf(bt_autoNextBtn);
    autoLoop = false;
    Open();
}

void UIBattleRes::Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                             Action _closeCB, Action _autoNext, bool _isAutoContinuous) {
    if (!Fill(titleKey, settle, memberList, _closeCB, false)) return;
    Open();
    OfferNext(_isAutoContinuous ? NextBattle::Series : NextBattle::Quest, _autoNext);
}

void UIBattleRes::Initialize_PVE(const std::string& titleKey, Settle settle, const Members& memberList,
                                 Action _closeCB, Action _autoNext) {
    if (!Fill(titleKey, settle, memberList, _closeCB, false)) return;
    Write(damageLabel, std::to_string(settle->damage));
    Open();
    OfferNext(NextBattle::Boss, _autoNext);
}

// False if there is nothing to show; the screen may be gone then.
bool UIBattleRes::Fill(const std::string& titleKey, const Settle& settle, const Members& memberList,
                       Action cb, bool isExpUpdated) {
    // Stored before the null check because Close calls it even when there is nothing to show.
    closeCB = std::move(cb);
    if (!settle) {
        engine::logWarning("No settle data!?");
        Close();
        return false;
    }
    InactiveAll();
    totalAddExperience = settle->experience_player;
    if (title) title->setText(Caption::Get(titleKey));
    ShowStars(settle->starCondition);
    ShowExperience(isExpUpdated);
    if (!ShowCards(*settle, memberList, isExpUpdated)) SkipBlockOf(cardGrid);
    // A fill from an earlier opening may still be waiting between frames, and both would work on
    // the same rows.
    fillingRewards.stop();
    fillingRewards = CoRoutineHub::GetInstance()->start(ShowStuffList(settle));
    return true;
}

// An empty list hides the stars altogether, while a short one counts the rest as not reached:
// {true, false} with three widgets gives reached, not reached, not reached.
void UIBattleRes::ShowStars(const std::vector<bool>& reached) {
    for (size_t i = 0; i < starCondition.size(); i++) {
        if (!starCondition[i]) continue;
        if (reached.empty()) {
            starCondition[i]->SetActive(false);
        } else {
            starCondition[i]->Setup(i < reached.size() && reached[i], false);
        }
    }
}

void UIBattleRes::ShowExperience(bool isExpUpdated) {
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;
    if (!playerStatus || !profile) return;
    // The first argument is the total after the gain: 1000 stored and 50 gained give 1050, whereas
    // an updated profile already holds 1050 and gets nothing added.
    playerStatus->Setup(profile->experience + (isExpUpdated ? 0 : totalAddExperience), totalAddExperience,
                        PlayerExpCurve(), UserInfo::GetLevelMax());
}

// Tells whether their block is worth showing.
bool UIBattleRes::ShowCards(const BattleResult& settle, const Members& memberList, bool isExpUpdated) {
    const std::vector<int>* listedBonds = settle.attribute_card.get(BOND);
    const std::vector<int> bonds = listedBonds ? *listedBonds : std::vector<int>();
    const int* commonBond = settle.cardAttribute.get(BOND);
    // Either of these makes the block worth showing as soon as one card is shown, but neither is
    // added to the numbers on the cards.
    const bool allGained = settle.cardExperience > 0 || (commonBond && *commonBond > 0);
    const auto& owned = ClientData::instance().myCards;

    bool anyGained = false;
    for (size_t i = 0; i < cardList.size(); i++) {
        UITemplateCard* slot = cardList[i];
        Show(slot, false);
        if (!slot || i >= memberList.size() || memberList[i].empty()) continue;
        const auto card = std::ranges::find(owned, memberList[i], &Card::assetID);
        if (card == owned.end()) continue;

        const int experience = GainAt(settle.experience_card, i), bond = GainAt(bonds, i);
        if (auto* gains = dynamic_cast<CardWithGains*>(slot)) {
            gains->SetExpAdder(experience);
            gains->SetAttributeAdder(BOND, bond);
        }
        slot->Setup(static_cast<int>(i), isExpUpdated ? *card : Grown(**card, experience, bond));
        Show(slot, true);
        anyGained |= allGained || experience > 0 || bond > 0;
    }
    if (cardGrid) cardGrid->layOut();
    // Longer lists also suppress the block: five entries in experience_card skip it even if cards
    // gained something.
    return anyGained && settle.experience_card.size() <= WIDEST_TEAM && bonds.size() <= WIDEST_TEAM;
}

void UIBattleRes::ResetUI() {
    for (engine::Object* block : waterfall) Show(block, false);
}

void UIBattleRes::InactiveAll() {
    skipWaterfall.clear();
    ResetUI();
    waterfallCounter = 0;
    Show(closeBtn, false);
    Show(autoNextHint_click, false);
    Show(autoNextHint_end, false);
    Show(bt_autoNextBtn, false);
    Show(bt_backLobbyBtn, false);
    CloseNext();
}

void UIBattleRes::SkipBlockOf(const engine::Component* widget) {
    if (!widget) return;
    // Only a direct parent counts; a widget nested deeper in its block matches nothing, and the
    // block is still shown.
    for (int i = 0; i < std::ssize(waterfall); i++)
        if (waterfall[i] && waterfall[i] == widget->object()->parent()) skipWaterfall.push_back(i);
}

bool UIBattleRes::IsSkipped(int block) const {
    return std::ranges::count(skipWaterfall, block) > 0;
}

void UIBattleRes::Open() {
    object()->setActive(true);
    if (!viewFlow) UIViewFlow::PutUIToTheTop(object());  // a stacked screen lifts itself
    SetWaterfallCounter(0);
    engine::DelayedCalls& calls = engine::Runtime::current().delayedCalls();
    calls.cancel(*this, FIRST_BLOCK_CALL);
    calls.add(*this, FIRST_BLOCK_CALL, FIRST_BLOCK_DELAY, [this] { NextWaterfallCB(); });
}

// With four blocks and {1, 3} skipped, 1 becomes 2, and 3 becomes 4, which is past the end and
// brings up the close button. The loop ends because the skip list holds only valid block indexes.
// The way out thus appears together with the last block, not after another press.
void UIBattleRes::SetWaterfallCounter(int value) {
    waterfallCounter = value;
    while (IsSkipped(waterfallCounter)) waterfallCounter++;
    if (!closeBtn || waterfallCounter < std::ssize(waterfall)) return;
    CloseNext();
    closeBtn->setActive(true);
}

void UIBattleRes::NextWaterfallCB() {
    SystemSFX::GetInstance().Play(UIButton::DEFAULT_CLICK_SFX_NAME);
    if (waterfallCounter >= std::ssize(waterfall)) return;
    // Must come before Show: on the first run lastWaterfallCounter is still 0, so block 0 could be
    // hidden right after appearing.
    HideLastBlock();
    Show(waterfall[waterfallCounter], true);
    lastWaterfallCounter = waterfallCounter;
    SetWaterfallCounter(waterfallCounter + 1);
}

void UIBattleRes::HideLastBlock() {
    engine::Object* last = waterfall[lastWaterfallCounter];
    if (!last) return;
    // Compared by name, so a block is closed even if the list refers to another object of the same
    // name.
    for (const engine::Object* closing : needCloseWhenNext)
        if (closing && closing->name == last->name) last->setActive(false);
}

void UIBattleRes::Next() {
    timePassed = 0;
    NextWaterfallCB();
}

void UIBattleRes::OpenNext() {
    Show(continueBtn, true);
}

void UIBattleRes::CloseNext() {
    Show(continueBtn, false);
}

// The callback may destroy the screen.
void UIBattleRes::Close() {
    const engine::Ref<UIBattleRes> self = this;
    closeCB();
    if (!self) return;
    if (scrollView) engine::Spring::begin(scrollView, initScrollViewPos, 8);
    if (viewFlow) return viewFlow->Close();
    object()->setActive(false);
}
