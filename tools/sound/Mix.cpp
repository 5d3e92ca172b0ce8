/*
 * Sums mono sounds into two channels, then shapes, measures and exports the result. InRoom returns
 * the reverb alone, for the caller to add to the dry mix. Amplify belongs before Finish, since its
 * ceiling allows for the mono gain there. Likeness reduces a mix to a table of relative levels,
 * and Difference compares two such tables. In a loop, the reverb and the treble filter first run
 * over its end, so that their state fits the start.
 */
#include "tools/sound/Mix.h"

#include "tools/sound/Filter.h"

#include <array>
#include <numbers>

namespace synth {

// The right channel takes its size from the left, which works because left is declared first.
Mix::Mix(float seconds, bool loops)
    : left(static_cast<size_t>(std::lround(seconds * kRate))), right(left.size()), loops(loops)
{
}

void Mix::Add(const std::vector<float>& samples, float at, float gain, float pan)
{
    // Equal-power panning, scaled so that the centre leaves the gain alone: pan 0 gives sqrt(2) *
    // cos(pi / 4) = 1 on both sides, and pan -1 gives 1.41 on the left and 0 on the right.
    const float angle = (pan + 1) * std::numbers::pi_v<float> / 4;
    const float toLeft = gain * std::numbers::sqrt2_v<float> * std::cos(angle);
    const float toRight = gain * std::numbers::sqrt2_v<float> * std::sin(angle);
    auto frame = static_cast<size_t>(std::lround(std::max(at, 0.0f) * kRate));
    if (!loops && frame + samples.size() > left.size()) {
        left.resize(frame + samples.size());
        right.resize(left.size());
    }
    for (const float sample : samples) {
        // Only a loop can get past the end here; a sound longer than the loop wraps more than once
        // and adds to itself.
        frame = frame >= left.size() ? frame % left.size() : frame;
        left[frame] += toLeft * sample;
        right[frame] += toRight * sample;
        ++frame;
    }
}

void Mix::Add(const Mix& other, float gain)
{
    left.resize(std::max(left.size(), other.left.size()));
    right.resize(left.size());
    for (size_t i = 0; i < other.left.size(); ++i) {
        left[i] += gain * other.left[i];
        right[i] += gain * other.right[i];
    }
}

namespace {

/// Reverb: a feedback delay network of eight damped delay lines.
class Room {
public:
    explicit Room(float size)
    {
        constexpr std::array<float, 8> lengths{0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0617f, 0.0683f, 0.0797f};
        for (size_t i = 0; i < 8; ++i) {
            lines[i].resize(static_cast<size_t>(lengths[i] * kRate * (0.4f + 0.6f * size)));
            // The gain per pass that makes each line fall by 60 dB in 0.35 + 1.5 * size seconds.
            // At size 1 the first line takes 0.0297 s, so it gets 10^(-3 * 0.0297 / 1.85), about
            // 0.9.
            fall[i] = std::pow(10.0f, -3 * static_cast<float>(lines[i].size()) / kRate / (0.35f + 1.5f * size));
        }
    }

