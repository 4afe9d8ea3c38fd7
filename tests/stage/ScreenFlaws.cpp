/*
 * Looks over the widgets now shown and describes what a player would see as wrong. Separate passes
 * go through labels, sprites, scenery, buttons, tabs and draw order, and add their findings to one
 * list. The passes share the tests for what is visible, what lies in a clipped or scrolling panel
 * and what is on the screen. They only read the scene, so it should be at rest before they run.
 */
#include "tests/stage/ScreenFlaws.h"

#include <fmt/format.h>
#include <map>
#include <regex>
#include <set>

#include "engine/base/Device.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picking.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/ui/screens/UIViewFlowMarkers.h"
#include "tests/stage/Legibility.h"

namespace {

using engine::Object;
using engine::Panel;
using Flaws = std::vector<std::string>;

constexpr float faintest = 0.05f;
constexpr float slack = 2;  // pixels

// A true result also promises a panel, on which the draw order tests and hardToRead() rely.
bool isSeen(const engine::Widget& widget) {
    return widget.isActive() && widget.panel() && widget.visibleAlpha() > faintest;
}

// Lists and marquees move their content out of sight on purpose.
bool isInWindow(const Object& object) {
    // The object itself counts too, then each parent up to the top.
    for (const Object* above = &object; above; above = above->parent())
        if (const Panel* panel = above->get<Panel>();
            panel && (panel->clips || above->get<engine::ScrollView>()))
            return true;
    return false;
}

bool isOnScreen(const Object& object, glm::vec2 localPoint) {
    const auto cameras = engine::widgetCameras();
    // Widened by the slack on every side: a screen 540 wide accepts x from -2 to 542.
    const engine::Rect screen{glm::vec2(-slack), glm::vec2(engine::device().screenSize) + slack};
    // One camera that shows the point is enough. Without cameras nothing can be judged, so the
    // point passes.
    return cameras.empty() || std::ranges::any_of(cameras, [&](const engine::Camera* camera) {
               return screen.contains(camera->worldToScreen(object.toWorld(glm::vec3(localPoint, 0))));
           });
}

bool leavesScreen(const engine::Label& label) {
    const engine::TextLayout& layout = label.layout();
    const glm::vec2 origin = label.layoutOrigin();
    const auto isOut = [&](float x, float y) {
        return !isOnScreen(*label.object(), origin + glm::vec2(x, y));
    };
    for (const engine::TextLine& line : layout.lines) {
        // An empty line has no glyph of its own to read a position from.
        if (line.firstGlyph == line.endGlyph) continue;
        const float left = layout.glyphs[line.firstGlyph].x;
        // Only the two ends of the baseline are tested, so a line whose upper edge alone is cut
        // off still passes.
        if (isOut(left, line.baseline) || isOut(left + line.width, line.baseline)) return true;
    }
    return false;
}

// Returns the first flaw found, so a label is reported once at most. The content is checked before
// the layout, since a wrong text often has the wrong length too.
std::string flawOf(const engine::Label& label) {
    // The first pattern needs the quotation marks around the key, as in "ui_title"; the second
    // finds {0} as well as {1:F2}.
    static const std::regex missingCaption(R"("[A-Za-z0-9]+_[\w.#]*")"), placeholder(R"(\{\d+(:[^}]*)?\})");
    const std::string& text = label.shownText();
    if (std::regex_search(text, missingCaption)) return "a missing caption";
    // Text without markup is typed by players, who may write braces themselves.
    if (label.usesMarkup() && std::regex_search(text, placeholder)) return "an unfilled placeholder";
    if (label.object()->getAbove<engine::Input>()) return {};  // the dialog tells what is too long
    if (label.layout().size.x > label.width() + slack || label.layout().size.y > label.height() + slack)
        return "text outside its box";
    if (!isInWindow(*label.object()) && leavesScreen(label)) return "text off the screen";
    return hardToRead(label);
}

void lookAtLabels(Flaws& flaws) {
    for (const engine::Label* label : engine::findAll<engine::Label>())
        if (const std::string flaw = isSeen(*label) && !label->text().empty() ? flawOf(*label) : "";
            !flaw.empty())
            flaws.push_back(fmt::format("{} in {}: {}", flaw, label->object()->path(), label->shownText()));
}

void lookAtSprites(Flaws& flaws) {
    // A sprite without a name is taken as left blank on purpose; only a name that leads to no
    // valid sprite counts.
    for (const engine::Sprite* sprite : engine::findAll<engine::Sprite>())
        if (isSeen(*sprite) && !sprite->spriteName().empty() && !sprite->isValid())
            flaws.push_back(
                fmt::format("a missing sprite in {}: {}", sprite->object()->path(), sprite->spriteName()));
}

// Beyond the design only scenery is seen, and it must go on to the edges of the tallest phone.
bool endsInSight(const engine::Picture& picture) {
    static const std::set<std::string> fading{"Glow", "Band", "Shade"};  // towards their edges
    const std::string name = picture.textureName();
    const engine::UIRoot* root = engine::UIRoot::of(picture.object());
    // Pictures narrower than the design are no scenery. The name is cut after its last slash;
    // without one, npos + 1 is 0 and the whole name is compared.
    if (!root || picture.width() < root->manualWidth || fading.contains(name.substr(name.rfind('/') + 1)))
        return false;
    // A point at the middle of the lower or upper edge, moved by `beyond` in the picture's own
    // units.
    const auto place = [&](float end, float beyond) {
        const glm::vec2 edge = picture.localRect().at({0.5, end});
        return picture.object()->toWorld({edge.x, edge.y + beyond, 0});
    };
    return std::ranges::any_of(std::array{0, 1}, [&](int end) {
        const float outwards = end == 0 ? -1 : 1;
        const float y = std::abs(root->object()->toLocal(place(end, 0)).y);
        // Only edges between the design and the visible border matter. With a design 1280 high and
        // 1600 visible, these are heights from 638 to 798 off the middle; nearer ones belong to
        // the layout, farther ones reach the border.
        if (y < root->manualHeight / 2.f - slack || y > root->visibleSize().y / 2 - slack) return false;
        // One unit outside, another picture with the same texture counts as the scenery going on.
        // One unit inside, this picture must be the frontmost, or its edge is hidden anyway.
        const auto* next = dynamic_cast<const engine::Picture*>(groundAt(place(end, outwards)));
        return groundAt(place(end, -outwards)) == &picture && (!next || next->texture() != picture.texture());
    });
}

void lookAtScenery(Flaws& flaws) {
    for (const engine::Picture* picture : engine::findAll<engine::Picture>())
        if (isSeen(*picture) && !isInWindow(*picture->object()) && endsInSight(*picture))
            flaws.push_back("a scenery that ends in sight: " + picture->object()->path());
}

void lookAtButtons(Flaws& flaws) {
    for (const engine::Button* button : engine::findAll<engine::Button>()) {
        Object& object = *button->object();
        const auto* collider = object.get<engine::BoxCollider>();
        const auto* face = object.getBelow<engine::Widget>();
        // The middle of the collider decides, so a button that is partly cut off but can be hit in
        // its centre passes.
        if (collider && face && isSeen(*face) && !isInWindow(object) &&
            !isOnScreen(object, collider->area().at({0.5, 0.5})))
            flaws.push_back("a button off the screen: " + object.path());
    }
}

void lookAtTabs(Flaws& flaws) {
    std::map<const Object*, std::vector<const Object*>> bars;
    // Tabs are grouped by their parent object, which stands for the bar.
    for (const UITabObject* tab : engine::findAll<UITabObject>())
        bars[tab->object()->parent()].push_back(tab->object());
    for (const auto& [bar, tabs] : bars)
        if (tabs.size() == 1) flaws.push_back("a tab alone in its bar: " + tabs.front()->path());
}

auto placeInOrder(const Panel& panel) {
    const engine::DrawOrder order = panel.drawOrder();
    return std::tuple(order.sortingLayer, order.sortingOrder, order.depth);
}

// The newest last: the stack up to the screen with the focus, then the dialog.
std::vector<Object*> openScreens() {
    std::vector<Object*> screens;
    // Entries after the opening index are left out, and a negative index gives no screens at all.
    for (int i = 0; i <= UIViewFlow::openingIndex(); ++i)
        screens.push_back(UIViewFlow::openingViewFlowList()[i].object.get());
    if (UIPopUp_::ins) screens.push_back(UIPopUp_::ins->object());
    // Null and inactive screens must go, because lookAtOrderOf() takes the last entry as the one
    // in front.
    std::erase_if(screens, [](const Object* screen) { return !screen || !screen->isActive(); });
    return screens;
}

// Dialogs that are not stacked are known by their shade.
std::vector<Object*> shadedScreens() {
    constexpr int fillsEveryScreen = 3000;
    std::vector<Panel*> panels;
    for (const engine::Sprite* sprite : engine::findAll<engine::Sprite>())
        if (isSeen(*sprite) && sprite->height() >= fillsEveryScreen &&
            sprite->object()->get<engine::BoxCollider>())
            panels.push_back(sprite->panel());
    // Sorted by draw order, so the frontmost dialog comes last, as lookAtOrderOf() expects.
    std::ranges::stable_sort(panels, {}, [](const Panel* panel) { return placeInOrder(*panel); });
    std::vector<Object*> screens;
    // A shade directly on the root's panel would make the whole UI count as one dialog.
    for (const Panel* panel : panels)
        if (!panel->object()->get<engine::UIRoot>()) screens.push_back(panel->object());
    return screens;
}

// Nothing of the screens may be drawn above the last of them, but for what is placed apart from its screen.
void lookAtOrderOf(const std::vector<Object*>& screens, Flaws& flaws) {
    // One panel of the last screen stands for it; a screen without any panel can't be compared and
    // ends the check.
    const Panel* cover = screens.empty() ? nullptr : screens.back()->getBelow<Panel>();
    if (!cover) return;
    for (Panel* panel : engine::findAll<Panel>()) {
        const Object& object = *panel->object();
        // Panels that belong to none of the listed screens are left alone, as are those of the
        // last screen itself.
        const bool isCovered =
            !object.isBelow(screens.back()) && !object.get<IgnoreUIViewFlow>() &&
            std::ranges::any_of(screens, [&](const Object* screen) { return object.isBelow(screen); });
        // Equal order passes, and a panel that shows nothing at the moment isn't reported.
        if (isCovered && placeInOrder(*panel) > placeInOrder(*cover) &&
            std::ranges::any_of(panel->widgets(),
                                [](const engine::Widget* widget) { return isSeen(*widget); }))
            flaws.push_back(fmt::format("{} is drawn above {}", object.path(), screens.back()->name));
    }
}

void lookAtOrder(Flaws& flaws) {
    // Checked as two lists, because a dialog that isn't stacked would be missing from the first.
    lookAtOrderOf(openScreens(), flaws);
    lookAtOrderOf(shadedScreens(), flaws);
}

}  // namespace

// Every pass runs whatever the others find, and the flaws stand in the order of the passes. An
// empty list means that none was found.
std::vector<std::string> flawsOfScreen() {
    Flaws flaws;
    for (const auto look :
         {lookAtLabels, lookAtSprites, lookAtScenery, lookAtButtons, lookAtTabs, lookAtOrder})
        look(flaws);
    return flaws;
}
