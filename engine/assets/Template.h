#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/scene/Object.h"

namespace engine {

// A screen, a row, an effect … written as JSON text and made to be copied. Its objects stand in no scene and
// their hooks never run.
class Template : public AssetBase {
  public:
    // `address` names the text in error messages.
    Template(std::string text, std::string address) : text(std::move(text)), address(std::move(address)) {}
    ~Template() override;

    const std::string& source() const { return text; }
    const std::string& file() const { return address; }
    Object* root() const;  // nullptr if the text is no JSON

    // The copy comes hidden, with the template's local placement, at the top of the active scene or below
    // `parent`. The caller fills it and then activates it.
    Object* copy(Object* parent = nullptr) const { return copyObject(root(), parent); }

  private:
    std::string text;
    std::string address;
    mutable Ref<Object> made;  // when first needed; anew for another runtime
};

}  // namespace engine
