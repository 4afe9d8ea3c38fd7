#pragma once

#include <string>

// The platform account of editions that keep it themselves. The title clears it at every visit.
namespace ThirdPartyData {

inline std::string GameAccount;
inline std::string platformDeviceID;
inline bool isBoundPlatform = false;

inline void InitializeData() {
    GameAccount.clear();
    platformDeviceID.clear();
    isBoundPlatform = false;
}

void BindAccount(const std::string& gameAccount);  // opens the binding page and shows what it answers

}  // namespace ThirdPartyData
