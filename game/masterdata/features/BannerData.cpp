/*
 * Drops the other edition's banners when the table is set and picks the ones to show on each
 * query. Time, quest progress, account level and language can change during play, so GetActiveList
 * tests them afresh.
 */
#include "game/masterdata/features/BannerData.h"

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/quests/BattleMapData.h"

bool BannerInformation::IsValidAccountLv() const {
    // A highest level switches the lowest off: with down 10 and up 5, a player of level 3 still
    // passes. If both are below 1, everyone does.
    if (accountLevel_down > 0) return player().GetLevel() <= accountLevel_down;
    return accountLevel_up < 1 || player().GetLevel() >= accountLevel_up;
}

void BannerData::SetDataInfo(const std::optional<std::string>& json) {
    std::optional<Rows<Information>> rows = readRows(json);
    // Without rows to read, the table stays as it was.
    if (!rows) return;
    const VERSION otherEdition = ProjectConfig::isAdult ? VERSION::NORMAL_ONLY : VERSION::R18_ONLY;
    // DEFAULT equals neither of the two values, so those banners stay in both editions.
    std::erase_if(*rows, [&](const Row<Information>& row) { return row->versionControl == otherEdition; });
    setRows(std::move(*rows));
}

Rows<BannerInformation> BannerData::GetActiveList(Type type) {
    const int language = ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language);
    return selectRows([&](const Information& row) {
        return row.type == type && row.IsInTime() && BattleMapData::IsPreBattleeAllPassed(row.preBattle) &&
               row.IsValidAccountLv() && (!row.allowedLangIds || isAmong(language, *row.allowedLangIds));
    });
}

Row<BannerInformation> BannerData::GetInfo(Type type, int id) {
    return firstRow([&](const Information& row) { return row.type == type && row.id == id; });
}
