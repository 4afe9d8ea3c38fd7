/*
 * Shows countdowns, play cycles, a refresh button and a time period against a server time that the
 * page sets itself. Both buttons and started() go through SetClock(), which changes the server's
 * time and then replaces the running countdowns by a new copy. lateFrame() writes that time out in
 * the configured zone.
 */
#include "engine/scene/Clock.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/ServerUtil.h"
#include "game/ui/effects/time/Countdowns.h"
#include "game/ui/effects/time/RefreshButton.h"
#include "game/ui/effects/time/UIPlayCycleManual.h"
#include "game/ui/effects/time/UITimePeriod.h"
#include "tests/gallery/Gallery.h"

using engine::DateTime;

// The widgets that go by a clock; the page sets the server's.
class TimePage : public GalleryPage {
  public:
    void PresentTime() { SetClock(Now()); }
    // Five seconds before the next daily reset, so the change of day can be watched without a long
    // wait.
    void NearMidnight() { SetClock(NextReset(EndTimeType::NextDay, Now(), Zone()).addSeconds(-5)); }

    void started() override {
        // Comes first, so that the widgets below are set up when the server's time is already
        // there.
        PresentTime();
        for (UIPlayCycle* cycle : byHand->object()->getAllBelow<UIPlayCycle>()) byHand->Added(cycle);
        refresh->Setup({}, {}, {this, &TimePage::Refresh}, true, "20_pvp_refreshEnemyCD");
        const engine::WallTime today = Now().onDevice();
        // Runs from three days ago to the last second of the eleventh day ahead: on the 10th, from
        // the 7th to the 21st.
        period->Setup(
            TimePeriod(shortDate(today.addDays(-3)), shortDate(today.addDays(11)) + " 23:59:59", 0));
    }

    void lateFrame() override {
        clock->setText("Server time: " +
                       formatDate(ServerUtil::serverTime().inZone(Zone()), "ddd yyyy/M/d HH:mm:ss"));
    }

  private:
    static DateTime Now() { return engine::time().now(); }
    static int Zone() { return ConfigIntData::GetConfig("_timeZone"); }

    // A countdown keeps its end, so another time needs new ones.
    void SetClock(DateTime time) {
        // The server's time is given in milliseconds, hence the factor.
        ServerUtil::SetServerTime(time.unixSeconds() * 1000);
        // There is no running copy at the first call. The pattern in countdowns is never started
        // itself, so it can be copied again and again.
        if (running) running->destroy();
        running = engine::copyObject(countdowns, countdowns->parent());
        running->setActive(true);
    }

    void Refresh() {
        refresh->UpdateRefreshTime(Now().ticks);
        Report("refreshed");
    }

    engine::Ref<UIPlayCycleManual> byHand;
    engine::Ref<engine::Object> countdowns, running;
    engine::Ref<engine::Label> clock;
    engine::Ref<RefreshButton> refresh;
    engine::Ref<UITimePeriod> period;

    FIELDS(TimePage, GalleryPage, byHand, countdowns, clock, refresh, period)
    ACTIONS(PresentTime, NearMidnight)
};
