#pragma once

#include <functional>

namespace engine {
class Object;
}

class Card;
class CardInformation;

// What figures ask of game/cards, which fills it in when it starts.
struct FigureHooks {
    // Builds the character picture of a card row, with the owned card if there is one, below `root`.
    std::function<engine::Object*(const CardInformation& cardInfo, const Card* card, engine::Object* root)>
        OpenCardPicture = [](const CardInformation&, const Card*, engine::Object*) { return nullptr; };
};

inline FigureHooks figureHooks;
