/*
 * Compares curves and easings with values worked out by hand. A curve's key holds time, value,
 * slope in and slope out, and an easing wraps either a named form or such a curve.
 */
#include "engine/motion/Curve.h"

#include <gtest/gtest.h>
#include <numbers>

#include "engine/motion/Easing.h"

namespace engine {
namespace {

TEST(CurveTest, isCubicBetweenItsKeysAndConstantOutside) {
    // At 0.5 the curve gives 0.5 + 0.125 * 1.5708 = 0.696, which puts dissolve at 5.708. A quarter
    // of that and three quarters of 10 make 8.927.
    const Curve deceleration({{0, 0, 0, std::numbers::pi_v<float> / 2}, {1, 1, 0, 0}});
    const float dissolve = -50 + (30 - -50) * deceleration.at(0.5f);
    EXPECT_NEAR(0.25f * dissolve + 0.75f * 10, 8.927f, 0.0005f);

    const Curve hill({{1, 5, 0, 0}, {3, 9, 0, -1}, {4, 8, -1, 0}});
    EXPECT_FLOAT_EQ(hill.at(0), 5);
    EXPECT_FLOAT_EQ(hill.at(2), 7);
    EXPECT_FLOAT_EQ(hill.at(3), 9);
    // Both slopes between 3 and 4 are -1, so this part is a straight line from 9 to 8.
    EXPECT_FLOAT_EQ(hill.at(3.25f), 8.75f);
    EXPECT_FLOAT_EQ(hill.at(7), 8);
    EXPECT_FLOAT_EQ(Curve::line().at(0.3f), 0.3f);
}

TEST(CurveTest, easingsLeadFromStartToEnd) {
    for (Ease form :
         {Ease::Linear, Ease::InOutQuadratic, Ease::InOutSine, Ease::OutExponential, Ease::OutBack}) {
        EXPECT_NEAR(Easing(form).at(0), 0, 1e-9) << enumName(form);
        // The plain formula 1 - 2^(-10t) reaches just 0.999 at 1, so the exponential form has to
        // meet its end exactly.
        EXPECT_NEAR(Easing(form).at(1), 1, 1e-9) << enumName(form);
    }
    EXPECT_DOUBLE_EQ(Easing(Ease::InOutQuadratic).at(0.25), 0.125);
    EXPECT_NEAR(Easing(Ease::InOutSine).at(0.25), 0.1464, 1e-4);
    EXPECT_DOUBLE_EQ(Easing(Ease::OutExponential).at(0.1), 0.5);
    EXPECT_GT(Easing(Ease::OutBack).at(0.6), 1);
    EXPECT_FLOAT_EQ(Easing(Curve::easeInOut()).at(0.25), 0.15625);
}

}  // namespace
}  // namespace engine
