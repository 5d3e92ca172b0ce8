#pragma once

#include <string>
#include <vector>

/// The folder of the built content packs, beside the game's executable.
std::string ContentFolder();

/// Every location scene that the built content has. Usable before a game runs, as a list of test parameters.
std::vector<std::string> AllRooms();
