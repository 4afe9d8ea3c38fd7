/*
 * Sets number, gauge, experience, star and fade widgets going, so that their movement can be
 * watched. Replay() gives them all their targets again and runs once when the page starts; Hit()
 * changes the health bar alone.
 */
#include "game/ui/cards/StarAnimation.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/effects/values/CircleStatus.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/ui/effects/values/NumAnimation.h"
#include "tests/gallery/Gallery.h"

// Values that move to where they belong, and decoration.
class ValuesPage : public GalleryPage {
  public:
    void Replay() {
        experience->Setup(400, 200, 1, 60);  // from level 5 to level 7
        experience->UpdateUI();
        number->Setup(128450);
        gauge->Setup(120, 85);
        health->setValue(1);
        fade->Fade(0.5f, 0.5f, 0.3f, 0);
        gather->Play();
        // With true the search includes inactive stars, so a replay still finds those that are
        // hidden.
        const auto row = stars->object()->getAllBelow<StarAnimation>(true);
        StarAnimation::AutoInitializeList(stars, {row.begin(), row.end()}, 6, 5, 3);
    }

    // Takes 0.3 at a time and fills the bar again when no more than that is left: 1, 0.7, 0.4,
    // 0.1, then 1.
    void Hit() { health->setValue(health->value() > 0.3f ? health->value() - 0.3f : 1); }

    void started() override { Replay(); }

  private:
    engine::Ref<ExpAnimation> experience;
    engine::Ref<NumAnimation> number;
    engine::Ref<engine::Container> stars;
    engine::Ref<CircleStatus> gauge;
    engine::Ref<engine::ProgressBar> health;
    engine::Ref<FadeController> fade;
    engine::Ref<VellumSpiritGatherEffect> gather;

    FIELDS(ValuesPage, GalleryPage, experience, number, stars, gauge, health, fade, gather)
    ACTIONS(Replay, Hit)
};
