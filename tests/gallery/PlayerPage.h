#pragma once

#include <string>
#include <vector>

#include "game/masterdata/records/Item.h"
#include "tests/gallery/Gallery.h"

// Base of the pages that show what a player owns. It brings the player of world/gallery, and stands in for
// the screens that the widgets lead to.
class PlayerPage : public GalleryPage {
  public:
    static void LoadPlayer();
    static void MergeItems(std::vector<Item> items);  // as a reply of the server would

    void created() override;

  protected:
    static engine::Object* OpenByConfig(const std::string& key);  // still hidden

  private:
    FIELDS(PlayerPage, GalleryPage)
};
