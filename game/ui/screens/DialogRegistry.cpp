/*
 * Settles where a dialog's template lies. Bundle and asset are decided separately, so one may be
 * given and the other come from the configuration.
 */
#include "game/ui/screens/DialogRegistry.h"

#include "game/masterdata/config/ConfigStringData.h"

DialogAddress::DialogAddress(const std::string& configKey, const std::string& uiBundle,
                             const std::string& uiAsset)
    : bundle(uiBundle.empty() ? ConfigStringData::GetConfig(configKey + "_uiBundle") : uiBundle),
      asset(uiAsset.empty() ? ConfigStringData::GetConfig(configKey + "_uiAsset") : uiAsset) {}
