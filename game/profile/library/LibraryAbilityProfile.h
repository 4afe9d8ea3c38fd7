#pragma once

#include "engine/scene/Component.h"

class DataSource;

// Shows what the whole library adds to each of the player's cards.
class LibraryAbilityProfile : public engine::Component {
  public:
    void enabled() override;

  private:
    engine::Ref<DataSource> libraryAbilityDataSource;  // none: the first below it

    FIELDS(LibraryAbilityProfile, engine::Component, libraryAbilityDataSource)
};
