#pragma once

#include "game/core/records/DataManager.h"
#include "game/saving/SavableItemData.h"
#include "tests/support/Play.h"

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// One player's game across several launches.
class Town : public testing::Test, public engine::Referable {
protected:
    /// Quits the previous run normally, if there is one, and launches the game.
    void Start(const std::string& scene = "VerurEvezMain");
    void Quit() { play.reset(); }

    engine::Object& Find(const std::string& name, int number = 0) const;
    /// Drags the named object to a world point with a finger.
    void Drag(const std::string& name, engine::Vec2 to);
    void GoTo(const std::string& scene);
    void Frames(int count) { play->Frames(count); }

    std::string DataFolder() const { return folder / (at + "/data"); }
    /// Copies the player's files as a killed game would leave them now. To play on from there, set `at` to the copy.
    void CopyFiles(const std::string& copy) const
    {
        std::filesystem::copy(folder / at, folder / copy, std::filesystem::copy_options::recursive);
    }
    /// Copies them to "killed<n>" at every `interval`-th disk step of `act`. Returns the number of copies.
    int KeepEachStep(const std::function<void()>& act, int interval = 1) const;
    /// The stored JSON.
    std::string Record(const std::string& path) const;

    /// The ids of all items that the records refer to, once per reference.
    /// Each must have a readable record.
    static std::vector<std::string> Census();

    TempFolder folder;
    std::string at = "now"; // subfolder with the player's files
    std::optional<Play> play;
};
