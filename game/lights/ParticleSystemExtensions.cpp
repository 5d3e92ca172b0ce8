#include "game/lights/ParticleSystemExtensions.h"

#include "game/core/Colors.h"
#include "game/core/log/Log.h"

using engine::Color;
using engine::ColorChoice;
using engine::ParticleSystem;

namespace LightsSystem {

namespace {

void Set(ParticleSystem& particles, engine::StartColor color)
{
    using namespace VidorudIvode;
    const auto text = [](Color c) { return fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", c.r, c.g, c.b, c.a); };
    if (Log::IsWatched(LogArea::LightSystem))
        Log::Message(fmt::format("Set start color to {}{}, {}",
                                 color.choice == ColorChoice::FromGradient ? "a gradient" : text(color.first),
                                 color.choice == ColorChoice::BetweenTwo ? "," + text(color.second) : "",
                                 particles.Name()),
                     Colors::green, LogArea::LightSystem);
    particles.SetStartColor(std::move(color));
}

} // namespace

void ParticleSystemExtensions::SetStartColor(ParticleSystem& particles, Color color)
{
    Set(particles, {.first = color});
}

void ParticleSystemExtensions::SetStartColor(ParticleSystem& particles, const engine::Gradient& gradient)
{
    Set(particles, {.choice = ColorChoice::FromGradient, .gradient = gradient});
}

void ParticleSystemExtensions::SetStartColorMinMaxGradient(ParticleSystem& particles, Color min, Color max)
{
    Set(particles, {.choice = ColorChoice::BetweenTwo, .first = min, .second = max});
}

} // namespace LightsSystem
