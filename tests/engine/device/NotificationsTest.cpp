#include "engine/device/Notifications.h"

#include "tests/engine/scene/SceneTest.h"

namespace engine {

using NotificationsTest = SceneTest;

TEST_F(NotificationsTest, AreDeliveredAtTheirTimes) {
    const DateTime start = DateTime::of(2030, 1, 1);
    time().setNow(start);
    notifications().schedule({"once", "", start.addSeconds(0.55)});
    notifications().schedule({"again", "", start.addSeconds(0.25), TimeSpan::fromSeconds(1)});
    steps(15);
    for (const Notification& shown : notifications().delivered()) notes.push_back(shown.title);
    EXPECT_THAT(notes, ElementsAre("again", "once", "again"));
    EXPECT_EQ(notifications().scheduled().size(), 1u);
}

}  // namespace engine
