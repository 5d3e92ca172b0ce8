#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace synth {

struct NotationError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A chord and when it begins.
struct Chord {
    float at; // in beats
    int root; // 0 for c to 11 for b
    int third, fifth, seventh;
};

/// "C | Am F | Gsus4 G7": the chords of a bar share its time.
std::vector<Chord> ReadChords(std::string_view text, float beatsInBar);

struct PlayedNote {
    float at;
    float beats;
    int key;      // 60 is the c in the middle of a piano; kOwnKey leaves it to the patch
    float volume; // in decibels
};
inline constexpr int kOwnKey = -1;

struct NoteReader {
    float step; // beats from one word to the next
    int low;    // tones of the chord lie in the octave above this key
    float beatsInBar;
    const std::vector<Chord>& chords;
};

/// A row of words, each a step long: a note ("c5", "f#4"; without its octave it takes that of the
/// one before), a tone of the present chord (1, 3, 5, 7, and 8, 10, 12 an octave higher), the
/// patch's own height (x), several at once ("1+3+5"), a rest (.), or more of what sounds (-).
/// "!" behind one plays it louder, "?" softer. "|" stands between bars. When the row is shorter
/// than `beats` it starts again.
std::vector<PlayedNote> ReadNotes(std::string_view text, float beats, const NoteReader& reader);

int ReadKey(std::string_view name); // "c4"

} // namespace synth
