// How a scene gets its dialogs: each is made once, hidden, and ends with the scene.
#pragma once

#include <map>
#include <string>

#include "game/assets/FileManager.h"

// Where a dialog's template lies. What is not given is configured under `configKey`.
struct DialogAddress {
    explicit DialogAddress(const std::string& configKey, const std::string& uiBundle = "",
                           const std::string& uiAsset = "");
    std::string key() const { return bundle + "_" + asset; }

    std::string bundle, asset;
};

template <class Dialog>
Dialog* OpenDialog(const DialogAddress& address, engine::Object* root) {
    engine::Object* object = FileManager::OpenUI(address.bundle, address.asset, root, false);
    return object ? object->get<Dialog>() : nullptr;
}

// The dialogs of a kind that may come in several looks.
template <class Dialog>
class DialogRegistry {
  public:
    // Without a root it only looks up.
    Dialog* Get(const DialogAddress& address, engine::Object* root) {
        engine::Ref<Dialog>& dialog = byKey[address.key()];
        if (dialog || !root) return dialog;
        dialog = OpenDialog<Dialog>(address, root);
        if (dialog) dialog->object()->name = address.key();
        return dialog;
    }

  private:
    std::map<std::string, engine::Ref<Dialog>> byKey;
};
