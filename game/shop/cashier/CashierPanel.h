#pragma once

#include "engine/base/Dictionary.h"
#include "game/net/apidata/CashierData.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Label;
}
class BaseScrollView;
class CashierContent;
class UITab;

// The products of the cashier, one category at a time, each in the view that the configuration gives it. It
// stands inside the commerce panel, or alone with a few chosen products.
class CashierPanel : public UIViewFlow {
  public:
    using Product = std::shared_ptr<CashierData::Product>;

    int previewCashierID = -1;    // the product whose category, and page, the next listing shows
    std::vector<int> cashierIDs;  // if any, only these are listed

    static void OpenSpecifyCashier(const std::vector<int>& ids);
    // Without a viewer in the window that the configuration names.
    static void ShowCashierDetail(CashierContent* productViewer, const Product& product,
                                  engine::Handler<> updateCB);
    static void ShowDetailAlone(Product product) { ShowCashierDetail(nullptr, product, {}); }

    void Refresh();
    void RefreshCB();
    void SortNFilterCB();
    void WatchDetail(Product product);
    void UpdatePoint();
    void OpenPayment();
    int GetCategoryViewID(int categoryID);
    void Close() override;  // and fetches anew all that a purchase may have changed

    void enabled() override;
    void disabled() override { listing.stop(); }

  private:
    void RefreshUITab();
    void Relist();
    engine::Routine<> ShowList();
    CashierData::Products CollectProducts() const;
    int ChooseCategory(const CashierData::Product* preview);

    bool fetchDataByCommerce = true;
    engine::Ref<UITab> uiTab;
    engine::Ref<CashierContent> productViewer;
    engine::Dictionary<int, engine::Ref<BaseScrollView>> scrollViewList;  // by view id
    engine::Ref<UIViewAnimate> refreshAnimateWhenContentChange;
    engine::Ref<engine::Object> PlatformPointObject;
    engine::Ref<engine::Label> PlatformPointLabel;

    std::optional<engine::Dictionary<std::string, int>> _categoryScrollView;
    CashierData::Products displayProductList;
    engine::RoutineHandle listing;
    int lastPreviewCashierID = -1;
    bool isFirstTime = true;
    bool isSwitchedTab = false;
    bool isClosing = false;

    FIELDS(CashierPanel, UIViewFlow, fetchDataByCommerce, uiTab, productViewer, scrollViewList,
           refreshAnimateWhenContentChange, PlatformPointObject, PlatformPointLabel)
    ACTIONS(OpenPayment)
};