    std::array<float, 2> Run(float inLeft, float inRight)
    {
        std::array<float, 8> out;
        float sum = 0;
        for (size_t i = 0; i < 8; ++i) {
            const float heard = lines[i][place[i]];
            // A one-pole low-pass in the feedback path, so high frequencies die away sooner than
            // low ones.
            dull[i] += 0.55f * (heard - dull[i]);
            out[i] = dull[i] * fall[i];
            sum += out[i];
        }
        for (size_t i = 0; i < 8; ++i) {
            // Subtracting a quarter of the sum mixes the eight lines without changing their total
            // energy, so the decay comes only from the losses above. This needs the finished sum,
            // hence the second pass.
            lines[i][place[i]] = out[i] - sum / 4 + (i % 2 == 0 ? inLeft : inRight);
            place[i] = (place[i] + 1) % lines[i].size();
        }
        return {out[0] - out[2] + out[4] - out[6], out[1] - out[3] + out[5] - out[7]};
    }

private:
    std::array<std::vector<float>, 8> lines;
    std::array<size_t, 8> place{};
    std::array<float, 8> dull{};
    std::array<float, 8> fall{};
};

} // namespace

Mix Mix::InRoom(float size) const
{
    Mix back = *this;
    Room room(size);
    if (loops) { // prime the reverb with the end of the loop
        for (size_t i = left.size() - std::min<size_t>(left.size(), 3 * kRate); i < left.size(); ++i)
            room.Run(left[i], right[i]);
    } else {
        back.left.resize(left.size() + static_cast<size_t>((0.4f + 1.5f * size) * kRate));
        back.right.resize(back.left.size());
    }
    for (size_t i = 0; i < back.left.size(); ++i) {
        const auto [toLeft, toRight] = room.Run(back.left[i], back.right[i]);
        back.left[i] = 0.35f * toLeft;
        back.right[i] = 0.35f * toRight;
    }
    return back;
}

void Mix::MakeMono()
{
    for (size_t i = 0; i < left.size(); ++i)
        left[i] = right[i] = 0.5f * (left[i] + right[i]);
}

void Mix::Brighten(float decibels)
{
    // The dry sample stays and only the difference is added: at 6 dB, `more` is about 1, which
    // doubles the treble. Negative decibels subtract some of it.
    const float more = Gain(decibels) - 1;
    for (std::vector<float>* channel : {&left, &right}) {
        Filter treble;
        treble.Set(1400, 0.7f);
        if (loops) // the filter comes to the start from the end, without a click
            for (size_t i = channel->size() - std::min<size_t>(channel->size(), kRate / 10); i < channel->size(); ++i)
                treble.High((*channel)[i]);
        for (float& sample : *channel)
            sample += more * treble.High(sample);
    }
}

namespace {

/// Frequency weighting for loudness: cuts the lows and boosts the highs.
class Ear {
public:
    Ear()
    {
        low.Set(60, 0.5f);
        high.Set(1700, 0.7f);
    }
    float Power(float sample)
    {
        const float heard = low.High(sample);
        const float weighed = heard + 0.58f * high.High(heard);
        return weighed * weighed;
    }

private:
    Filter low, high;
};

constexpr size_t kBands = 14, kWindows = 12; // of Likeness
constexpr float kFloor = -30;                // quieter parts of a sound do not shape it

// The tiny offset puts silence at -120 dB instead of minus infinity.
float Decibels(double power) { return static_cast<float>(10 * std::log10(power + 1e-12)); }

} // namespace

Mix::Loudness Mix::Measure() const
{
    constexpr size_t window = kRate / 12;
    std::vector<float> power(left.size());
    Ear leftEar, rightEar;
    double all = 0, recent = 0, most = 0;
    for (size_t i = 0; i < power.size(); ++i) {
        power[i] = leftEar.Power(left[i]) + rightEar.Power(right[i]);
        all += power[i];
        recent += power[i] - (i >= window ? power[i - window] : 0);
        most = std::max(most, recent);
    }
    // The peak is divided by the full window even when the sound is shorter, so a brief click
    // measures quieter than a held tone of the same power.
    return {Decibels(most / window), Decibels(all / static_cast<double>(std::max<size_t>(power.size(), 1)))};
}

std::vector<float> Mix::Likeness() const
{
    constexpr size_t window = kRate / 24;
    std::vector<float> levels;
    for (size_t band = 0; band < kBands; ++band) {
        Filter filter;
        // Centres rise from 90 Hz in half octaves, up to about 8.1 kHz for band 13.
        filter.Set(90 * std::exp2(static_cast<float>(band) / 2), 3);
        for (size_t i = 0; i < kWindows; ++i) {
            double power = 0;
            for (size_t at = i * window; at < std::min((i + 1) * window, left.size()); ++at) {
                const float heard = filter.Band(left[at] + right[at]);
                power += heard * heard;
            }
            // One band after another, kWindows values each; DifferenceAt relies on this order.
            levels.push_back(Decibels(power / window));
        }
    }
    // Levels become relative to the loudest, so overall volume does not count as a difference.
    const float loudest = std::ranges::max(levels);
    for (float& level : levels)
        level = std::max(level - loudest, kFloor);
    return levels;
}

namespace {

/// With the other sound that many windows earlier.
float DifferenceAt(const std::vector<float>& likeness, const std::vector<float>& other, int shift)
{
    constexpr float kMost = 18; // decibels; a part that only one of them has
    float sum = 0, weights = 1e-6f;
    for (size_t i = 0; i < likeness.size(); ++i) {
        const int window = static_cast<int>(i % kWindows) + shift;
        const bool isInside = window >= 0 && window < static_cast<int>(kWindows);
        const float level = likeness[i],
                    otherLevel = isInside ? other[i - i % kWindows + static_cast<size_t>(window)] : kFloor;
        // 0 dB weighs 1 and kFloor weighs 0; -15 dB gives 1 - 0.5 = 0.5, squared to 0.25 below.
        const float loudness = 1 - std::max(level, otherLevel) / kFloor;
        sum += loudness * loudness * std::min(std::abs(level - otherLevel), kMost);
        weights += loudness * loudness;
    }
    return sum / weights;
}

} // namespace

float Difference(const std::vector<float>& likeness, const std::vector<float>& other)
{
    return std::min(
        {DifferenceAt(likeness, other, -1), DifferenceAt(likeness, other, 0), DifferenceAt(likeness, other, 1)});
}

void Mix::Amplify(float decibels)
{
    constexpr float ceiling = 0.63f; // leaves headroom for the mono gain in Finish
    constexpr float round = 0.42f;   // soft-clip threshold
    const float gain = Gain(decibels);
    for (std::vector<float>* channel : {&left, &right})
        for (float& sample : *channel) {
            sample *= gain;
            // Below the threshold nothing changes. Above it the curve starts with slope 1 and
            // approaches the ceiling: 0.63 is 0.21 over, and becomes 0.42 + 0.21 * tanh(1), about
            // 0.58.
            const float over = std::abs(sample) - round;
            if (over > 0)
                sample = std::copysign(round + (ceiling - round) * std::tanh(over / (ceiling - round)), sample);
        }
}

Mix::Finished Mix::Finish() const
{
    // A loop keeps its trailing silence, because its length sets when it repeats.
    size_t end = left.size();
    if (!loops)
        while (end > 1 && std::abs(left[end - 1]) < 1e-4f && std::abs(right[end - 1]) < 1e-4f)
            --end;
    bool same = true;
    for (size_t i = 0; i < end && same; ++i)
        same = std::abs(left[i] - right[i]) < 1e-5f;
    Finished finished{{}, same ? 1 : 2};
    const float forBoth = same ? std::numbers::sqrt2_v<float> : 1; // mono plays 3 dB quieter on each side
    for (size_t i = 0; i < end; ++i) {
        finished.samples.push_back(forBoth * left[i]);
        if (!same)
            finished.samples.push_back(right[i]);
    }
    return finished;
}

} // namespace synth
