/*
 * Reads envelopes by linear interpolation, and hands the members of the patch types to a field
 * visitor by name.
 */
#include "tools/sound/Patch.h"

#include "engine/reflection/Fields.h"

#include <algorithm>
#include <cmath>

namespace synth {

float At(const Line& line, float part)
{
    // An empty line reads as 0 and a single value holds throughout; neither has a pair to
    // interpolate.
    if (line.size() < 2)
        return line.empty() ? 0 : line[0];
    const float place = std::clamp(part, 0.0f, 1.0f) * static_cast<float>(line.size() - 1);
    // The cap keeps i + 1 valid at the very end. For {0, 10, 4} at 0.75, place is 1.5 and i is 1,
    // giving 7.
    const size_t i = std::min(static_cast<size_t>(place), line.size() - 2);
    return std::lerp(line[i], line[i + 1], place - static_cast<float>(i));
}

void Sway::Fields(engine::FieldVisitor& f)
{
    f("rate", rate);
    f("depth", depth);
}

void Partial::Fields(engine::FieldVisitor& f)
{
    f("ratio", ratio);
    f("level", level);
    f("decay", decay);
}

void Layer::Fields(engine::FieldVisitor& f)
{
    f("wave", wave);
    f("level", level);
    f("delay", delay);
    f("tune", tune);
    f("voices", voices);
    f("detune", detune);
    f("fmRatio", fmRatio);
    f("fm", fm);
    f("partials", partials);
    f("attack", attack);
    f("decay", decay);
    f("sustain", sustain);
    f("release", release);
    f("volume", volume);
    f("highPass", highPass);
    f("lowPass", lowPass);
    f("bandPass", bandPass);
    f("sharpness", sharpness);
    f("vowel", vowel);
    f("vibrato", vibrato);
    f("tremolo", tremolo);
    f("flutter", flutter);
    f("drive", drive);
}

void Patch::Fields(engine::FieldVisitor& f)
{
    f("height", height);
    f("length", length);
    // `gain` is not visited; Even computes it.
    f("layers", layers);
}

} // namespace synth
