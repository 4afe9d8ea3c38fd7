/*
 * Checks scene components that connect objects to process-wide services: the event bus, the reset
 * hooks, the log and the on-screen message panel. Each test builds a Runtime, adds the component
 * to an object and then causes the effect from outside. Whatever was put into shared state has to
 * be taken out before the test's locals end.
 */
#include <gtest/gtest.h>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/ClearStaticData.h"
#include "game/foundation/DisableLog.h"
#include "game/foundation/EventNoteListener.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/LogSystem.h"
#include "tests/engine/base/LogRecorder.h"

TEST(EventNoteListener, PassesOnItsEventWhileItIsOn) {
    engine::Runtime runtime;
    auto* object = engine::createObject("listener");
    auto* listener = object->add<EventNoteListener>();
    int calls = 0;
    listener->TriggerEvent.add([&](const EventNote::IEventData*) { ++calls; });
    object->setActive(false);
    // The object is off when it gets its event name, so nothing may be heard until it is switched
    // on.
    listener->eventName = EventNote::EventName::UpdateItem;
    EventNote::TriggerEvent(EventNote::EventName::UpdateItem);
    EXPECT_EQ(calls, 0);

    object->setActive(true);
    EventNote::TriggerEvent(EventNote::EventName::UpdateItem);
    EventNote::TriggerEvent(EventNote::EventName::UpdateCard);
    EXPECT_EQ(calls, 1);
    EventNote::ClearAllEvent();
}

TEST(ClearStaticData, ResetsInOrderWhenTheSceneStarts) {
    std::string order;
    auto& resets = foundationHooks.resets;
    std::function<void()>* const all[] = {
        &resets.unlockAnimations, &resets.markMapName,   &resets.popUpManager,     &resets.archiveProcessing,
        &resets.requestGates,     &resets.dataTypeTable, &resets.tutorialDebugFlag};
    // The init-capture gives each hook its own letter and moves the outer one on, so the array's
    // order spells "abcdefg".
    for (char letter = 'a'; auto* reset : all) *reset = [&order, letter = letter++] { order += letter; };

    engine::Runtime runtime;
    engine::createObject("static")->add<ClearStaticData>();
    // Adding the component resets nothing yet; the first step does.
    EXPECT_EQ(order, "");
    runtime.step(0.1);
    EXPECT_EQ(order, "abcdefg");
    // The hooks refer to the local string and must not outlive it.
    foundationHooks = {};
}

TEST(DisableLog, SilencesTheProcess) {
    LogRecorder log;
    engine::Runtime runtime;
    engine::createObject("silence")->add<DisableLog>();
    engine::logError("unheard");
    EXPECT_TRUE(log.lines.empty());
}

TEST(LogSystem, ShowsMessagesOnceAPanelIsRegistered) {
    engine::Runtime runtime;
    auto* panel = engine::createObject("log")->add<LogSystem>();
    panel->uiRoot = engine::createObject("root", panel->object());
    panel->logLabel = panel->uiRoot->add<engine::Label>();
    panel->CloseUI();
    // Without a registered panel the message is dropped and does not turn up later.
    LogSystem::Msg("unheard");

    LogSystem::loggerUI = panel;
    LogSystem::Msg("one");
    LogSystem::Msg("\ntwo");
    // A message without a line break of its own gets a space in front.
    EXPECT_EQ(panel->logLabel->text(), " one\ntwo");
    EXPECT_TRUE(panel->logLabel->isActive());
    // The static pointer would otherwise outlast the panel.
    LogSystem::loggerUI = nullptr;
}
