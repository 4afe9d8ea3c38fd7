/*
 * Checks that notifications are delivered when the clock of the game reaches their times, and that
 * a repeating one stays scheduled.
 */
#include "engine/device/Notifications.h"

#include "tests/engine/scene/SceneTest.h"

namespace engine {

using NotificationsTest = SceneTest;

TEST_F(NotificationsTest, AreDeliveredAtTheirTimes) {
    const WallTime start = WallTime::of(2030, 1, 1);
    time().setNow(DateTime::of(start));
    // By their times, again is due after 0.25 and 1.25 seconds and once after 0.55, so delivery
    // does not follow the order of scheduling.
    notifications().schedule({"once", "", start + TimeSpan::fromSeconds(0.55)});
    notifications().schedule({"again", "", start + TimeSpan::fromSeconds(0.25), TimeSpan::fromSeconds(1)});
    steps(15);
    for (const Notification& shown : notifications().delivered()) notes.push_back(shown.title);
    EXPECT_THAT(notes, ElementsAre("again", "once", "again"));
    EXPECT_EQ(notifications().scheduled().size(), 1u);
}

}  // namespace engine
