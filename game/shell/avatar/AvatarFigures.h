#pragma once

namespace engine {
class Object;
}
class Card;
class UserInfo;

// Shows the main character with an avatar's gender, face and hair in every figure at or below `preview`: as
// her battle figure where it has a SpineAvatarHelper, as her large one where it has a SpineSkinHelper.
void DressAvatarFigures(engine::Object& preview, const Card& card, const UserInfo& avatar);
