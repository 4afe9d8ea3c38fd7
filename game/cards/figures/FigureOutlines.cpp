/*
 * Compares the figures with the rims last drawn, once a frame, and redraws or removes a rim only
 * when something has changed. The two Rim members hold that memory, one for the silhouette and one
 * for the battle figure.
 */
#include "game/cards/figures/FigureOutlines.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/ui/figures/SpineOutlineHelper.h"

namespace {

const std::string OUTLINE_NAME = "Outline";
constexpr float OUTLINE_WIDTH = 3;
constexpr glm::vec4 SILHOUETTE_RIM{0.29f, 0.28f, 0.86f, 1};

}  // namespace

void FigureOutlines::AddTo(MyUnitSprite& widget) {
    widget.object()->getOrAdd<FigureOutlines>()->widget = &widget;
}

bool FigureOutlines::IsShadowModeOn() {
    return ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode);
}

void FigureOutlines::lateFrame() {
    if (!widget) return;
    if (widget->spineChar) UpdateSilhouette(*widget->spineChar);
    if (widget->spineBattleChar && widget->hasOutline_battleChar)
        battleRim.Draw(*widget->spineBattleChar, widget->outlineColor_battleChar);
    else
        battleRim.Close();
}

void FigureOutlines::UpdateSilhouette(engine::Skeleton& figure) {
    widget->IsShadowMode = IsShadowModeOn();
    if (widget->IsShadowMode) {
        figure.setColour({0, 0, 0, 1});
        // White is restored only if a silhouette was drawn, so that outside shadow mode other
        // tints aren't overwritten in each frame.
        silhouette.Draw(figure, SILHOUETTE_RIM);
    } else if (silhouette.figure) {
        figure.setColour({1, 1, 1, 1});
        silhouette.Close();
    }
}

void FigureOutlines::Rim::Draw(engine::Skeleton& around, const glm::vec4& inColour) {
    const int figureOrder = around.renderer().sortingOrder;
    // The sorting order counts as well, so a figure that moves to another order gets a new rim.
    if (figure.get() == &around && colour == inColour && order == figureOrder) return;
    *this = {&around, inColour, figureOrder};
    SpineOutlineHelper::CreateOutline(&around, colour, OUTLINE_WIDTH, OUTLINE_NAME);
}

void FigureOutlines::Rim::Close() {
    // Emptying `figure` makes a second Close do nothing and the next Draw start afresh.
    if (figure) SpineOutlineHelper::CloseOutLine(std::exchange(figure, nullptr), OUTLINE_NAME);
}
