#pragma once

#include "engine/draw/Atlas.h"
#include "engine/draw/Renderer.h"

namespace engine {

// A picture for the world: a texture, or one picture of an atlas.
struct WorldSprite {
    AssetPtr<Texture> texture;
    AssetPtr<Atlas> atlas;
    std::string name;  // in the atlas

    FIELDS(WorldSprite, void, texture, atlas, name)
};

// Shows a picture in the world, its middle at the object's place.
class SpriteRenderer : public Renderer {
  public:
    WorldSprite sprite;
    glm::vec4 colour{1};
    float pixelsPerUnit = 100;  // of the world
    bool flipX = false;

    glm::vec2 size() const;  // in the world, before the object's scale; none without a picture

    void draw(Painter& painter) override;

  private:
    AtlasFrame picture() const;

    FIELDS(SpriteRenderer, Renderer, sprite, colour, pixelsPerUnit, flipX)
};

}  // namespace engine
