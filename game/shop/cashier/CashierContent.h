#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/net/apidata/CashierData.h"

namespace engine {
class Label;
}
class BaseScrollView;
class BaseUITable;
class CashierCard;

// What is in a product, with its banner and perhaps a card to buy it.
class CashierContent : public engine::Component {
  public:
    // Shows it. `updateCB` runs when something was bought from here.
    void Setup(const std::shared_ptr<CashierData::Product>& product, engine::Handler<> updateCB);
    void Close();

  private:
    void ShowBanner(const CashierData::Product& product);
    void ShowContents(const std::vector<ProductContent>& contents, const engine::Handler<>& updateCB);

    engine::Ref<engine::Label> prod_name;
    bool replaceNewLine = false;             // the name stands in one line
    engine::Ref<BaseScrollView> scrollView;  // or else the table
    engine::Ref<BaseUITable> table;
    engine::Ref<engine::Object> banner, banner_tmp;  // the holder, and what it holds
    engine::Ref<CashierCard> cashierCardUI;
    engine::RoutineHandle listing;

    FIELDS(CashierContent, Component, prod_name, replaceNewLine, scrollView, table, banner, cashierCardUI)
    ACTIONS(Close)
};
