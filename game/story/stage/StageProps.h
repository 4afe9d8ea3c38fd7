#pragma once

#include "engine/assets/Template.h"

class MyUnitSprite;
struct EventNode;

// What a story's stage does alike with the things that stand on it. Any of them may be missing.
namespace StageProps {

// A shown copy at the parent's origin, in its natural size.
engine::Object* Place(const engine::AssetPtr<engine::Template>& original, engine::Object* parent);
void Replay(engine::Object& effect);

// A figure that does not have the word stands in grey.
void Light(MyUnitSprite* figure, bool isHighlight, float fromAlpha = 1, float toAlpha = 1, float seconds = 0);
void ChangeLook(MyUnitSprite* figure, const EventNode& node);  // if the node names a skin or animations

}  // namespace StageProps
