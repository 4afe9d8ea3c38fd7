/*
 * Each time it is enabled, writes the player's library bonus as JSON into a data source, which it
 * looks up below itself once and then keeps.
 */
#include "game/profile/library/LibraryAbilityProfile.h"

#include "engine/base/Json.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/userdata/ClientData.h"

void LibraryAbilityProfile::enabled() {
    if (!libraryAbilityDataSource) libraryAbilityDataSource = object()->getBelow<DataSource>(true);
    if (!libraryAbilityDataSource) return;
    const std::shared_ptr<UserInfo> player = ClientData::instance().myProfile;
    // Without a profile the default bonus is shown, so the display doesn't keep the values of an
    // earlier time.
    AbilityStatus::ForInt bonus;
    if (player) bonus = player->libraryAbility;
    libraryAbilityDataSource->SetSource(engine::writeJson(AbilityStatus::ParseForView(bonus)));
}
