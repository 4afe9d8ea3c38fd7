/*
 * Runs the engine frame by frame and owns its state. step and stepLive advance the clock and then
 * call runFrame, which fixes the order in which scenes, input, hooks, routines and stage work get
 * their turn. StageWork constants form a linked list that exists apart from any runtime, and each
 * new Runtime enters them into its stages. Objects and components given to freeLater stay in
 * memory until the frame's last step.
 */
#include "engine/scene/Runtime.h"

#include <limits>
#include <stdexcept>

#include "engine/base/Guard.h"
#include "engine/base/Http.h"
#include "engine/base/Queue.h"
#include "engine/scene/FixedStep.h"
#include "engine/scene/Object.h"
#include "engine/scene/PlayerInput.h"

namespace engine {

namespace {

constexpr double LONGEST_LIVE_STEP = 1.0 / 3;

// Initialized before any constructor runs, so StageWork constants in other source files can link
// themselves in whatever their order.
const StageWork* lastStageWork = nullptr;

}  // namespace

StageWork::StageWork(Stage stage, void (*work)()) : stage(stage), work(work), next(lastStageWork) {
    lastStageWork = this;
}

Runtime* Runtime::instance = nullptr;

Clock& time() {
    return Runtime::current().clock();
}

PlayerInput& input() {
    return Runtime::current().input();
}

Runtime::Runtime() {
    if (instance) throw std::logic_error("a runtime is already there");
    instance = this;
    lastLiveStep = frameClock.realTime();
    // The list starts with the entry made last, so within a stage that one runs first.
    for (const StageWork* entry = lastStageWork; entry; entry = entry->next) at(entry->stage, entry->work);
}

// The program quits: no hooks run, and whatever still looks at an object finds it gone.
Runtime::~Runtime() {
    std::vector<Object*> objects = loadedScenes.allObjects();
    // All objects expire before the first is deleted. The queue and the routines are cleared in
    // between, so that what they release can still refer to objects that are expired but in
    // memory.
    for (Object* object : objects) object->expireTree();
    mainThreadQueue().clear();
    scheduler.clear();
    for (Object* object : objects) delete object;
    deadObjects.clear();
    deadComponents.clear();
    // Comes last because destructors run above may call current(); the members are destroyed after
    // it, when current() throws.
    instance = nullptr;
}

Runtime& Runtime::current() {
    if (!instance) throw std::logic_error("no runtime is there");
    return *instance;
}

void Runtime::at(Stage stage, std::function<void()> work) {
    stages[static_cast<size_t>(stage)].push_back(std::move(work));
}

void Runtime::step(double seconds) {
    frameClock.advance(seconds, std::numeric_limits<double>::infinity());
    runFrame();
}

void Runtime::stepLive() {
    double now = frameClock.realTime();
    // After a stall of 2 s the game moves on by 1/3 s, and the rest is dropped, since lastLiveStep
    // becomes now.
    frameClock.advance(now - lastLiveStep, LONGEST_LIVE_STEP);
    lastLiveStep = now;
    runFrame();
}

void Runtime::runFrame() {
    loadedScenes.carryOut();
    playerInput.beginFrame();
    run(Stage::Input);
    pollHttp();
    mainThreadQueue().run();
    runFixedSteps();
    calls.run();
    frameHooks.runFrame();
    run(Stage::Motion);
    scheduler.resumeWaiting();
    frameHooks.runLateFrame();
    run(Stage::Layout);
    run(Stage::Draw);
    scheduler.resumeEndOfFrame();
    run(Stage::Present);
    freeDestroyed();
}

void Runtime::run(Stage stage) {
    for (const auto& work : stages[static_cast<size_t>(stage)])
        guarded([] { return std::string("frame"); }, work);
}

void Runtime::runFixedSteps() {
    // Counts steps instead of summing up times, so no rounding error builds up. If FIXED_STEP were
    // 0.02, game time going from 0.03 to 0.07 would run the steps due at 0.04 and 0.06.
    for (; frameClock.hasPassed((fixedSteps + 1) * FIXED_STEP, 0); ++fixedSteps) frameHooks.runFixedStep();
}

void Runtime::setFocus(bool hasFocus) {
    if (focused == hasFocus) return;
    focused = hasFocus;
    auto hook = hasFocus ? Hook::focusGained : Hook::focusLost;
    std::vector<Component*> listeners;
    for (Component* component : findAll<Component>())
        if (component->kind->has(hook)) listeners.push_back(component);
    for (Component* component : listeners) {
        // Asked again here, since the hook of an earlier listener may have switched this one off.
        if (!component->on) continue;
        component->guard([&] { hasFocus ? component->focusGained() : component->focusLost(); });
    }
}

void Runtime::freeLater(Object* object) {
    deadObjects.emplace_back(object);
}
void Runtime::freeLater(std::unique_ptr<Component> component) {
    deadComponents.push_back(std::move(component));
}

void Runtime::freeDestroyed() {
    if (deadObjects.empty() && deadComponents.empty()) return;
    // The hooks are tidied while the dead components still exist. The lists are then emptied by
    // exchange, so a destructor that calls freeLater adds to a fresh list, not to the one being
    // cleared.
    frameHooks.dropInactive();
    std::exchange(deadObjects, {}).clear();
    std::exchange(deadComponents, {}).clear();
}

}  // namespace engine
