/*
 * Takes `url` as the address itself, or looks it up in the configured strings when it starts with
 * "#", and opens it unless it is empty.
 */
#include "game/ui/effects/behaviours/AppOpenURLButton.h"

#include "engine/base/Device.h"
#include "game/masterdata/config/ConfigStringData.h"

void AppOpenURLButton::OnClk() {
    const std::string address = url.starts_with('#') ? ConfigStringData::GetConfig(url.substr(1)) : url;
    if (!address.empty()) engine::device().openAddress(address);
}
