#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/ui/cards/StarAnimation.h"

namespace engine {
class Label;
class Object;
}  // namespace engine

class Card;
class CardInformation;
class RoleIconDisplayer;
class UIChangeExperience;

// Who a card is: its name, its traits, its rarity and how far it has come.
class CardIdentity {
  public:
    void Show(const Card& card, const CardInformation& row);

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    void ShowRarity(const Card& card, const CardInformation& row);

    Ref<engine::Label> Title, Name, Job;
    Ref<engine::Sprite> ElemS, ElemB, JobS, rareIcon, borderIcon;
    std::string elemS_prefix, elemB_prefix;
    Ref<RoleIconDisplayer> roleIconDisplayer;
    Ref<engine::Container> starGrid, limitGrid;
    StarAnimation::List stars, limits;
    std::vector<Ref<engine::Object>> limitObject_unreach6Hint;  // the portrait does not move yet
    Ref<UIChangeExperience> LvExpInfo;

    FIELDS(CardIdentity, void, Title, Name, Job, ElemS, ElemB, JobS, rareIcon, borderIcon, elemS_prefix,
           elemB_prefix, roleIconDisplayer, starGrid, limitGrid, stars, limits, limitObject_unreach6Hint,
           LvExpInfo)
};
