#pragma once

#include <map>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"

namespace engine {
class Object;
}
class MyUnitSprite;
struct EventNode;

// A figure of a story and the look that it has been set up with.
class StageFigure : public engine::Referable {
  public:
    engine::Ref<MyUnitSprite> sprite;
    engine::RoutineHandle setup;

    // Shows the picture of `assetName`, or else of the node's id, with the node's skin and animations.
    // `ready` follows; for a figure that has the picture already inside the call.
    void Dress(const EventNode& node, const std::string& assetName, engine::Handler<> ready = {});

  private:
    engine::Routine<> Dressing(EventNode node, std::string assetName, engine::Handler<> ready);

    std::string look;
};

// Copies of one figure, made once for each key and kept as long as the set.
class FigureSet : public engine::Referable {
  public:
    MyUnitSprite* Find(const std::string& key) const;
    // Makes it at the first call; none without a key, an original or a root.
    MyUnitSprite* Fetch(const std::string& key, MyUnitSprite* original, engine::Object* root,
                        const EventNode& node);
    void Dress(const std::string& key, const EventNode& node, const std::string& assetName,
               engine::Handler<> ready = {});
    void SetActive(const std::string& key, bool isActive) const;
    void HideAllBut(const std::string& key) const;
    engine::Routine<> HideOnceDressed(std::string key);

  private:
    std::map<std::string, StageFigure> figures;
};
