// Everything that is loaded from files by its name: textures, atlases, templates, sounds … A folder makes a
// kind of asset known in one of its source files:
//
//     const AssetKind<Texture> textures({"png", "jpg"}, [](const AssetFile& file) {
//         return readPicture(file.bytes);
//     });
//
// The function may return none for a file that is no such asset; it logs why.
#pragma once

#include <concepts>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Type.h"

namespace engine {

class AssetSource;

class AssetBase {
  public:
    AssetBase() = default;
    AssetBase(const AssetBase&) = delete;
    AssetBase& operator=(const AssetBase&) = delete;
    virtual ~AssetBase() = default;

    std::string name;
};

// An AssetPtr whose kind is not known: for code that fills fields of any class.
class AnyAsset {
  public:
    AnyAsset() = default;
    AnyAsset(std::shared_ptr<AssetBase> asset, void* seenAs) : held(std::move(asset)), seenAs(seenAs) {}

    const std::shared_ptr<AssetBase>& asset() const { return held; }
    explicit operator bool() const { return held != nullptr; }

  protected:
    std::shared_ptr<AssetBase> held;
    void* seenAs = nullptr;  // the asset as a pointer to the class that the AssetPtr names
};

// Holds an asset: it lives as long as anything holds it, whatever happens to its bundle. T needs only be
// declared where an AssetPtr<T> is a member. In templates it is written "bundle/asset" or "builtin:path".
template <class T>
class AssetPtr : public AnyAsset {
  public:
    AssetPtr() = default;
    AssetPtr(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    AssetPtr(std::shared_ptr<U> asset) {
        seenAs = static_cast<T*>(asset.get());
        held = std::move(asset);
    }
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    AssetPtr(const AssetPtr<U>& other) : AnyAsset(other.asset(), static_cast<T*>(other.get())) {}

    T* get() const { return static_cast<T*>(seenAs); }
    T* operator->() const {
        if (!held) throw NoneError();
        return get();
    }
    T& operator*() const { return *operator->(); }

    template <class U>
    bool operator==(const AssetPtr<U>& other) const {
        return held == other.asset();
    }
    bool operator==(std::nullptr_t) const { return !held; }
};

template <class T>
struct TypeOf<AssetPtr<T>> {
    static constexpr Type type{.kind = Kind::asset,
                               .key = typeKey<AssetPtr<T>>,
                               .reset = &detail::reset<AssetPtr<T>>,
                               .copy = detail::copyOf<AssetPtr<T>>(),
                               .target = typeKey<T>};
};

// What an asset is made of.
struct AssetFile {
    std::string name;     // of the asset
    std::string ending;   // "png"
    std::string address;  // for messages: "bundle/asset.png"
    std::string bytes;
    AssetSource& source;  // the bundle or folder that it comes from: for the picture beside an atlas
};

// A kind of asset whose class is not known.
class AnyAssetKind {
  public:
    virtual std::shared_ptr<AssetBase> make(const AssetFile& file) const = 0;
    virtual void* cast(AssetBase* asset) const = 0;  // nullptr if it is of another kind

    const TypeKey key;
    const std::vector<std::string_view> endings;

    static const AnyAssetKind* find(TypeKey key);
    static const AnyAssetKind* find(std::string_view ending);

  protected:
    AnyAssetKind(TypeKey key, std::initializer_list<std::string_view> endings);
    ~AnyAssetKind() = default;

  private:
    const AnyAssetKind* next;  // of those made known before
};

template <class T>
class AssetKind final : public AnyAssetKind {
  public:
    using Make = std::shared_ptr<T> (*)(const AssetFile& file);
    AssetKind(std::initializer_list<std::string_view> endings, Make make)
        : AnyAssetKind(typeKey<T>, endings),
          function(make) {}

    std::shared_ptr<AssetBase> make(const AssetFile& file) const override { return function(file); }
    void* cast(AssetBase* asset) const override { return dynamic_cast<T*>(asset); }

  private:
    Make function;
};

}  // namespace engine
