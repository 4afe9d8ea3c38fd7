/*
 * Puts an avatar's look on the preview figures of the main character. The card picks one data row,
 * and that row is applied to each skin helper found at or below the preview. The helper's own type
 * decides between the battle asset and the large one.
 */
#include "game/shell/avatar/AvatarFigures.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "game/ui/figures/SpineAvatarHelper.h"

namespace {

void Dress(SpineSkinHelper& helper, const CardInformation& row, const UserInfo& avatar) {
    auto* small = dynamic_cast<SpineAvatarHelper*>(&helper);
    const std::string name =
        CardInformation::GetMainCardAsset(small ? row.btSpineAsset : row.GetTachieSpineAsset(), &avatar);
    const engine::AssetPtr<engine::SkeletonData> data =
        FileManager::LoadSpineAsset(small ? row.btSpineBundle : row.GetTachieSpineBundle(), name);
    // Without loaded data or a skeleton the figure keeps its former look.
    if (!data || !helper.Skeleton) return;

    // Only new data restarts the idle animation, so a change of hair or face does not make the
    // figure jump.
    if (helper.Skeleton->data() != data) {
        helper.Skeleton->setData(data);
        helper.Skeleton->setAnimation(small ? ProjectConfig::SD_BATTLE_CHAR_ANIMATE_NAME_IDLE
                                            : ProjectConfig::CHAR_ANIMATE_NAME_IDLE);
    }
    if (small) small->Gender = static_cast<int>(avatar.gender);
    helper.SetCacheGender(avatar.gender);
    helper.FaceID = avatar.faceID;
    helper.HairID = avatar.hairID;
    // Refresh comes last, after gender, face and hair are all set.
    helper.Refresh();
}

}  // namespace

void DressAvatarFigures(engine::Object& preview, const Card& card, const UserInfo& avatar) {
    const auto row = CardData::GetDataInfo(card.id);
    if (!row) return;
    for (SpineSkinHelper* helper : preview.getAllBelow<SpineSkinHelper>(true)) Dress(*helper, *row, avatar);
}
