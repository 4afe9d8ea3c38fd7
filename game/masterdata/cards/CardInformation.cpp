/*
 * Implements what a card row tells about itself: its names, its upgrade materials, and whether and
 * where it appears in lists. Values the row leaves open are filled from the origin card, the
 * configuration or the project's defaults. For lists, CanDisplay gives passesFilters a value for
 * each filter key, and GetSortUID builds the text key that CardData stores in its snapshot. Both
 * accept a null card and then work from the row alone, as far as the key allows.
 */
#include "game/masterdata/records/Card.h"

#include <unordered_set>

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/CheckMatch.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/StatSortKey.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/masterdata/things/RefineData.h"

namespace {

// The row's value, or the configured one where it names none.
int orConfigured(int value, const char* key) {
    return value < 1 ? ConfigIntData::GetConfig(key, -1) : value;
}

// A filter asks for every card of a list, so the stored text is parsed only when it has changed.
bool isFavorite(int cardID) {
    static std::string parsed;
    static std::unordered_set<int> favorites;
    if (std::string stored = ClientConfig::Get<std::string>("favoriteCardList"); stored != parsed) {
        // GetFavoriteList reads the setting again and may fill an empty one. The text kept below
        // is the one read before that, so such a write shows up as a change and is parsed on the
        // next call.
        const std::vector<int> listed = CardData::GetFavoriteList();
        favorites = {listed.begin(), listed.end()};
        parsed = std::move(stored);
    }
    return favorites.contains(cardID);
}

}  // namespace

std::string CardInformation::GetName(const UserInfo* profile) const {
    // Held for the whole call, because profile may point into it after the next line.
    std::shared_ptr<const UserInfo> own = player().profile();
    if (!profile) profile = own.get();
    if (isMain && profile) return profile->name;

    std::string ownName = SerialDataInfo::GetName();
    // The name is borrowed only by an unnamed card that is bound to a different card. The origin's
    // caption is read directly instead of through its GetName, so the search ends after one step
    // and cards bound to each other can't loop.
    if (!ownName.empty() || originIDBind <= 0 || originIDBind == id) return ownName;
    Row<CardInformation> origin = CardData::GetDataInfo(originIDBind);
    return origin ? LanguageLoader::GetCaption(origin->name) : "";
}

std::string CardInformation::GetTitle() const {
    return LanguageLoader::GetCaption(title);
}

std::string CardInformation::GetJob() const {
    return Caption::Get("2_lobby_filter_JOB_" + std::to_string(job));
}

bool CardInformation::checkMultiGrid(int& x, int& y) const {
    // Both sides must be at least 1 and one of them larger: 2 by 1 is multiple, while 1 by 1 and 2
    // by -1 are not.
    bool isMulti = gridRangeX >= 1 && gridRangeY >= 1 && (gridRangeX > 1 || gridRangeY > 1);
    x = isMulti ? gridRangeX : -1;
    y = isMulti ? gridRangeY : -1;
    return isMulti;
}

int CardInformation::GetKizunaCurve() const {
    return orConfigured(kizunaCurve, "kizuna_curve");
}

int CardInformation::GetKizunaMax() const {
    return orConfigured(kizunaMax, "kizuna_max");
}

std::string CardInformation::GetIdleName() const {
    return btSpineIdle.empty() ? ProjectConfig::SD_ANIMATE_NAME_IDLE : btSpineIdle;
}

std::optional<std::vector<Stuff>> CardInformation::GetLimitBreakRequire(int nowLimit) const {
    // nowLimit is the step already reached, so a card with limit 4 still gets materials at 3 and
    // none at 4. A negative refine type also means there is no next step.
    if (nowLimit >= limit || refineType_limitBreak < 0) return std::nullopt;
    return RefineData::GetRefineRequire(*this, refineType_limitBreak, nowLimit);
}

std::optional<std::vector<Stuff>> CardInformation::GetRareUpRequire(int nowRare) const {
    if (nowRare >= GetRareMax() || refineType_rareUp < 0) return std::nullopt;
    return RefineData::GetRefineRequire(*this, refineType_rareUp, nowRare);
}

std::vector<Stuff> CardInformation::GetAwakenRequire(const std::string& awakenType) const {
    // Every type other than awaken_sp gets the ordinary awakening's materials.
    bool isSpecial = awakenType == Card::QualifyKey::awaken_sp;
    return RefineData::GetRefineRequire(*this, isSpecial ? awakenSPRefineType : awakenRefineType, 0);
}

bool CardInformation::CanDisplay(const std::vector<std::string>& filterList, const Card* card,
                                 bool isIntersection) const {
    int cardID = card ? card->id : id;
    auto valueOf = [&](const std::string& key, const std::vector<int>& chosen) -> int {
        if (key == "JOB") return job;
        if (key == "ELEM") return elem;
        if (key == "RARE" || key == "MEMORYRARE") return card ? card->rare : rare;
        if (key == "LIMIT") {
            if (!card) return -1;
            // If 0 is among the chosen limits, any card reports 0 and so shows up as chosen: with
            // 0 and 3 picked, a card of limit 2 yields 0 instead of 2.
            return std::ranges::count(chosen, 0) > 0 ? 0 : card->limit;
        }
        if (key == "FAVORITE") return isFavorite(cardID);
        if (key == "HASSKIN") return CardData::CheckCardSkin(cardID);
        return -1;
    };
    return passesFilters(filterList, valueOf, isIntersection);
}

std::string CardInformation::GetSortUID(const std::string& sortType, int index, const Card* card,
                                        double& abilityValue) const {
    // Stays -1 for sort types that put no ability into it.
    abilityValue = -1;
    auto sortKey = [&](const engine::Value& value) {
        return engine::compose(Caption::Get("2_lobby_sort_format_8_8"), value, index);
    };
    if (sortType == "CHAR_ID" || sortType == "MEMORY_ID") {
        if (originIDBind == id) return sortKey(order);
        Row<CardInformation> origin = CardData::GetDataInfo(originIDBind);
        // Using the origin's order gives all cards of one character the same value. A card bound
        // to 1001, whose order is 7, gets 7; if 1001 has no row, the id 1001 itself is used.
        return sortKey(origin ? origin->order : originIDBind);
    }
    if (sortType == "MOV") {
        abilityValue = mov;
        return sortKey(mov);
    }
    // The types above need only the row. Those below read the player's card, so without one the
    // base class has to build the key.
    if (!card) return SerialDataInfo::GetSortUID(sortType, index, abilityValue);
    if (sortType == "LEVEL" || sortType == "MEMORYLEVEL") return sortKey(card->GetLevel());
    if (sortType == "RARE") return sortKey(card->rare);
    if (sortType == "LIMIT") return sortKey(card->limit);
    if (sortType == "KIZUNA") {
        abilityValue = card->GetKizunaLevel(this);
        return sortKey(abilityValue);
    }

    StatSortKey stat = statSortKey(sortType);
    if (stat == StatSortKey::None) return SerialDataInfo::GetSortUID(sortType, index, abilityValue);
    // The input wants shared ownership, while card is a borrowed const pointer, so the stats are
    // worked out on a copy. The true makes the player's own items count for titles.
    GetStatusInput input(std::make_shared<Card>(*card), true, player().profile());
    abilityValue = valueForSort(GetStatus_all(input), stat, sortType);
    return sortKey(abilityValue);
}
