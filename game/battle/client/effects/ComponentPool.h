#pragma once

#include <optional>

#include "engine/base/ObjectPool.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace RBattleSystem::Client {

// Lends out copies of one object and takes them back hidden. They stand below the pool, unless a subclass
// names another parent, and so end with it.
template <class T>
class ComponentPool : public engine::Component {
  public:
    engine::Ref<T> componentPrefab;
    int capacity = 10;
    int maxSize = 20;  // of those that are kept idle

    void Setup(T* prefab, int newCapacity, int newMaxSize) {
        if (!prefab) return;
        componentPrefab = prefab;
        Build(newCapacity, newMaxSize);
    }

    // None from a pool that was never set up.
    T* SpawnObject() { return pool ? pool->take().get() : nullptr; }
    void Recycle(T* obj) {
        if (pool && obj) pool->giveBack(obj);
    }

    void created() override { Setup(componentPrefab, capacity, maxSize); }

  protected:
    virtual engine::Object* ParentOfItems() const { return object(); }
    virtual T* CreatePooledItem() {
        return engine::copyObject(componentPrefab->object(), ParentOfItems())->template get<T>();
    }

    void Build(int newCapacity, int newMaxSize) {
        capacity = newCapacity;
        maxSize = newMaxSize;
        if (pool) pool->clear();
        pool.emplace(typename Pool::Calls{[this] { return Item(CreatePooledItem()); }, OnTakeFromPool,
                                          OnReturnToPool, OnDestroyPoolObject},
                     capacity, maxSize);
    }

    // Shows an item at a place of the world.
    T* SpawnAt(const glm::vec3& pos, const glm::quat& orient) {
        T* item = SpawnObject();
        if (!item) return nullptr;
        item->object()->setPosition(pos);
        item->object()->setRotation(orient);
        return item;
    }

    void RecycleAfter(T* item, double seconds) {
        engine::Runtime::current().delayedCalls().add(*this, "Recycle", seconds,
                                                      [this, item = Item(item)] { Recycle(item); });
    }

  private:
    using Item = engine::Ref<T>;
    using Pool = engine::ObjectPool<Item>;

    static void OnTakeFromPool(const Item& item) {
        if (item) item->object()->setActive(true);
    }
    static void OnReturnToPool(const Item& item) {
        if (item) item->object()->setActive(false);
    }
    static void OnDestroyPoolObject(const Item& item) {
        if (item) item->object()->destroy();
    }

    std::optional<Pool> pool;
};

}  // namespace RBattleSystem::Client
