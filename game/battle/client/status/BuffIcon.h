#pragma once

namespace engine {
class Sprite;
}
class BuffInformation;

// Shows the buff's icon, or the configured one for a buff that is unknown or has none.
void ShowBuffIcon(engine::Sprite* sprite, const BuffInformation* info);
