/*
 * Helpers for showing players: plain text, time since last seen and the own uid.
 */
#include "game/social/players/PlayerTexts.h"

#include "engine/widgets/Label.h"
#include "game/masterdata/language/Caption.h"
#include "game/userdata/ClientData.h"

void WritePlain(engine::Label* label, std::string text) {
    if (!label) return;
    label->setUsesMarkup(false);
    label->setText(std::move(text));
}

std::string LastSeenText(engine::TimeSpan away) {
    if (away.days() >= 1) return Caption::Get("2_lobby_social_hint_lt_days", away.days());
    // Less than an hour counts as one: 20 minutes gives 1, and so does a negative span.
    return Caption::Get("2_lobby_social_hint_lt_hours", std::max(away.hours(), 1));
}

bool IsOwnUID(const std::string& uid) {
    const auto& profile = ClientData::instance().myProfile;
    // False as long as no own profile is loaded.
    return profile && profile->UID == uid;
}
