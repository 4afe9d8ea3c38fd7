/*
 * Lists the campaigns that are open right now, and gives their captions and button texts through
 * LanguageLoader, with a common caption for buttons that have no text.
 */
#include "game/masterdata/features/CampaignListData.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"

std::string CampaignListInformation::GetCaption() const {
    return LanguageLoader::GetCaption(caption);
}

std::string CampaignListInformation::GetButtonText() const {
    const std::string text = LanguageLoader::GetCaption(goBtnText);
    return text.empty() ? Caption::Get("2_lobby_campaignList_GO") : text;
}

Rows<CampaignListInformation> CampaignListData::GetAvailableDataInfos() {
    // Taken once, so that all rows are judged by the same moment.
    const engine::DateTime now = engine::DateTime::now();
    Rows<Information> entries = selectRows([&](const Information& row) {
        return row.time().IsInTime(now) &&
               (row.type != Information::loginBonusType || player().HasLoginBonus(row.id_key));
    });
    // Stable, so entries of equal order stay as selectRows returned them.
    std::ranges::stable_sort(entries, std::greater(), &Information::order);
    return entries;
}
