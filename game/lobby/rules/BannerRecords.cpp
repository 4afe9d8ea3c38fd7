/*
 * Keeps one dictionary of banner keys and server times as JSON in the client configuration. Both
 * functions read it anew, and NoteShown writes it back whole.
 */
#include "game/lobby/rules/BannerRecords.h"

#include "engine/base/Json.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/TimePeriod.h"
#include "game/masterdata/features/BannerInfo.h"
#include "game/net/ServerUtil.h"

namespace BannerRecords {

namespace {

using Records = engine::Dictionary<std::string, engine::DateTime>;

// A text that can't be read gives an empty dictionary, so its banners count as not shown and the
// next note replaces it.
Records Read() {
    Records records;
    const auto text = ClientConfig::Get<std::string>(ClientConfigKey::ForString::lastUpdate_lobbyPopUp);
    return engine::readJson(text, records).failed() ? Records() : records;
}

// The URL comes first; without one, bundle "ui" and asset "sale" give "ui_sale".
std::string KeyOf(const BannerInfo& banner) {
    return banner.bannerURL.empty() ? banner.bannerBundle + "_" + banner.bannerAsset : banner.bannerURL;
}

}  // namespace

bool WasShownToday(const BannerInfo& banner) {
    const Records records = Read();
    const engine::DateTime* shown = records.get(KeyOf(banner));
    return shown && TimePeriod::IsToday(*shown);
}

void NoteShown(const BannerInfo& banner) {
    // The first showing of the day is kept, which saves writing at later ones.
    if (WasShownToday(banner)) return;
    Records records = Read();
    records[KeyOf(banner)] = ServerUtil::serverTime();
    ClientConfig::Set(ClientConfigKey::ForString::lastUpdate_lobbyPopUp, engine::writeJson(records));
}

}  // namespace BannerRecords
