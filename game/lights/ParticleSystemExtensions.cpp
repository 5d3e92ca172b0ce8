/*
 * Sets the start colour of a particle system in one of three modes: a single colour, a colour from
 * a gradient, or a colour between two. Each public method builds the colour and a text for it, and
 * passes both to one helper, which applies the colour and then logs it.
 */
#include "game/lights/ParticleSystemExtensions.h"

#include "game/core/Colors.h"
#include "game/core/log/Log.h"

using engine::Color;
using engine::ColorChoice;
using engine::ParticleSystem;

namespace LightsSystem {

namespace {

std::string ToText(Color c) { return fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", c.r, c.g, c.b, c.a); }

void Set(ParticleSystem& particles, engine::StartColor color, std::string_view text)
{
    using namespace VidorudIvode;
    particles.SetStartColor(std::move(color));
    // The message is formatted only while the area is watched. A single colour gives "Set start
    // color to RGBA(1.000, 0.000, 0.000, 1.000), " and then the system's name; the comma comes
    // from the caller's text.
    if (Log::IsWatched(LogArea::LightSystem))
        Log::Message(fmt::format("Set start color to {} {}", text, particles.Name()), Colors::green,
                     LogArea::LightSystem);
}

} // namespace

void ParticleSystemExtensions::SetStartColor(ParticleSystem& particles, Color color)
{
    Set(particles, {.first = color}, ToText(color) + ",");
}

void ParticleSystemExtensions::SetStartColor(ParticleSystem& particles, const engine::Gradient& gradient)
{
    Set(particles, {.choice = ColorChoice::FromGradient, .gradient = gradient}, "a gradient,");
}

void ParticleSystemExtensions::SetStartColorMinMaxGradient(ParticleSystem& particles, Color color)
{
    // Both ends are equal, so particles get exactly this colour while the system stays in the mode
    // between two colours.
    Set(particles, {.choice = ColorChoice::BetweenTwo, .first = color, .second = color}, ToText(color));
}

void ParticleSystemExtensions::SetStartColorMinMaxGradient(ParticleSystem& particles, Color min, Color max)
{
    Set(particles, {.choice = ColorChoice::BetweenTwo, .first = min, .second = max},
        ToText(min) + "," + ToText(max) + ",");
}

} // namespace LightsSystem
