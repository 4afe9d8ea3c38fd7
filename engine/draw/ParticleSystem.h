#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

// A number that is drawn anew for each particle, between both ends.
struct NumberRange {
    float from = 0;
    float to = 0;
    FIELDS(NumberRange, void, from, to)
};

// Throws out small pictures that fly, turn, grow and fade: soft dots, or those of its material. It starts
// anew whenever it is shown. Its numbers are in the units of its object, times in seconds of game time.
class ParticleSystem : public Renderer {
  public:
    float delay = 0;      // before the first particle
    float duration = 1;   // how long particles are thrown out
    bool loops = true;    // for ever then
    float rate = 10;      // particles in a second
    int burst = 0;        // and so many at once, at the start of each round
    int maxCount = 1000;  // alive at a time

    glm::vec2 area{0, 0};     // they start within it, around the object
    float angle = 90;         // of their flight: degrees from the x axis
    float spread = 360;       // they leave within so many degrees around it
    NumberRange speed{1, 1};  // in a second
    glm::vec2 gravity{0, 0};  // speed gained in a second
    NumberRange lifetime{1, 1};
    NumberRange size{1, 1};  // width and height
    float endSize = 1;       // what is left of it at the end of life
    NumberRange turn{0, 0};  // degrees at the start
    NumberRange spin{0, 0};  // degrees in a second
    glm::vec4 startColour{1};
    glm::vec4 endColour{1, 1, 1, 0};
    bool staysBehind = false;  // when the object moves on
    bool ignoreTimeScale = false;

    void restart();
    int count() const { return static_cast<int>(particles.size()); }  // of those alive

    void enabled() override { restart(); }
    void lateFrame() override;
    void draw(Painter& painter) override;

  private:
    struct Particle {
        glm::vec2 at, velocity;
        float age, lifetime, size, turn, spin;
        glm::vec3 start;  // of the object, in the world
    };

    void advance(float seconds);
    void throwOut(float seconds);
    void add();
    std::vector<Particle> particles;
    float age = 0;  // since it was shown
    float due = 0;  // particles to come, in parts
    int rounds = 0;

    FIELDS(ParticleSystem, Renderer, delay, duration, loops, rate, burst, maxCount, area, angle, spread,
           speed, gravity, lifetime, size, endSize, turn, spin, startColour, endColour, staysBehind,
           ignoreTimeScale)
};

}  // namespace engine
