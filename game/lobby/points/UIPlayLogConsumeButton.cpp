/*
 * Setup looks up the row by `type`, which must therefore be set before; without a row RecoverPoint
 * opens nothing.
 */
#include "game/lobby/points/UIPlayLogConsumeButton.h"

#include "game/lobby/points/UIPlayLogConsume.h"

void UIPlayLogConsumeButton::Setup(std::vector<int> params, engine::Handler<> cb) {
    paramList = std::move(params);
    recoverCB = std::move(cb);
    defPointInfo = DefPointData::GetDataInfo(type);
}

void UIPlayLogConsumeButton::RecoverPoint() {
    if (defPointInfo)
        UIPlayLogConsume::Open(type, {this, &UIPlayLogConsumeButton::RecoverCallback}, paramList);
}
