#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace synth {

struct NotationError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A chord and its start time.
struct Chord {
    float at; // in beats
    int root; // 0 for c to 11 for b
    int third, fifth, seventh;
};

/// Parses "C | Am F | Gsus4 G7". The chords of a bar divide it equally.
std::vector<Chord> ReadChords(std::string_view text, float beatsInBar);

struct PlayedNote {
    float at;
    float beats;
    int key;      // MIDI key, 60 is middle C; kOwnKey uses the patch's pitch
    float volume; // in decibels
};
inline constexpr int kOwnKey = -1;

struct NoteReader {
    float step; // beats per word
    int low;    // chord tones are placed in the octave above this key
    float beatsInBar;
    const std::vector<Chord>& chords;
};

/// Parses a row of words, each one step long: a note ("c5", "f#4"; the octave
/// defaults to the previous one), a tone of the current chord (1, 3, 5, 7; 8,
/// 10, 12 an octave higher), the patch's own pitch (x), several at once
/// ("1+3+5"), a rest (.), or a tie (-). A trailing "!" plays the word louder,
/// "?" softer. "|" separates bars. A row that is shorter than `beats` repeats.
std::vector<PlayedNote> ReadNotes(std::string_view text, float beats, const NoteReader& reader);

int ReadKey(std::string_view name); // "c4"

} // namespace synth
