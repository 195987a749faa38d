#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// Small pictures that stream out of the node along petals, shrink and fade. When the node moves on they stay
// behind, as a trail.
class ParticleFlower : public Node {
public:
    ParticleFlower() { setColor({255, 222, 120}); }
    using Node::init;
    bool init(const std::string& picture);
    void draw() override;

private:
    struct Particle {
        Point from;  // in the parent's space
        float angle, age;
    };
    void stream(float seconds);

    Ref<Texture> texture_;
    std::vector<Particle> particles_;
    float due_ = 0;  // particles, with the part of the next one
};

}  // namespace engine
