#pragma once

#include <functional>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"

// The idle game's widget on the map of the main story. (game/expedition)
class CollectionAccess {
  public:
    virtual ~CollectionAccess() = default;
    // `closed` gets the expedition that the collection showed last.
    virtual void OpenCollection(int questAreaID, engine::Handler<int> closed) = 0;

  private:
    INTERFACE(CollectionAccess)
};

// What the quests ask of the features above them. Until those fill it in, the answers are harmless.
struct QuestHooks {
    // game/expedition: opens the idle game's map at the region of an area of quests.
    std::function<void(int questAreaID)> SelectAreaByQuestArea = [](int) {};
};

inline QuestHooks questHooks;
