#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/draw/RenderTexture.h"
#include "engine/scene/Component.h"

namespace engine {

// A base camera draws by itself; an overlay camera only as part of a base camera's stack.
enum class CameraKind { Base, Overlay };
ENUM_NAMES(CameraKind, Base, Overlay)

// Looks along its object's z axis, with x to the right and y up, and draws what it sees onto the screen or
// into a texture. Screen points are pixels from the bottom left corner.
class Camera : public Component {
  public:
    Camera();
    ~Camera() override;

    CameraKind kind = CameraKind::Base;
    bool isOrthographic = true;
    float orthographicSize = 5;  // half the height of the view in the world
    float fieldOfView = 60;      // degrees from bottom to top, if not orthographic
    float depth = 0;             // base cameras draw in this order
    int layers = -1;             // one bit for each layer that it sees
    bool clears = true;          // first fills everything with the background colour
    glm::vec4 background{0, 0, 0, 1};
    AssetPtr<RenderTexture> target;  // none: the screen
    float fixedAspect = 0;           // width by height; 0 takes that of the target

    // Widgets lie on each other like paper: greater z is in front. Elsewhere z grows away from the camera.
    bool showsWidgets = false;

    // Drawn after a base camera, in this order; hidden and destroyed ones are skipped.
    std::vector<Ref<Camera>> overlays;

    // The first active one whose object has the tag "MainCamera"; nullptr if there is none.
    static Camera* main();
    static std::vector<Camera*> active();  // in order of creation

    bool sees(int layer) const { return layers >> layer & 1; }

    glm::ivec2 pixelSize() const;  // of what it draws to
    float aspect() const;

    glm::vec3 worldToScreen(const glm::vec3& point) const;  // x, y and the distance from the camera
    glm::vec3 screenToWorld(const glm::vec3& point) const;
    glm::vec3 worldToViewport(const glm::vec3& point) const;  // x and y from 0 to 1
    glm::mat4 worldToClip() const;                            // as OpenGL wants it

  private:
    const Camera* baseOfStack() const;
    glm::mat4 worldToView() const;
    glm::vec2 halfSizeAt(float distance) const;  // of what it sees there

    FIELDS(Camera, Component, kind, (orthographic, isOrthographic), orthographicSize, fieldOfView, depth,
           layers, clears, background, target, (aspect, fixedAspect), showsWidgets, overlays)
};

}  // namespace engine
