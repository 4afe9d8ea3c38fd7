/*
 * Carries a change of activity through whole trees. Each operation first marks the objects and
 * gathers their components, and only then runs hooks, so the walk is never disturbed by a hook
 * that changes the tree. Components check their own state again when their turn comes, which is
 * how those that an earlier hook has hidden or destroyed drop out. Destroying goes through hiding
 * first, then runs the last hooks, and finally detaches and expires the trees.
 */
#include "engine/scene/Activation.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {

// Components are remembered by plain pointers here: the memory of destroyed ones outlasts the frame.

void Activation::show(const Objects& roots) {
    Components changed;
    for (Object* root : roots)
        if (root->mayBeShown()) markShown(*root, changed);
    for (Component* component : changed) component->create();
    for (Component* component : changed) component->refresh();
}

void Activation::hide(const Objects& roots) {
    Components changed;
    for (Object* root : roots) markHidden(*root, changed);
    for (Component* component : changed) component->stopAll();
    for (Component* component : changed) component->refresh();
}

void Activation::destroy(const Objects& roots) {
    Objects dying;
    for (Object* root : roots) {
        // Marked before any hook runs, so a hook that destroys the same object again has no
        // effect, nor does a root listed twice.
        if (root->dying || root->isExpired()) continue;
        root->dying = true;
        dying.push_back(root);
    }
    hide(dying);

    // Gathered afresh after hiding: this takes in objects that were never shown and whatever the
    // `disabled` hooks have added.
    Components components;
    for (Object* root : dying) collect(*root, components);
    for (Component* component : components) component->runDestroyed();
    for (Object* root : dying) {
        root->detach();
        root->expireTree();
        Runtime::current().freeLater(root);
    }
}

void Activation::markShown(Object& object, Components& changed) {
    // A tree that is already shown is not entered again, so roots that lie within each other add
    // their components once.
    if (object.shown) return;
    object.shown = true;
    collectOwn(object, changed);
    // A child that is switched off itself keeps its whole branch hidden.
    for (Object* child : object.childList())
        if (child->activeFlag && !child->dying) markShown(*child, changed);
}

void Activation::markHidden(Object& object, Components& changed) {
    if (!object.shown) return;
    object.shown = false;
    collectOwn(object, changed);
    // Unlike showing, this needs no look at the children's own switches: those that were off are
    // not shown and return at once.
    for (Object* child : object.childList()) markHidden(*child, changed);
}

void Activation::collect(Object& object, Components& components) {
    collectOwn(object, components);
    for (Object* child : object.childList()) collect(*child, components);
}

void Activation::collectOwn(Object& object, Components& components) {
    for (const auto& part : object.parts) components.push_back(part.get());
}

}  // namespace engine
