/*
 * Fills a gacha's row in the strip with a downloaded picture, a banner template or both, and keeps
 * the banner's guarantee counter up to date. UIGacha::Setup can run again on the same row: it
 * reuses the banner while its name stays the same and replaces it otherwise. Selection dims the
 * picture and passes the change on to the banner through its events.
 */
#include "game/gacha/scene/UIGacha.h"

#include "engine/widgets/DragForwarder.h"
#include "engine/widgets/Picture.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/gacha/scene/PullRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// Looks its gacha up by ID on each call, so enabling the banner again is enough to renew the
// numbers. If the gacha is not in the list, the counters are hidden.
void UIGachaPrefab::Setup() {
    const ClientData& data = ClientData::instance();
    const auto gacha = LookUp::first(data.gachaList, &GachaInfo::id, id);
    const bool isOn = gacha && gacha->HasExtraEnsure();
    // The guaranteed draw itself is counted too: an extraPickAmount of 9 gives a total of 10.
    const int total = gacha ? gacha->extraPickAmount + 1 : 0;
    const int counted = gacha ? data.GetExtraEnsureRemain(*gacha) : 0;
    OptionalWidgets::Show(extraEnsure_total_root, isOn);
    OptionalWidgets::Show(extraEnsure_remain_root, isOn);
    OptionalWidgets::Show(extraEnsure_remain, isOn);
    OptionalWidgets::Write(extraEnsure_total, Caption::Get("2_gacha_shop_extraEnsure_total", total));
    // A remainder of 0 is shown as the full total, so with a total of 10 the counter reads 10 and
    // not 0.
    OptionalWidgets::Write(extraEnsure_remain,
                           Caption::Get("2_gacha_shop_extraEnsure_remain", counted != 0 ? counted : total));
}

void UIGacha::Setup(const GachaInfo& info, Callback cb) {
    clkCB = std::move(cb);
    // The old picture is removed only for another gacha or a missing URL. A refresh of the same
    // gacha keeps it up while the download runs.
    const bool isAnother = std::exchange(id, info.id) != info.id;
    if (smallImg && (isAnother || info.smallImgURL.empty())) smallImg->setTexture(nullptr);
    if (smallImg && !info.smallImgURL.empty())
        DownloadImgManager::GetInstance()->DownloadImg(info.smallImgURL, smallImg);
    ShowBanner(info);
    // The same key that UpdateDots compares with the uid of its rows.
    SetupUID(PullRules::RowKey(info));
}

void UIGacha::ShowBanner(const GachaInfo& info) {
    const std::string name = info.prefabBundle + "_" + info.prefabAsset;
    // Bundle and asset together identify the banner. The next test counts on the Ref reading as
    // null once its object is destroyed; only then is the new banner opened.
    if (cache && cache->name != name) cache->destroy();
    if (!cache && !info.prefabBundle.empty() && !info.prefabAsset.empty())
        cache = FileManager::OpenUI(info.prefabBundle, info.prefabAsset, object(), true,
                                    LangMaintainData::GetLangTag());
    if (!cache) return;
    cache->name = name;
    cache_prefabScript = cache->get<UIGachaPrefab>();
    if (cache_prefabScript) cache_prefabScript->Setup();
}

// Half brightness marks a row that is not selected. The banner's own events let a template react
// in its own way.
void UIGacha::SetSelected(bool isSelected) {
    const float grey = isSelected ? 1 : 0.5f;
    if (smallImg) smallImg->setColour({grey, grey, grey, 1});
    if (cache_prefabScript)
        (isSelected ? cache_prefabScript->onSelectedEvent : cache_prefabScript->deSelectedEvent)();
}

void UIGacha::LockMode(bool isLocked) {
    if (dragViewer) dragViewer->setEnabled(!isLocked);
}
