/*
 * Fills a guild's card from its record and keeps the guild's id, which the two buttons pass to the
 * callbacks given in Setup. The recruitment part can also be redrawn alone, and its two labels are
 * written by a free function that the entrance's panels share.
 */
#include "game/guild/entrance/UIKnightCard.h"

#include "engine/widgets/Container.h"
#include "game/guild/GuildRules.h"
#include "game/guild/entrance/UIKnightFlagIcon.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

using OptionalWidgets::Show;
using OptionalWidgets::Write;

void UIKnightCard::Setup(const KnightInfo& info, ClickCallback aCB, const std::string& aKey,
                         ClickCallback rCB, const std::string& rKey) {
    knightUID = info.knightUID;
    WritePlain(knightName, info.name);
    WritePlain(knightLeader, info.presidentName);
    Write(knightLv, std::to_string(info.level()));
    Write(memberCount, GuildRules::MemberCountText(info));
    Write(knightRank, std::to_string(info.rank));
    ShowRecruitment(info.recruitment);
    WritePlain(bulletinBoard, info.bulletinBoard);
    if (flagIcon) flagIcon->Setup(info.flag);

    applyCB = std::move(aCB);
    rejectCB = std::move(rCB);
    // The members are tested, not the parameters, which have been moved from by now. The click
    // handlers call them unchecked, so a button without a callback must stay hidden.
    Show(applyBtn, applyCB != nullptr);
    Show(rejectBtn, rejectCB != nullptr);
    if (applyCB) Write(applyLabel, Caption::Get(aKey));
    if (rejectCB) Write(rejectLabel, Caption::Get(rKey));
    // This comes last because the layout depends on which buttons are shown.
    if (btnTable) btnTable->layOut();
}

void UIKnightCard::ShowRecruitment(const KnightInfo::Recruit& recruitment) {
    ShowJoinWayAndPolicy(recruitment, joinWay, policy);
    WritePlain(hireBoard, recruitment.message);
}

void ShowJoinWayAndPolicy(const KnightInfo::Recruit& recruitment, engine::Label* joinWay,
                          engine::Label* policy) {
    Write(joinWay, Caption::GetKnight_RecruitmentMode(static_cast<int>(recruitment.mode)));
    Write(policy, Caption::GetKnight_RecruitmentPolicy(static_cast<int>(recruitment.policy)));
}
