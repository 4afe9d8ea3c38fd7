#pragma once

#include <string>

#include "game/net/apidata/Response.h"

namespace APIData {

// The reply to "GetClientInfo": where the content is, and which version of the client the server expects.
class ClientInfo : public Response {
  public:
    std::string CDNDomain;
    std::string ca_server_address;
    std::string ca_server_port;
    std::string game_server_version;
    std::string storeURL_NIV_ROSA;
    std::string storeURL_ZAVO_R18;
    std::string storeURL_ZavoZividu;
    std::string storeURL_Kaldora_Android;
    std::string storeURL_Kaldora_iOS;
    std::string sdkserverid;

    std::string GetCDNDomain() const;  // the domain proxy's, if it gave one
    const std::string& storeURL() const { return storeURL_ZavoZividu; }

    // Where the tables and the bundles are. The first reading puts the domain in, for good.
    const std::string& fileurl() const { return WithDomain(_fileurl); }
    const std::string& cdnurl() const { return WithDomain(_cdnurl); }

  private:
    const std::string& WithDomain(std::string& address) const;

    mutable std::string _fileurl;
    mutable std::string _cdnurl;

    FIELDS(ClientInfo, Response, CDNDomain, (fileurl, _fileurl), (cdnurl, _cdnurl), ca_server_address,
           ca_server_port, game_server_version, storeURL_NIV_ROSA, storeURL_ZAVO_R18, storeURL_ZavoZividu,
           storeURL_Kaldora_Android, storeURL_Kaldora_iOS, sdkserverid)
};

}  // namespace APIData
