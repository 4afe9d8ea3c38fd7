#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/records/Stuff.h"
#include "game/net/apidata/GoodsInfo.h"

namespace GoodsPurchase {

inline const std::string RESULT_TITLE = "2_lobby_resultTitle_buyGoods";

// Asks how many, and buys them. `bought` gets what was delivered; `leave` is the OK of a failure after which
// the screen cannot go on.
void Offer(engine::Component* screen, std::shared_ptr<GoodsInfo> goods,
           engine::Handler<const std::vector<Stuff>&> bought, engine::Handler<> leave = {});

}  // namespace GoodsPurchase
