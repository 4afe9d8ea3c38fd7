#pragma once

#include <string>

#include "engine/scene/Component.h"

class BaseUITable;

// A row of a BaseUITable.
class BaseUITableObject : public engine::Component {
  public:
    engine::Ref<BaseUITable> BaseTable;
    std::string uid;                        // also the name of its object, by which the rows are sorted
    bool checBaseScrollViewObject = false;  // a list row on the same object gets the id too

    void SetupUID(const std::string& uid);
    const std::string& GetUID() const { return uid; }

  private:
    FIELDS(BaseUITableObject, engine::Component, uid, checBaseScrollViewObject)
};
