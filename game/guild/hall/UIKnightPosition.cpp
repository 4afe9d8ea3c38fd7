/*
 * Fills a row that offers one guild position and keeps the callback for a later click.
 */
#include "game/guild/hall/UIKnightPosition.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

void UIKnightPosition::Setup(KnightPosition offered, bool clickPermission, ClickCB onClick) {
    position = offered;
    cb = std::move(onClick);
    // Three digits, so that value 3 gives "003" and sorts before "010".
    SetupUID(engine::compose("{0:000}", static_cast<int>(position)));
    OptionalWidgets::Write(positionLabel, Caption::GetKnight_Position(position));
    if (btn) btn->SetStateCustom(clickPermission);
    OptionalWidgets::Show(activeGO, !clickPermission);
}
