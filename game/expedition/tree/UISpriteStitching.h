#pragma once

#include "engine/base/Random.h"
#include "engine/draw/Atlas.h"
#include "engine/widgets/Sprite.h"

// A tall decoration of any length: a start piece, random pieces stacked on it, and a finish piece on top.
class UISpriteStitching : public engine::Component {
  public:
    engine::AssetPtr<engine::Atlas> atlas;
    std::string startSpriteName, finishSpriteName;
    std::vector<std::string> contactSpriteNameList;
    int maxTotalSpriteLength = 9000;
    int totalSpriteLength = 0;
    bool useRandomStateJSON = false;  // builds as the last time, or as the template's state says
    std::string randomStateJSON;

    void Generate(int length);  // builds half of it: the widget is meant to be shown at twice its size
    void Generate();

  private:
    void Stack(engine::GeneralRandom& random);
    engine::Sprite* ShowPiece(engine::Ref<engine::Sprite>& piece, const std::string& name,
                              const std::string& sprite);
    engine::Sprite* CreateSprite(const std::string& name);
    static void PlaceSprite(engine::Sprite& sprite, int position, float xOffset);

    engine::Ref<engine::Sprite> startSprite, finishSprite;
    std::vector<engine::Ref<engine::Sprite>> contactSpriteList;

    FIELDS(UISpriteStitching, Component, atlas, startSpriteName, finishSpriteName, contactSpriteNameList,
           maxTotalSpriteLength, totalSpriteLength, useRandomStateJSON, randomStateJSON)
};
