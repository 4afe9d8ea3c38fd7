#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/widgets/Container.h"
#include "engine/widgets/Label.h"
#include "game/ui/lists/BaseUITableObject.h"

// A short list that is visible as a whole: one row for each entry, made from a template and used again by the
// next fill. Unless it is given another order it shows the highest id first.
class BaseUITable : public engine::Component {
  public:
    // The table takes no notice of `res`: to reject a row, hide its object.
    using SetupFunction = std::function<void(int index, BaseUITableObject* obj, bool& res)>;
    template <class T>
    using SetupFunctionWithInfo =
        std::function<void(int index, const T& info, BaseUITableObject* obj, bool& res)>;

    engine::Ref<engine::Container> Grid;
    engine::Ref<BaseUITableObject> ObjectPrefab;
    engine::Ref<engine::Label> HintEmptyLabel;
    std::vector<engine::Ref<engine::Object>> HintEmptyObject;

    // Both fill all rows in their first step and end two frames later.
    template <class T>
    engine::Routine<> ShowList(const std::vector<T>& list, SetupFunction setupFuc,
                               std::function<void()> endCallback = {}) {
        return Fill(static_cast<int>(list.size()), std::move(setupFuc), std::move(endCallback));
    }
    template <class T>
    engine::Routine<> ShowListWithInfo(std::vector<T> list,
                                       std::type_identity_t<SetupFunctionWithInfo<T>> setupFuc,
                                       std::function<void()> endCallback = {}) {
        const int count = static_cast<int>(list.size());
        auto setup = [list = std::move(list), setupFuc](int index, BaseUITableObject* obj, bool& res) {
            res = false;
            if (setupFuc) setupFuc(index, list[index], obj, res);
        };
        return Fill(count, std::move(setup), std::move(endCallback));
    }
    int counter() const { return _counter; }  // rows of the last fill

    virtual void Clear();
    virtual void Refresh();
    virtual void AddObject(BaseUITableObject* obj);
    // A hidden row that is not yet one of the table's.
    virtual BaseUITableObject* CreateObject();
    virtual BaseUITableObject* CreateObject(engine::Object* prefab);
    virtual void SetSort(engine::Container::Comparison sortFunc);
    virtual void SetEmptyHint(int listSize, const std::string& hint = "");

    std::vector<engine::Ref<BaseUITableObject>> GetAllObjects() const { return objects; }  // hidden ones too
    std::vector<engine::Object*> GetSortObjects() const { return Grid->childList(); }
    BaseUITableObject* GetObject(int index) const;
    BaseUITableObject* GetObject(std::string_view uuid) const;
    BaseUITableObject* GetLastObject() const;

    void created() override { Prepare(); }

  private:
    void Prepare();
    engine::Routine<> Fill(int count, SetupFunction setup, std::function<void()> endCallback);
    BaseUITableObject* ShowRow(int index);
    engine::Routine<> _refresh();

    int _counter = 0;
    std::vector<engine::Ref<BaseUITableObject>> objects;  // in the order of the entries
    engine::Container::Comparison currentSortFunc;

    FIELDS(BaseUITable, engine::Component, Grid, ObjectPrefab, HintEmptyLabel, HintEmptyObject)
};
