#pragma once

#include "engine/base/Fields.h"

namespace engine {
class Container;
class Label;
class ScrollView;
}  // namespace engine

class Card;
class CardInformation;
class CharBaseInformation;

// What is known of the person on a card. The player's main character has their name and birthday. Cards of
// nobody in particular have no `person`.
class PersonPage {
  public:
    void Show(const CardInformation& row, const CharBaseInformation* person);
    void ShowStory(const CardInformation& row, const CharBaseInformation* person, const Card& earnedBy);
    void LayOut();  // when everything is written

  private:
    template <class T>
    using Ref = engine::Ref<T>;

    void ShowVoices(const CharBaseInformation* person);

    Ref<engine::ScrollView> base_infoView;
    Ref<engine::Container> base_table;
    Ref<engine::Label> base_info, base_voice, base_cv, base_lastName, base_birthday, base_birthplace,
        base_height, base_weight, base_age, base_camp, base_favorate, base_hate;

    FIELDS(PersonPage, void, base_infoView, base_table, base_info, base_voice, base_cv, base_lastName,
           base_birthday, base_birthplace, base_height, base_weight, base_age, base_camp, base_favorate,
           base_hate)
};
