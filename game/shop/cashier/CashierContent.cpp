/*
 * Shows what one product holds: its name, a banner, perhaps a card to buy it, and its contents in
 * a scroll view or else a table. Setup fills these in turn and activates the object before it
 * starts the listing. The listing runs on the CoRoutineHub and not on this component, so its
 * handle is kept and stopped before the next one starts.
 */
#include "game/shop/cashier/CashierContent.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/shop/ShopWidgets.h"
#include "game/shop/cashier/CashierCard.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseUITable.h"

namespace {

bool ShowContent(engine::Object& row, int index, const ProductContent& content,
                 const engine::Handler<>& updateCB) {
    // A row shows its content through a UIStuff or, failing that, a UITemplateCard. The result
    // tells the caller whether it had either; only the tile takes the update handler.
    if (auto* stuff = row.get<UIStuff>()) {
        stuff->Setup(content);
    } else if (auto* tile = row.get<UITemplateCard>()) {
        tile->Setup(index, content);
        tile->refreshPanelCB = updateCB;
        tile->UpdateExtraHintUI({content.bonus_tag});
    } else {
        engine::logWarning(engine::compose("Get UIStuff or UITemplateCard failed. (id:{0},amount:{1})",
                                           content.id, content.amount));
        return false;
    }
    return true;
}

std::string ContentKey(int index) {
    // The padding makes the keys follow the order of the contents: index 7 gives "1_0007", which
    // comes before "1_0010".
    return engine::compose("1_{0:0000}", index);
}

}  // namespace

void CashierContent::Setup(const std::shared_ptr<CashierData::Product>& product, engine::Handler<> updateCB) {
    if (!product) return;
    const std::string name = product->GetName();
    // Takes out real line breaks and also the two characters backslash and n, which a text may
    // contain in their place.
    OptionalWidgets::Write(
        prod_name, replaceNewLine ? engine::replaceAll(engine::replaceAll(name, "\n", ""), "\\n", "") : name);
    ShowBanner(*product);
    // updateCB may bring down this view, so a Ref is held and tested before closing.
    const auto closeAfterPurchase = [self = engine::Ref<CashierContent>(this), updateCB] {
        updateCB();
        if (self) self->Close();
    };
    // The card gets an empty handler for details, since the details are already on show here.
    if (cashierCardUI) cashierCardUI->Setup(product, closeAfterPurchase, {});
    object()->setActive(true);
    ShowContents(product->products, updateCB);
}

void CashierContent::ShowBanner(const CashierData::Product& product) {
    if (!banner) return;
    // The previous product's banner goes first. If the new product names no prefab, nothing else
    // sets banner_tmp, and the holder is hidden below because the Ref to a destroyed object reads
    // as null.
    if (banner_tmp) banner_tmp->destroy();
    if (!product.prefab_bundle.empty() && !product.prefab_asset.empty())
        banner_tmp = FileManager::OpenUI(product.prefab_bundle, product.prefab_asset, banner, true);
    banner->setActive(banner_tmp != nullptr);
}

void CashierContent::ShowContents(const std::vector<ProductContent>& contents,
                                  const engine::Handler<>& updateCB) {
    listing.stop();
    if (scrollView) {
        const auto fill = [updateCB](int index, const ProductContent& content, BaseScrollViewObject* row,
                                     bool& res) {
            // The scroll view learns through res whether the row could be filled, while the table
            // below hides such a row itself.
            res = ShowContent(*row->object(), index, content, updateCB);
            row->SetupUID(ContentKey(index));
        };
        scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        listing =
            CoRoutineHub::GetInstance()->start(scrollView->ShowList(contents, fill, {}, ScrollTarget::Start));
    } else if (table) {
        // Rows of the table get no update handler, so a tile in them refreshes nothing outside.
        const auto fill = [](int index, const ProductContent& content, BaseUITableObject* row, bool&) {
            row->object()->setActive(ShowContent(*row->object(), index, content, {}));
            row->SetupUID(ContentKey(index));
        };
        table->SetSort(BaseScrollView::SortByNumericNameAscending);
        listing = CoRoutineHub::GetInstance()->start(table->ShowListWithInfo(contents, fill));
    }
}

void CashierContent::Close() {
    ShopWidgets::CloseOrHide(*object());
}
