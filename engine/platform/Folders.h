#pragma once

#include <string>

namespace engine {

/// Where the app's files lie. Set once, as a run starts.
struct Folders {
    std::string data;        // what the player has made
    std::string preferences; // small settings; apart from the data, which is copied and put back as a whole
    std::string content;     // what came with the game

    static const Folders& Get();
    /// Empty ones take the places that the system has for this user. Creates those that are written to.
    static Folders Complete(Folders wanted);
    static void Set(Folders wanted); // completes them
};

} // namespace engine
