/*
 * Plays a gain of experience as a bar that runs through the levels. Setup only stores the numbers,
 * and UpdateUI works out the start and the distance in levels. After that, frame uses up the
 * distance at a steady speed, with a level-up at each full bar, and derives the numbers beside the
 * bar from its fill. Before Setup nothing moves.
 */
#include "game/ui/effects/values/ExpAnimation.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

using namespace engine;
using OptionalWidgets::Write;

namespace {

// A gain of 1.5 levels takes half a second.
constexpr double LEVELS_PER_SECOND = 3;
// Counts as a full bar, as the sum of many float steps may end just short of 1.
constexpr float FULL = 0.999f;

}  // namespace

void ExpAnimation::Setup(int nowExp, int addExp, int curve, int maxLv) {
    this->nowExp = nowExp;
    this->addExp = addExp;
    expCurve = curve;
    maxLevel = maxLv;
    // Total reads expCurve, so the curve must be stored before this.
    maxTotalExp = Total(maxLevel);
    originLevel = ExpCurveData::GetLevelByExp(nowExp - addExp, curve);
    addExpRatio = 0;
    IsLevelup = false;
    isSetUp = true;
}

void ExpAnimation::UpdateUI() {
    if (LevelUpAnimate) LevelUpAnimate->object()->setActive(false);
    if (!isSetUp) return;
    nowLevel = ExpCurveData::GetLevelByExp(nowExp, expCurve);
    originLevel = ExpCurveData::GetLevelByExp(nowExp - addExp, expCurve);  // a replay starts there again
    // The ratio counts whole levels as well: from 2.75 to 4.25 there are 1.5 levels to go, and the
    // bar starts at 0.75.
    const double before = ExpCurveData::GetNowLevelRatioByExp(expCurve, nowExp - addExp);
    addExpRatio = ExpCurveData::GetNowLevelRatioByExp(expCurve, nowExp) - before;
    barValue = static_cast<float>(before - std::floor(before));

    ShowLevel();
    Write(LvMaxLabel, std::to_string(maxLevel));
    if (AddExpLabel)
        AddExpLabel->setText(compose(Caption::Get("x_btSettle_" + (key.empty() ? "addExp" : key)), addExp));
    // Shows the state after the gain; the next frame replaces it with the numbers of the moving
    // bar.
    Write(NowExpLabel, std::to_string(nowExp - Total(nowLevel - 1)));
    Write(NowExpDenominatorLabel, std::to_string(Total(nowLevel) - Total(nowLevel - 1)));
    Write(NowTotalExpLabel, std::to_string(nowExp));
    Write(MaxTotalExpLabel, std::to_string(maxTotalExp));
    MiscUtilities::UpdateWidget(table);
    if (ExpBar) ExpBar->setValue(barValue);
    if (totalExpBar) totalExpBar->setValue(maxTotalExp > 0 ? static_cast<float>(nowExp) / maxTotalExp : 0);
}

void ExpAnimation::frame() {
    if (!isSetUp) return;
    if (addExpRatio > 0) Advance(std::min(time().frameTime * LEVELS_PER_SECOND, addExpRatio));
    ShowProgress();
}

// A gain that ends a hair below the next level must not show that level.
void ExpAnimation::Advance(double levels) {
    addExpRatio -= levels;
    barValue += static_cast<float>(levels);
    // A long frame can cross several levels, hence the loop. At 0.9 a step of 0.15 gives 1.05,
    // which becomes one level-up and a bar at 0.05.
    while (barValue >= FULL && originLevel < nowLevel) {
        barValue -= 1;
        LevelUp();
    }
    if (ExpBar) ExpBar->setValue(barValue);
}

void ExpAnimation::LevelUp() {
    IsLevelup = true;
    // At the top level the rest of the gain is dropped. The empty bar also ends the loop in
    // Advance.
    if (++originLevel >= maxLevel) addExpRatio = barValue = 0;
    if (LevelUpAnimate) {
        LevelUpAnimate->object()->setActive(true);
        LevelUpAnimate->restart();
    }
    ShowLevel();
}

void ExpAnimation::ShowLevel() {
    Write(LvLabel, std::to_string(originLevel));
    MiscUtilities::SwitchState(LvMaxReachHint, originLevel >= maxLevel);
}

void ExpAnimation::ShowProgress() {
    const int span = Total(originLevel) - Total(originLevel - 1);
    // A bar at 0.25 of a span of 200 shows 50. After a level-up at 0.999 the bar is slightly below
    // 0, which counts as 0.
    Write(NowExpLabel, std::to_string(toInt(std::max(barValue, 0.0f) * span)));
    Write(NowExpDenominatorLabel, std::to_string(span));
}

int ExpAnimation::Total(int level) const {
    return ExpCurveData::GetTotalExpByLevel(level, expCurve);
}
