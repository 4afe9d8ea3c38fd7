#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

// One layer of the main character's icon.
class CharIconHelperTag : public engine::Component {
  public:
    std::string Tag;  // "Hair2", "Face1", or "" for what always shows
    engine::Ref<engine::Widget> widget;

    void Initialize();
    void SetDepth(int baseDepth);  // added to the depth that its template gave it

  private:
    int origDepth = 0;
    bool initialDone = false;

    FIELDS(CharIconHelperTag, engine::Component, Tag, widget)
};

// The main character's icon, put together from the layers of an avatar's hair and face.
class CharIconHelper : public engine::Component {
  public:
    std::vector<engine::Ref<CharIconHelperTag>> Tags;
    int HairID = 1;
    int FaceID = 1;
    int baseDepth = 0;

    void Setup(int hair, int face, int _baseDepth = 0);
    void Refresh();

  private:
    FIELDS(CharIconHelper, engine::Component, Tags, HairID, FaceID, baseDepth)
    ACTIONS(Refresh)
};
