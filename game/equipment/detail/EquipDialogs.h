// The question that comes before each action on a piece: its price, and the piece before and after. They send
// nothing, and don't open where the action is not possible.
#pragma once

#include "engine/base/Handler.h"
#include "game/equipment/detail/Piece.h"

namespace EquipDialogs {

using Action = engine::Handler<>;

void RefineEquipment(const Piece& piece, Action ok);
void RefineBonusEquipment(const Piece& piece, Action ok);
void LimitBreak(const Piece& piece,
                engine::Handler<std::shared_ptr<Asset>> ok);  // with the duplicate, if it takes one
void RareUp(const Piece& piece, Action ok);

void RefreshBuild(const Piece& piece, Action ok);
void Customize(const Piece& piece, Action ok);
void ClearCustomize(const Piece& piece, Action ok);
// Answers with a position among the customisations present; at once if there is only one.
void ChooseCustomisation(const Piece& piece, engine::Handler<int> chosen);
void ReCustomize(const Piece& piece, const EquipCustomize& customisation, Action ok);

}  // namespace EquipDialogs
