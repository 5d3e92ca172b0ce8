/*
 * Parses text into chords and timed notes. ReadChords lays out chord starts in ascending order;
 * ReadNotes then walks a row of words, looks up chord degrees by time, and keeps two things
 * between words: the last octave written and the notes that a tie would lengthen. Unreadable words
 * and misplaced bar lines throw NotationError.
 */
#include "tools/sound/Notation.h"

#include "engine/core/ParseNumber.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <utility>

namespace synth {

namespace {

std::vector<std::string_view> Split(std::string_view text, std::string_view separators)
{
    std::vector<std::string_view> words;
    for (size_t start = text.find_first_not_of(separators); start != text.npos;
         start = text.find_first_not_of(separators, start)) {
        const size_t end = std::min(text.find_first_of(separators, start), text.size());
        words.push_back(text.substr(start, end - start));
        start = end;
    }
    return words;
}

/// Consumes a note letter with its sharps or flats; empty if there is no note letter.
std::optional<int> TakeTone(std::string_view& text)
{
    // A letter's position is its number of semitones above c: d is at 2, f at 5, b at 11. The
    // blanks stand for the black keys.
    static constexpr std::string_view letters = "c d ef g a b";
    const size_t tone = text.empty() || text[0] == ' ' ? text.npos : letters.find(static_cast<char>(text[0] | 0x20));
    if (tone == letters.npos)
        return {};
    text.remove_prefix(1);
    auto key = static_cast<int>(tone);
    // The result may leave the range 0 to 11: "cb" gives -1. ReadChord wraps it, while ReadKey
    // keeps it, so "cb4" is 59, the same key as "b3".
    while (!text.empty() && (text[0] == '#' || text[0] == 'b')) {
        key += text[0] == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    return key;
}

Chord ReadChord(std::string_view word, float at)
{
    struct Kind {
        std::string_view name;
        int third, fifth, seventh;
    };
    // Each kind fills all three tones, so that degrees 3 and 7 have a key in any chord; "5" puts
    // its third on the fifth and its seventh on the octave.
    static constexpr Kind kinds[] = {{"", 4, 7, 9},      {"m", 3, 7, 10},   {"7", 4, 7, 10},   {"maj7", 4, 7, 11},
                                     {"m7", 3, 7, 10},   {"6", 4, 7, 9},    {"m6", 3, 7, 9},   {"dim", 3, 6, 9},
                                     {"sus4", 5, 7, 10}, {"sus2", 2, 7, 9}, {"aug", 4, 8, 10}, {"5", 7, 7, 12}};
    std::string_view rest = word;
    const auto root = TakeTone(rest);
    const auto kind = std::ranges::find(kinds, rest, &Kind::name);
    if (!root || kind == std::end(kinds))
        throw NotationError(fmt::format("\"{}\" is not a chord", word));
    return {at, (*root + 12) % 12, kind->third, kind->fifth, kind->seventh};
}

/// The tone of a chord, in the octave above `low`.
int KeyIn(const Chord& chord, int degree, int low)
{
    const int octave = degree > 7 ? 1 : 0;
    const std::array<int, 7> above{0, 2, chord.third, 5, chord.fifth, 9, chord.seventh};
    const int tone = chord.root + above[static_cast<size_t>((degree - 1) % 7)];
    // The 12 is added because the first remainder is negative for a tone below `low`. For degree 3
    // of C with low = 55: (4 - 55) % 12 = -3, plus 12 is 9, so the key is 64.
    return low + ((tone - low) % 12 + 12) % 12 + 12 * octave;
}

} // namespace

std::vector<Chord> ReadChords(std::string_view text, float beatsInBar)
{
    std::vector<Chord> chords;
    float at = 0;
    // With four beats in a bar, "C | Am F" starts C at 0, Am at 4 and F at 6.
    for (const std::string_view bar : Split(text, "|")) {
        const std::vector<std::string_view> words = Split(bar, " ");
        for (size_t i = 0; i < words.size(); ++i)
            chords.push_back(
                ReadChord(words[i], at + beatsInBar * static_cast<float>(i) / static_cast<float>(words.size())));
        at += beatsInBar;
    }
    return chords;
}

int ReadKey(std::string_view name)
{
    std::string_view rest = name;
    const auto tone = TakeTone(rest);
    const auto octave = engine::ParseNumber<int>(rest);
    if (!tone || !octave)
        throw NotationError(fmt::format("\"{}\" is not a note", name));
    return *tone + 12 * (*octave + 1);
}

std::vector<PlayedNote> ReadNotes(std::string_view text, float beats, const NoteReader& reader)
{
    std::vector<PlayedNote> notes;
    const std::vector<std::string_view> words = Split(text, " ");
    // A row without any word that takes time could not fill the beats in the loop below.
    if (std::ranges::all_of(words, [](std::string_view word) { return word == "|"; }))
        return notes;
    size_t last = 0; // index of the first note that is still sounding
    int octave = 4;
    const auto read = [&](std::string_view word, float at) {
        if (word == "x")
            return kOwnKey;
        if (const auto degree = engine::ParseNumber<int>(word); degree && *degree > 0 && *degree <= 14) {
            // The current chord is the one before the first that starts later, so a chord must
            // already have started at this beat. The 0.01 absorbs rounding in the summed steps.
            const auto next = std::ranges::find_if(reader.chords, [&](const Chord& c) { return c.at > at + 0.01f; });
            return KeyIn(*std::prev(next), *degree, reader.low);
        }
        const bool hasOctave = word.back() >= '0' && word.back() <= '9';
        const int key = ReadKey(hasOctave ? std::string(word) : fmt::format("{}{}", word, octave));
        if (hasOctave)
            octave = word.back() - '0';
        return key;
    };

    float at = 0;
    for (size_t i = 0; at < beats - 0.01f; i = (i + 1) % words.size()) {
        std::string_view word = words[i];
        if (word == "|") {
            // With 4 beats in a bar and steps of 0.5, eight words reach 4 / 4 = 1, but seven reach
            // 0.875 and throw.
            const float bars = at / reader.beatsInBar;
            if (std::abs(bars - std::round(bars)) > 0.01f)
                throw NotationError(fmt::format("the bar that ends at beat {} has the wrong length", at));
            continue;
        }
        if (word == "-") {
            // Lengthens every note of the last word; after a rest there are none, so the tie just
            // prolongs the rest.
            for (size_t n = last; n < notes.size(); ++n)
                notes[n].beats += reader.step;
        } else {
            last = notes.size();
            const float volume = word.ends_with('!') ? 3.0f : word.ends_with('?') ? -6.0f : 0.0f;
            if (volume != 0)
                word.remove_suffix(1);
            if (word != ".")
                for (const std::string_view part : Split(word, "+"))
                    notes.push_back({at, reader.step, read(part, at), volume});
        }
        at += reader.step;
    }
    return notes;
}

} // namespace synth
