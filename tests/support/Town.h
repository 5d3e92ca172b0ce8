#pragma once

#include "game/core/records/DataManager.h"
#include "game/saving/SavableItemData.h"
#include "tests/support/Play.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// One player's game, from one launch to the next.
class Town : public testing::Test, public engine::Referable {
protected:
    /// Ends the last run, if there is one, as a player would.
    void Start(const std::string& scene = "VerurEvezMain");
    void Quit() { play.reset(); }

    engine::Object& Find(const std::string& name, int number = 0) const;
    /// To a point of the world, with a finger.
    void Drag(const std::string& name, engine::Vec2 to);
    void GoTo(const std::string& scene);
    void Frames(int count) { play->Frames(count); }

    std::string DataFolder() const { return folder / (at + "/data"); }
    /// The stored JSON.
    std::string Record(const std::string& path) const;

    /// Every thing that the records hold, wherever it is, as often as it is held. Each must have a
    /// record that can be read.
    static std::vector<std::string> Census();

    TempFolder folder;
    std::string at = "now"; // below the folder: the player's files
    std::optional<Play> play;
};
