#pragma once

#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// Emits small pictures in the shape of a flower's petals; they shrink and fade. If the node moves, the
// emitted pictures stay behind as a trail.
class ParticleFlower : public Node {
public:
    ParticleFlower() { setColor({255, 222, 120}); }
    using Node::init;
    bool init(const std::string& picture);
    void draw() override;

private:
    struct Particle {
        Point from;  // where the particle started, in the parent's space
        float angle, age;
    };
    void stream(float seconds);

    Ref<Texture> texture_;
    std::vector<Particle> particles_;
    float due_ = 0;  // number of particles still to emit, with a fraction
};

}  // namespace engine
