/*
 * Keeps the state, the widgets and the two end positions of a drawer that slides open and shut.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Fields.h"
#include "engine/motion/TweenPosition.h"

namespace engine {
class Object;
}

class UICardLibraryAbilityObject;

// The drawer that tells what a card adds to the library.
class LibraryAbilityDrawer : public engine::Referable {
  public:
    engine::Ref<UICardLibraryAbilityObject> uiCardLibraryAbilityObject;  // its content

    void Show(bool hasLibraryAbility);

    void OpenLibraryAbility();
    // With `force` the closing runs even when the drawer already counts as closed.
    void CloseLibraryAbility(bool force);

  private:
    void Slide(bool isOpen);
    void Place();

    // The wanted state, set as a slide begins, so it is already true while the drawer is still on
    // its way open.
    bool isOpenlibraryAbility = false;

    engine::Ref<engine::Object> libraryAbilityButton, libraryAbilityObject;
    engine::Ref<engine::TweenPosition> libraryAbilityTweenPosition;
    glm::vec3 libraryAbilityOpenPos{0}, libraryAbilityClosePos{0};

    FIELDS(LibraryAbilityDrawer, void, uiCardLibraryAbilityObject, libraryAbilityButton, libraryAbilityObject,
           libraryAbilityTweenPosition, libraryAbilityOpenPos, libraryAbilityClosePos)
    ACTIONS(OpenLibraryAbility, CloseLibraryAbility)
};
