#pragma once

namespace engine {
class Object;
}

// Shows a formation screen as the editor of all the player's teams. False for any other screen.
bool OpenFreeTeamEditor(engine::Object& screen);
