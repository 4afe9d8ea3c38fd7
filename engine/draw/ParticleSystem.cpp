/*
 * Moves particles on the CPU and draws all the living ones as a single mesh of quads. Each frame
 * first ages and moves the particles, then drops the expired ones and only then adds new ones, so
 * a new particle stays where it was born until the next frame. Emission rests on the system's age,
 * the fraction of a particle still due and the count of rounds begun, which restart() sets back
 * together.
 */
#include "engine/draw/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <random>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

namespace {

glm::vec2 direction(float degrees) {
    const float angle = glm::radians(degrees);
    return {std::cos(angle), std::sin(angle)};
}

// Not the engine's source: the game's sequences must not depend on what is shown.
float choose(NumberRange range) {
    // One generator serves every system and keeps its default seed. Scaling a number from 0 to 1
    // also allows a range with its ends reversed, which the distribution itself forbids.
    static std::minstd_rand random;
    return std::uniform_real_distribution(0.f, 1.f)(random) * (range.to - range.from) + range.from;
}

const Material& softDot() {
    static const Material material = [] {
        constexpr int size = 64;
        Image dot(glm::ivec2(size), Pixel(255, 255, 255, 0));
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                // Pixel centres are mapped to -1 to 1: column 0 gives 0.5 / 32 - 1, about -0.98.
                // Corners lie further than 1 from the middle, hence the clamp to 0 below.
                const glm::vec2 place = (glm::vec2(x, y) + 0.5f) / (size / 2.f) - 1.f;
                const float strength = std::max(0.f, 1 - glm::length(place));
                dot.at(x, y).a = static_cast<uint8_t>(255 * glm::smoothstep(0.f, 1.f, strength));
            }
        return Material(std::make_shared<Texture>(std::move(dot)));
    }();
    return material;
}

}  // namespace

void ParticleSystem::restart() {
    particles.clear();
    age = 0;
    due = 0;
    rounds = 0;
}

void ParticleSystem::lateFrame() {
    advance(ignoreTimeScale ? time().unscaledFrameTime : time().frameTime);
}

void ParticleSystem::advance(float seconds) {
    for (Particle& particle : particles) {
        particle.age += seconds;
        // Velocity changes before it is used: from rest, a gravity of -10 over 0.1 seconds gives
        // -1 and moves the particle by -0.1 in that same step.
        particle.velocity += gravity * seconds;
        particle.at += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    throwOut(seconds);
}

void ParticleSystem::throwOut(float seconds) {
    // A frame that crosses the delay counts only its later part: with a delay of 1, an age of 0.9
    // and 0.3 seconds, 0.2 seconds emit.
    const float before = std::max(age - delay, 0.f);
    age += seconds;
    const float now = age - delay;
    if (now < 0) return;
    // Without loops the end stays at the duration, so later frames give a negative span, which
    // becomes 0.
    const float end = loops ? now : std::min(now, duration);
    due += std::max(end - before, 0.f) * rate;
    // The first round counts as begun at time 0. A long frame may begin several rounds, and each
    // adds its burst.
    const int begun = loops && duration > 0 ? static_cast<int>(now / duration) + 1 : 1;
    due += static_cast<float>(begun - std::exchange(rounds, begun)) * static_cast<float>(burst);
    due = std::min(due, static_cast<float>(maxCount) + 1);
    for (; due >= 1 && count() < maxCount; --due) add();
    // Whole particles that found no place are dropped and only the fraction is carried on: at 0.16
    // a frame, the seventh frame reaches 1.12, adds one and keeps 0.12.
    due -= std::floor(due);
}

void ParticleSystem::add() {
    const glm::vec2 start(choose({-area.x / 2, area.x / 2}), choose({-area.y / 2, area.y / 2}));
    const glm::vec2 heading = direction(angle + choose({-spread / 2, spread / 2}));
    particles.push_back({.at = start,
                         .velocity = heading * choose(speed),
                         .age = 0,
                         .lifetime = choose(lifetime),
                         .size = choose(size),
                         .turn = choose(turn),
                         .spin = choose(spin),
                         .start = object()->position()});
}

void ParticleSystem::draw(Painter& painter) {
    const bool hasMaterial = !sharedMaterials.empty() && sharedMaterials[0];
    Mesh mesh;
    for (const Particle& particle : particles) {
        const float life = particle.age / particle.lifetime;
        const float half = particle.size * glm::mix(1.f, endSize, life) / 2;
        const glm::vec2 right = direction(particle.turn) * half, up(-right.y, right.x);
        // The birthplace is taken into the object's present space, which cancels its movement:
        // after a move of 3 along x, unturned and unscaled, this adds -3 and the matrix adds 3
        // again.
        const glm::vec2 at =
            staysBehind ? particle.at + glm::vec2(object()->toLocal(particle.start)) : particle.at;
        const glm::vec4 colour = glm::mix(startColour, endColour, life);
        const auto corner = [&](glm::vec2 to, glm::vec2 uv) { return Vertex{{at + to, 0}, uv, colour}; };
        mesh.addQuad(corner(-right - up, {0, 0}), corner(up - right, {0, 1}), corner(right + up, {1, 1}),
                     corner(right - up, {1, 0}));
    }
    painter.draw(mesh, hasMaterial ? *sharedMaterials[0] : softDot(), object()->matrix());
}

}  // namespace engine
