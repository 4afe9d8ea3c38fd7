// What a player does and sees on the stage.
#include "tests/stage/GameStage.h"

#include <fmt/format.h>

#include "engine/base/Device.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/TouchHandler.h"

using namespace engine;

namespace {

// The comparison with the object's own name spares building most paths. The slash in front makes
// whole names count: "Dialog/OK" finds ".../Dialog/OK" but not ".../MyDialog/OK".
std::vector<Object*> shownObjects(const std::string& name) {
    std::vector<Object*> found;
    for (Object* top : topObjects())
        top->visitBelow(false, [&](Object& object) {
            if (name.ends_with(object.name) && object.path().ends_with("/" + name)) found.push_back(&object);
            return false;
        });
    return found;
}

// The cameras are asked in their given order, and the first one with a collider at the pixel
// decides.
Object* objectAt(glm::vec2 pixel) {
    for (const Camera* camera : widgetCameras())
        if (BoxCollider* collider = colliderAt(*camera, pixel)) return collider->object();
    return nullptr;
}

// A place of the screen where a finger meets the object: its middle, or else towards one of its edges.
std::optional<glm::vec2> placeToTouch(Object& object) {
    const BoxCollider* collider = object.getBelow<BoxCollider>();
    if (!collider) return std::nullopt;
    const Rect screen{{0, 0}, device().screenSize};
    // The places near the edges lie a twentieth of the size inside, which is 10 units in a width
    // of 200. They help where something covers the middle or the middle is off the screen.
    for (const glm::vec2 part : {glm::vec2(0.5, 0.5), {0.5, 0.05}, {0.5, 0.95}, {0.05, 0.5}, {0.95, 0.5}})
        for (const Camera* camera : widgetCameras()) {
            const glm::vec3 point = collider->object()->toWorld(glm::vec3(collider->area().at(part), 0));
            const glm::vec2 pixel = camera->worldToScreen(point);
            const Object* hit = screen.contains(pixel) ? objectAt(pixel) : nullptr;
            // Whatever lies on top is hit first, so a place counts only if the hit belongs to the
            // object itself.
            if (hit && hit->isBelow(&object)) return pixel;
        }
    return std::nullopt;
}

glm::vec2 touchedPlace(Object& object) {
    if (const auto place = placeToTouch(object)) return *place;
    throw std::runtime_error("no finger reaches " + object.path());
}

void describe(Object& object, int depth, std::string& to) {
    to += std::string(2 * depth, ' ') + object.name;
    if (const Label* label = object.get<Label>()) to += fmt::format(" \"{}\"", label->text());
    to += object.isActive() ? "\n" : " (hidden)\n";
    // A hidden object still gets its own line, but what is below it is left out.
    if (!object.isActive()) return;
    for (Object* child : object.childList()) describe(*child, depth + 1, to);
}

}  // namespace

// Takes the first match, even if something covers it; `reachable` is the one that looks for a
// match a finger can touch.
Object* GameStage::find(const std::string& name) const {
    const std::vector<Object*> found = shownObjects(name);
    return found.empty() ? nullptr : found.front();
}

Object& GameStage::get(const std::string& name) const {
    if (Object* found = find(name)) return *found;
    throw std::runtime_error("nothing on the screen is named " + name);
}

// Of several with one name, the one in front.
Object& GameStage::reachable(const std::string& name) const {
    for (Object* object : shownObjects(name))
        if (placeToTouch(*object)) return *object;
    // With matches that are all covered this returns the first, and the touch that follows throws
    // that no finger reaches it. With no match `get` throws that the name is missing.
    return get(name);
}

bool GameStage::canPress(const std::string& name) const {
    // `find` comes first because `reachable` throws for a name that is not on the screen, where
    // this should answer false.
    return find(name) && placeToTouch(reachable(name));
}

bool GameStage::canPress(Object& object) const {
    return placeToTouch(object).has_value();
}

std::vector<Object*> GameStage::controls() const {
    std::vector<Object*> found;
    for (const BoxCollider* collider : findAll<BoxCollider>()) {
        Object& object = *collider->object();
        // A collider alone does not make a control, since it may just block touches. One of the
        // object's components must handle them.
        const bool reacts = std::ranges::any_of(object.components(), [](Component* component) {
            return dynamic_cast<TouchHandler*>(component) != nullptr;
        });
        if (reacts) found.push_back(&object);
    }
    return found;
}

std::vector<Object*> GameStage::touchables() const {
    std::vector<Object*> found = controls();
    std::erase_if(found, [this](Object* object) { return !canPress(*object); });
    return found;
}

void GameStage::hold(Object& object, double seconds) {
    // The place is worked out once, so the finger lifts where it went down even if the object
    // moves or vanishes meanwhile. A press is a hold of 0 seconds: one frame down, then two after
    // the release.
    const glm::vec2 place = touchedPlace(object);
    input().touchBegins(place);
    step();
    wait(seconds);
    input().touchEnds(place);
    step(2);
}

void GameStage::pressBoth(Object& one, Object& other) {
    constexpr int first = 3, second = 4;  // the mouse has the numbers below
    // Both places are found before the first finger goes down, because that touch could already
    // move or cover the other object.
    const glm::vec2 place = touchedPlace(one), otherPlace = touchedPlace(other);
    input().touchBegins(place, first);
    input().touchBegins(otherPlace, second);
    step();
    input().touchEnds(place, first);
    input().touchEnds(otherPlace, second);
    step(2);
}

void GameStage::drag(Object& object, glm::vec2 pixels) {
    // A drag of 80 pixels moves 10 in each of eight frames, so the game sees a movement and not a
    // jump. The count is a float so that the division below keeps its fraction.
    constexpr float moves = 8;
    const glm::vec2 start = touchedPlace(object);
    input().touchBegins(start);
    step();
    for (float move = 1; move <= moves; ++move) {
        input().touchMoves(start + pixels * (move / moves));
        step();
    }
    input().touchEnds(start + pixels);
    step(2);
}

void GameStage::type(const std::string& text) {
    // The text goes to the input and not to a named object, so a field has to be ready to take it,
    // for instance after a press on it.
    input().textIsEntered(text);
    step();
}

void GameStage::pressBack() {
    input().keyGoesDown(Key::Back);
    // A frame passes between down and up, so the game can see the key held.
    step();
    input().keyGoesUp(Key::Back);
    step(2);
}

std::string GameStage::text(const std::string& name) const {
    const Label* label = get(name).getBelow<Label>();
    if (!label) throw std::runtime_error(name + " has no label");
    return label->shownText();
}

std::vector<std::string> GameStage::texts() const {
    std::vector<std::string> all;
    for (const Label* label : findAll<Label>())
        if (!label->text().empty()) all.push_back(label->shownText());
    return all;
}

bool GameStage::shows(const std::string& partOfText) const {
    // Each label is searched by itself, so words spread over two labels are not found as one
    // phrase. Upper and lower case matter.
    return std::ranges::any_of(
        texts(), [&](const std::string& text) { return text.find(partOfText) != std::string::npos; });
}

std::string GameStage::tree() const {
    std::string text;
    for (Object* top : topObjects()) describe(*top, 0, text);
    return text;
}
