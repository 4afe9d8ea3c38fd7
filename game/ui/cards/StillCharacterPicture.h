#pragma once

#include "engine/motion/TweenAlpha.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/cards/CharacterPicture.h"

// A character as its icon or its painted portrait, without any skeleton: light enough for long lists.
class StillCharacterPicture : public engine::Component, public CharacterPicture {
  public:
    engine::Ref<engine::Sprite> icon;  // may also be the card widget's `cardIcon`
    engine::Ref<engine::Picture> portrait;
    engine::Ref<engine::TweenAlpha> fadeIn;

    void Setup_small(Row<CardInformation> cardInfo, Profile profile) override;
    void Clear(bool clearLastMark = true) override;
    void OpenTweener() override;
    void StopTweener() override;

    bool HasPlaceForPortrait() const override { return portrait != nullptr; }
    engine::Routine<> Setup_big(Row<CardInformation> cardInfo, Profile profile, bool setupSD,
                                engine::Handler<> cb, int limit) override;
    using CharacterPicture::Setup_big;

  private:
    FIELDS(StillCharacterPicture, engine::Component, icon, portrait, fadeIn)
};
