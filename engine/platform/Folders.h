#pragma once

#include <string>

namespace engine {

/// The app's folders. Set once at the start of a run.
struct Folders {
    std::string data;        // save data
    std::string preferences; // settings; separate because `data` is backed up and restored as a whole
    std::string content;     // content shipped with the game

    static const Folders& Get();
    /// Fills empty paths with the user's default folders and creates the writable ones.
    static Folders Complete(Folders wanted);
    static void Set(Folders wanted); // calls Complete
};

} // namespace engine
