// Ref<T> is how code remembers an object or a component: it reads as none from the moment its target is
// destroyed. T may be a class derived from Referable or an interface that such a class implements, and needs
// only be declared where a Ref<T> is a member. A copied Ref is as cheap as a pointer and a count.
#pragma once

#include <atomic>
#include <compare>
#include <concepts>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

// Thrown where code reaches through a Ref that reads as none.
class NoneError : public std::logic_error {
  public:
    NoneError() : std::logic_error("reached through a reference that is none") {}
};

// Base of everything that a Ref can point to.
class Referable {
  public:
    Referable() = default;
    Referable(const Referable&) {}  // a copy is a target of its own
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable() { expire(); }

    bool isExpired() const { return expired; }

  protected:
    // From now on every Ref to this reads as none, while the memory may live on for a while.
    void expire() {
        expired = true;
        if (!life) return;
        life->target = nullptr;
        life->release();
        life = nullptr;
    }

  private:
    friend class AnyRef;

    // What a target shares with its references. Counted atomically: an action handed over by another thread
    // may hold a Ref.
    struct Life {
        Referable* target;
        std::atomic<int> holders = 1;

        void release() {
            if (holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
        }
    };

    Life* life = nullptr;  // made for the first Ref
    bool expired = false;
};

// A Ref whose class is not known: for code that copies or fills fields of any class.
class AnyRef {
  public:
    AnyRef() = default;
    AnyRef(const AnyRef& other) : life(other.life), seenAs(other.seenAs) { hold(); }
    AnyRef(AnyRef&& other) noexcept
        : life(std::exchange(other.life, nullptr)),
          seenAs(std::exchange(other.seenAs, nullptr)) {}
    AnyRef& operator=(AnyRef other) noexcept {
        std::swap(life, other.life);
        std::swap(seenAs, other.seenAs);
        return *this;
    }
    ~AnyRef() {
        if (life) life->release();
    }

    Referable* target() const { return life ? life->target : nullptr; }

    // `pointer` is the target as a pointer to the class that the Ref names.
    void assign(Referable* target, void* pointer) { *this = AnyRef(target, pointer); }

    // Points to `twin`, an object of the same class as the present target.
    void redirect(Referable& twin) {
        auto offset = static_cast<char*>(seenAs) - reinterpret_cast<char*>(target());
        assign(&twin, reinterpret_cast<char*>(&twin) + offset);
    }

    // Tells targets apart even after their end, so that a Ref can be the key of a map.
    const void* identity() const { return life; }

  protected:
    AnyRef(Referable* target, void* pointer) {
        if (!target || target->expired) return;
        if (!target->life) target->life = new Referable::Life{target};
        life = target->life;
        seenAs = pointer;
        hold();
    }

    void* pointer() const { return target() ? seenAs : nullptr; }

  private:
    void hold() {
        if (life) life->holders.fetch_add(1, std::memory_order_relaxed);
    }

    Referable::Life* life = nullptr;
    void* seenAs = nullptr;
};

template <class T>
class Ref : public AnyRef {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* target) : AnyRef(referable(target), plain(static_cast<T*>(target))) {}

    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : Ref(other.get()) {}

    T* get() const { return static_cast<T*>(pointer()); }
    operator T*() const { return get(); }
    explicit operator bool() const { return target() != nullptr; }

    T* operator->() const {
        if (!target()) throw NoneError();
        return get();
    }
    T& operator*() const { return *operator->(); }

  private:
    static void* plain(const volatile void* pointer) { return const_cast<void*>(pointer); }

    template <class U>
    static Referable* referable(U* target) {
        using Plain = std::remove_cv_t<U>;
        auto* object = const_cast<Plain*>(target);
        if constexpr (std::derived_from<Plain, Referable>)
            return object;
        else
            return dynamic_cast<Referable*>(object);
    }
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
    return a.target() == b.target();
}
template <class T, class U>
bool operator==(const Ref<T>& a, U* b) {
    return a.get() == b;
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
    return !a.target();
}

}  // namespace engine

// As keys, references to different targets stay different when both targets are gone.
template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return std::hash<const void*>()(ref.identity()); }
};
template <class T>
struct std::equal_to<engine::Ref<T>> {
    bool operator()(const engine::Ref<T>& a, const engine::Ref<T>& b) const {
        return a.identity() == b.identity();
    }
};
template <class T>
struct std::less<engine::Ref<T>> {
    bool operator()(const engine::Ref<T>& a, const engine::Ref<T>& b) const {
        return std::less<const void*>()(a.identity(), b.identity());
    }
};
