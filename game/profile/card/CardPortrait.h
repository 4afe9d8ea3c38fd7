#pragma once

#include <string>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/TweenScale.h"
#include "engine/scene/Routine.h"

namespace engine {
class Object;
class Picture;
}  // namespace engine

class MyUnitSprite;
class ShownCard;

// A card's figure, large and small, or the picture that some cards have in its place. It can be seen from
// near or from afar, and speaks.
class CardPortrait {
  public:
    bool isShort = true;  // it is seen from near

    explicit CardPortrait(const ShownCard& shown) : shown(shown) {}

    engine::Routine<> Show();
    void Greet();  // once for each card

    void SwitchFacePosition();
    void SwitchSDRoot();
    void CV();
    void SetupFullBodyTex();

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    void ShowOwnPicture();
    void UpdateFacePosition();

    const ShownCard& shown;
    int lastPlayCVCardID = -1;
    engine::Dictionary<std::string, Ref<engine::Object>> characterCardCGDictionary;
    Ref<engine::Object> hadlingcharacterCardCG;

    Ref<MyUnitSprite> Face, skillDetailUnitSprite, fullBodySprite;
    Ref<engine::Object> faceParent, SDRoot, char3D, characterCardCGRoot;
    Ref<engine::TweenPosition> face_tweener_pos;
    Ref<engine::TweenScale> face_tweener_scale;
    Ref<engine::Picture> fullBodyTexture, bg;

    FIELDS(CardPortrait, void, Face, skillDetailUnitSprite, fullBodySprite, faceParent, SDRoot, char3D,
           characterCardCGRoot, face_tweener_pos, face_tweener_scale, fullBodyTexture, bg)
    ACTIONS(SwitchFacePosition, SwitchSDRoot, CV, SetupFullBodyTex)
};
