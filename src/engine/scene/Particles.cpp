/*
 * Emits particles at a steady rate from a timer, ages them and drops them after kLife seconds,
 * while draw computes the place, size and opacity of each from its start, angle and age.
 */
#include "engine/scene/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {
constexpr float kLife = 1, kPerSecond = 90, kReach = 60, kSide = 30;
constexpr float kTurn = std::numbers::pi_v<float> / 2;
}  // namespace

bool ParticleFlower::init(const std::string& picture)
{
    texture_ = TextureCache::shared().add(picture);
    schedule(&ParticleFlower::stream);
    return bool(texture_);
}

void ParticleFlower::stream(float seconds)
{
    for (Particle& particle : particles_) particle.age += seconds;
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= kLife; });
    // The fraction carries over: at 60 calls a second each adds 1.5, so one and two are emitted in
    // turn. The cap keeps a long pause from emitting more than 90 at once.
    for (due_ += std::min(seconds, kLife) * kPerSecond; due_ >= 1; --due_)
        particles_.push_back({getPosition(), Random::unit() * 4 * kTurn, 0});
}

void ParticleFlower::draw()
{
    for (const Particle& particle : particles_) {
        const float done = particle.age / kLife, angle = particle.angle + kTurn * done;
        // Halfway through its life a particle is 60 from its start, turned by 45 degrees and 15
        // wide; at the end it is back at the start.
        const float way = kReach * std::sin(2 * kTurn * done), side = kSide * (1 - done);
        const Point middle =
            particle.from - getPosition() + Point{std::cos(angle) * way, std::sin(angle) * way};
        Renderer::shared().picture(texture_.get(), Rect({}, texture_->size()),
                                   {middle.x - side / 2, middle.y - side / 2, side, side}, getColor(),
                                   int(float(getOpacity()) * (1 - done)));
    }
}

}  // namespace engine
