#pragma once

namespace engine {
class Object;
}

// Shows a formation screen as the editor of all the player's teams; any other screen stays as it is.
void OpenFreeTeamEditor(engine::Object& screen);
