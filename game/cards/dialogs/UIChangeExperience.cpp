/*
 * Turns total experience into level, points within the level and a bar, once for the present state
 * and once for the state after a gain. Setup stores the basis and shows no gain; each UpdateUI
 * counts from that basis, so gains don't add up.
 */
#include "game/cards/dialogs/UIChangeExperience.h"

#include <limits>

#include "game/masterdata/config/ExpCurveData.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

struct LevelProgress {
    int level, gained, span;

    LevelProgress(int experience, int curve)
        : level(ExpCurveData::GetLevelByExp(experience, curve)),
          gained(ExpCurveData::GetExpOfNowLevel(curve, experience, level)),
          span(ExpCurveData::GetExpOfNextLevel(curve, experience, level)) {}

    void Show(engine::Label* levelLabel, engine::Label* gainedLabel, engine::Label* spanLabel,
              engine::ProgressBar* bar) const {
        OptionalWidgets::Write(levelLabel, std::to_string(level));
        OptionalWidgets::Write(gainedLabel, std::to_string(gained));
        OptionalWidgets::Write(spanLabel, std::to_string(span));
        // With 30 of 120 points the bar stands at 0.25; a span of 0 fills it instead of dividing
        // by zero.
        if (bar) bar->setValue(span > 0 ? static_cast<float>(gained) / static_cast<float>(span) : 1);
    }
};

}  // namespace

void UIChangeExperience::Setup(int expOrigeTotal, int curve, int lvMax, bool isOfOtherPlayer) {
    expOrige = expOrigeTotal;
    expCurve = curve;
    levelMax = lvMax;
    isOtherPlayerData = isOfOtherPlayer;
    UpdateUI(0, false);
}

void UIChangeExperience::UpdateUI(int64_t expAdder, bool cullingWhenMax) {
    // The sum is made in 64 bits and then limited, so a huge gain can't wrap round to a negative
    // total.
    const int total =
        static_cast<int>(std::min<int64_t>(expOrige + expAdder, std::numeric_limits<int>::max()));
    LevelProgress after(total, expCurve);
    // One point less than the total for `levelMax` keeps the display within that level.
    if (cullingWhenMax && after.level > levelMax)
        after = LevelProgress(ExpCurveData::GetTotalExpByLevel(levelMax, expCurve) - 1, expCurve);

    LevelProgress(expOrige, expCurve)
        .Show(levelForOrige, expForOrigeLabel, expForOrigeLabel_Max, expForOrigeSlider);
    after.Show(levelForAfter, expForAfterLabel, expForAfterLabel_Max, expForAfterSlider);
    OptionalWidgets::Write(levelForOrige_Max, std::to_string(levelMax));
    OptionalWidgets::Write(levelForAfter_Max, std::to_string(isOtherPlayerData ? after.level : levelMax));
}
