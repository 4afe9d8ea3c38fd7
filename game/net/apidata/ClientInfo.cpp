/*
 * Puts the domain of the content into the addresses of the reply, with the proxy's domain ahead of
 * the reply's own.
 */
#include "game/net/apidata/ClientInfo.h"

#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/net/ProxyHandler.h"

namespace APIData {

std::string ClientInfo::GetCDNDomain() const {
    const std::string& found = ProxyHandler::GetInformation().fileDomain;
    return found.empty() ? CDNDomain : found;
}

const std::string& ClientInfo::WithDomain(std::string& address) const {
    // Overwrites the stored address, so a domain found after the first reading no longer reaches
    // it.
    address = engine::replaceAll(address, ProjectConfig::KeyWord::CDN, GetCDNDomain());
    return address;
}

}  // namespace APIData
