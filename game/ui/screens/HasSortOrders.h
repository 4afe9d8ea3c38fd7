#pragma once

#include <vector>

#include "engine/base/Fields.h"

// A component that keeps sorting orders for things which it makes later, like a character's figures or the
// lines of a map. They are lifted together with the screen that it stands on.
class HasSortOrders {
  public:
    virtual ~HasSortOrders() = default;

    virtual std::vector<int> sortOrders() const = 0;
    virtual void setSortOrders(const std::vector<int>& orders) = 0;  // as many as it gave

  private:
    INTERFACE(HasSortOrders)
};
