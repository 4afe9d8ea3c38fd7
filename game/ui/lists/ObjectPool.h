#pragma once

#include <functional>
#include <ranges>
#include <utility>
#include <vector>

// A stack of idle objects without a limit. T is cheap to copy, such as a Ref. An object is reset when it is
// stored and again when it is taken out; a new one never is.
template <class T>
class ObjectPool {
  public:
    using CreateFunc = std::function<T()>;  // none: T()
    using ResetAction = std::function<void(const T&)>;

    ObjectPool() = default;
    ObjectPool(int poolSize, CreateFunc createFunc, ResetAction resetAction) {
        Init(poolSize, std::move(createFunc), std::move(resetAction));
    }

    void Init(int poolSize, CreateFunc createFunc, ResetAction resetAction) {
        m_objStack.clear();
        m_createFunc = std::move(createFunc);
        m_resetAction = std::move(resetAction);
        for (int i = 0; i < poolSize; ++i) m_objStack.push_back(Create());
    }

    T GetObject() {
        if (m_objStack.empty()) return Create();
        T obj = std::move(m_objStack.back());
        m_objStack.pop_back();
        if (m_resetAction) m_resetAction(obj);
        return obj;
    }

    void Store(T obj) {
        if constexpr (requires { *obj, obj == nullptr; })
            if (obj == nullptr) return;
        if (m_resetAction) m_resetAction(obj);
        m_objStack.push_back(std::move(obj));
    }

    void Clear() { m_objStack.clear(); }  // only forgets them
    int Count() const { return static_cast<int>(m_objStack.size()); }
    auto GetIter() const { return m_objStack | std::views::reverse; }  // the last stored first

  private:
    T Create() const { return m_createFunc ? m_createFunc() : T(); }

    std::vector<T> m_objStack;
    ResetAction m_resetAction;
    CreateFunc m_createFunc;
};
