#pragma once

#include <vector>

#include "engine/widgets/Container.h"
#include "engine/widgets/Sprite.h"

// One star of a row of rarity or limit stars. In a row that never shows an empty one, `reach` may stand on
// the star's own object.
class StarAnimation : public engine::Component {
  public:
    using List = std::vector<engine::Ref<StarAnimation>>;

    engine::Ref<engine::Sprite> reach;      // the filled star
    engine::Ref<engine::Sprite> reach_new;  // marks one that was gained

    void Setup(bool isReach, bool isNew) { Draw(true, isReach, isNew); }
    void SetActive(bool isActive);

    // Shows `max` stars and fills `starSize` of them; those beyond `origSize` are new.
    static void AutoInitializeList(engine::Container* grid, const List& stars, int max, int starSize,
                                   int origSize);

    void enabled() override;

  private:
    void Draw(bool isShown, bool isReach, bool isNew);

    FIELDS(StarAnimation, engine::Component, reach, reach_new)
};
