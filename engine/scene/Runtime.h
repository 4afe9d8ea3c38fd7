#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Type.h"
#include "engine/scene/Clock.h"
#include "engine/scene/DelayedCalls.h"
#include "engine/scene/FrameHooks.h"
#include "engine/scene/PlayerInput.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/Scenes.h"

namespace engine {

class Object;

// Where higher folders take part in the frame: before the fixed steps, behind the `frame` hooks, behind the
// `lateFrame` hooks (twice), and when the frame is complete.
enum class Stage { Input, Motion, Layout, Draw, Present };

// Work that belongs to the frames of every runtime, as a constant in a source file of a higher folder:
//     const StageWork drawing(Stage::Draw, drawFrame);
class StageWork {
  public:
    StageWork(Stage stage, void (*work)());

  private:
    friend class Runtime;
    const Stage stage;
    void (*const work)();
    const StageWork* const next;  // of those made before
};

// Holds all state of the running engine. There is one at a time; tests start and end it as often as they
// like.
class Runtime {
  public:
    Runtime();
    Runtime(const Runtime&) = delete;
    ~Runtime();

    static Runtime& current();
    static bool isRunning() { return instance != nullptr; }

    void step(double seconds);  // one frame, by hand
    void stepLive();  // one frame as long as the last one took; a stall counts as at most 1/3 s of game time
    void at(Stage stage,
            std::function<void()> work);  // from now on in each frame, in the order of these calls

    void quit() { quitting = true; }  // the program ends after this frame
    bool isQuitting() const { return quitting; }
    void setFocus(bool hasFocus);  // of the program's window

    Clock& clock() { return frameClock; }
    PlayerInput& input() { return playerInput; }
    Scenes& scenes() { return loadedScenes; }
    DelayedCalls& delayedCalls() { return calls; }
    RoutineScheduler& routines() { return scheduler; }
    FrameHooks& hooks() { return frameHooks; }

    // State of a higher folder that lives as long as this runtime; made when first asked for.
    template <class T>
    T& part() {
        std::shared_ptr<void>& held = parts[typeKey<T>];
        if (!held) held = std::make_shared<T>();
        return *static_cast<T*>(held.get());
    }

    // For objects and components.
    int nextId() { return ++lastId; }
    uint32_t nextOrder() { return ++lastOrder; }
    void freeLater(Object* object);
    void freeLater(std::unique_ptr<Component> component);

  private:
    void runFrame();
    void run(Stage stage);
    void runFixedSteps();
    void freeDestroyed();

    static Runtime* instance;

    std::map<TypeKey, std::shared_ptr<void>> parts;  // the last to go
    Clock frameClock;
    PlayerInput playerInput;
    Scenes loadedScenes;
    DelayedCalls calls{frameClock};
    RoutineScheduler scheduler{frameClock};
    FrameHooks frameHooks;
    std::array<std::vector<std::function<void()>>, 5> stages;
    std::vector<std::unique_ptr<Object>> deadObjects;
    std::vector<std::unique_ptr<Component>> deadComponents;
    int lastId = 0;
    uint32_t lastOrder = 0;
    int fixedSteps = 0;
    double lastLiveStep = 0;
    bool quitting = false;
    bool focused = true;
};

}  // namespace engine
