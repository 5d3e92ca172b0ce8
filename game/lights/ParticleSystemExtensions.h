#pragma once

#include "engine/particles/ParticleSystem.h"

namespace LightsSystem {

/// Sets the colours of new particles, and logs each change for the area LightSystem.
class ParticleSystemExtensions {
public:
    static void SetStartColor(engine::ParticleSystem& particles, engine::Color color);
    /// Each particle gets a random colour of the gradient.
    static void SetStartColor(engine::ParticleSystem& particles, const engine::Gradient& gradient);
    /// Each particle gets a random colour between the two.
    static void SetStartColorMinMaxGradient(engine::ParticleSystem& particles, engine::Color min, engine::Color max);
    static void SetStartColorMinMaxGradient(engine::ParticleSystem& particles, engine::Color color);
};

} // namespace LightsSystem
