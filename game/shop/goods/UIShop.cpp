/*
 * Shows one shop as a row of the shop list, with its name, time, banner, selection and hint. Setup
 * fills the row and ends in UpdateStatus, which can also be called alone to move the selection
 * without rebuilding anything. Clicks only report the shop's id, and the owner decides what gets
 * selected.
 */
#include "game/shop/goods/UIShop.h"

#include "engine/base/Text.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/banners/BannerPicture.h"
#include "game/lobby/hints/HintManager.h"
#include "game/lobby/hints/HintUI.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/ShopInfo.h"
#include "game/shop/ShopWidgets.h"
#include "game/ui/effects/time/UIReciprocal.h"

void UIShop::Setup(std::shared_ptr<ShopInfo> info, int selectShopID, engine::Handler<int> cb) {
    shop = std::move(info);
    clkCB = std::move(cb);
    OptionalWidgets::Write(nameLabel, shop->GetName());
    ShopWidgets::WriteOrHide(timeLabel, shop->GetTimeHint());
    if (timeHint) timeHint->Setup(shop->showTimeHintType);
    if (bg) {
        // Cleared first, so that the picture of an earlier Setup does not linger.
        bg->setTexture(nullptr);
        bannerObject = BannerPicture::SetBanner(shop->banner(), bg->object(), bannerObject, bg);
        bg->object()->setActive(true);
    }
    UpdateStatus(selectShopID);
}

void UIShop::UpdateStatus(int selectShopID) {
    if (!shop) return;
    isSelectedThis = shop->shopID == selectShopID;
    OptionalWidgets::Show(selected, isSelectedThis);
    OptionalWidgets::Show(unselect, !isSelectedThis);

    // Hint keys are per shop: the configured format is filled with the shop's id.
    auto hintKey = [this](const char* format) {
        return engine::compose(ConfigStringData::GetConfig(format), shop->shopID);
    };
    const std::string updatedKey = hintKey("2_lobby_shop_UpdatedHint_format");
    // Marking comes before the hint is refreshed below, so that the hint already reflects it. It
    // also happens in a row that has no hint widget.
    if (isSelectedThis && shop->HasDailyLimit()) MarkAsSeen(updatedKey);
    if (!hint) return;
    hint->keyList = {updatedKey, hintKey("2_lobby_shop_freeHint_tab_format")};
    hint->RefreshUI();
}

void UIShop::MarkAsSeen(const std::string& updatedKey) const {
    // The time of seeing is written only if none counts for the shop's current period yet, while
    // the hint is set to 0 in either case.
    if (!ClientConfig::AlreadyWatched(updatedKey, shop->playLogType))
        ClientConfig::SetWatched(updatedKey, ServerUtil::serverTime());
    HintManager::GetInstance().ModifyHint(updatedKey, 0);
    HintManager::GetInstance().UpdateHint({HintType::Shop});
}

void UIShop::SelectShop() {
    if (shop) clkCB(shop->shopID);
}
