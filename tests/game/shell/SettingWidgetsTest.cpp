/*
 * Checks two widgets that follow stored settings: a toggle that mutes a group of notifications and
 * a widget that darkens in shadow mode. Both read their setting when they are shown, while only
 * the toggle writes it back. Colours are compared before and after the frames a tween needs.
 */
#include "engine/motion/TweenColour.h"
#include "engine/widgets/Toggle.h"
#include "game/shell/platform/NotificationsManager.h"
#include "game/shell/settings/NotificationToggle.h"
#include "game/shell/settings/UIShadowMode.h"
#include "tests/game/shell/ShellTest.h"

using namespace engine;

namespace {

constexpr glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, black{0, 0, 0, 1};

}  // namespace

TEST_F(ShellTest, ANotificationToggleStoresThatItsGroupIsMuted) {
    // The stored value means muted, the reverse of what the toggle shows, so the toggle set to
    // true below must turn to false once the row is shown.
    ClientConfig::Set("NotificationsManager_apMax", true);
    Object* row = createObject("row");
    // The row stays hidden until the fields are filled, because the control reads them as it
    // starts.
    row->setActive(false);
    const auto* lamp = row->add<Widget>();
    auto* toggle = row->add<Toggle>();
    toggle->setValue(true);
    auto* control = row->add<NotificationToggle>();
    toggle->onChange += [=](bool, Toggle*) { control->NotificationChange(); };
    control->group = "apMax";
    control->onHint = createObject("on", row);
    control->tweenColor = row->add<TweenColour>();
    control->tweenColor->setEnabled(false);
    control->colorOFF = red;
    control->colorON = green;
    row->setActive(true);
    steps(15);
    EXPECT_FALSE(toggle->value());
    EXPECT_FALSE(control->onHint->isActive());
    EXPECT_EQ(lamp->colour(), red);

    for (const bool isOn : {true, false}) {
        toggle->onClick();
        EXPECT_EQ(NotificationsManager::IsCanNotification("apMax"), isOn);
        EXPECT_EQ(control->onHint->isActive(), isOn);
        EXPECT_EQ(lamp->colour(), isOn ? red : green);  // the tween has only begun
        steps(15);
        EXPECT_EQ(lamp->colour(), isOn ? green : red);
    }
}

TEST_F(ShellTest, AShadowedWidgetDecidesItsColourWhenItIsShown) {
    // The base class puts back only serverTime, so this test has to restore the other foundation
    // hooks itself.
    const auto hooksBefore = foundationHooks;
    foundationHooks.hasClientInfo = [] { return true; };
    Object* picture = createObject("picture");
    auto* widget = picture->add<Widget>();
    widget->setColour(red);
    picture->add<UIShadowMode>();
    for (const bool isShadow : {true, false}) {
        ClientConfig::Set("system_shadowMode", isShadow);
        // A changed setting must not touch a widget already on show. In the second round it is
        // still black, and turning red again shows that the first colour was remembered.
        EXPECT_EQ(widget->colour(), isShadow ? red : black);
        picture->setActive(false);
        picture->setActive(true);
        EXPECT_EQ(widget->colour(), isShadow ? black : red);
    }
    foundationHooks = hooksBefore;
}
