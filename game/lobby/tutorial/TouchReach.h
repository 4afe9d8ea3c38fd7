#pragma once

namespace engine {
class Object;
}

// What a tutorial must know of the screen before it refuses a touch.
namespace TouchReach {

// Refusing a click on this would leave the player no way on.
bool IsBeyondTutorial(const engine::Object& widget);

// The object takes touches, and no other screen lies over it. One that has only been scrolled away counts.
bool Includes(engine::Object& widget);

// An answer or a load is on its way, or a dialog, a story or a reveal has the screen.
bool IsWaitedFor();

}  // namespace TouchReach
