#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class Picture;
class Skeleton;
}  // namespace engine

class Card;
class CardInformation;
class CharacterPicture;

// One character in full size before its background. Of the pictures that Open makes, one shows at a time: the
// active one.
class CharacterCardCG : public engine::Component, public CardPicture {
  public:
    engine::Ref<CharacterPicture> myUnitSprite;
    int cardID = 0;
    Row<CardInformation> cardInfo;

    // None if the picture cannot be loaded. An awakened `card` has its second picture.
    static CharacterCardCG* Open(int cardID, engine::Object* root);
    static CharacterCardCG* Open(Row<CardInformation> info, const Card* card, engine::Object* root);

    static CharacterCardCG* GetActive();
    static void CloseActive();
    static void OpenActive();
    static void PlayCV();

    void Setup(const Card* card, Row<CardInformation> cInfo, AnimaitonType animaitonType) override;
    void CV();
    void Close();

  private:
    void ShowBackground();

    engine::Ref<engine::Picture> bgTexture;
    engine::Ref<engine::Object> bgTextxureRoot;
    engine::Ref<engine::Skeleton> spine;

    FIELDS(CharacterCardCG, engine::Component, myUnitSprite, bgTexture, bgTextxureRoot, spine)
    ACTIONS(CV, Close)
};
