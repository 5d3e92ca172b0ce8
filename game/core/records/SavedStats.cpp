/*
 * Keeps two lists of named values, one of ints and one of strings, in a state that loads itself
 * from the stored record when it is built. The getters and setters work on memory only, and
 * changes reach DataManagerBase when SaveStats is called. The same name may stand in both lists
 * without conflict.
 */
#include "game/core/records/SavedStats.h"

#include "engine/core/PerRun.h"
#include "game/core/records/DataManagerBase.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr std::string_view SAVE_FILE_NAME = "Saved_Stats";

template <class T>
struct Stat {
    // Fields passes these names to the visitor as "k" and "v".
    std::string k;
    T v{};
    void Fields(engine::FieldVisitor& f)
    {
        f("k", k);
        f("v", v);
    }
};

using IntStatsPairs = Stat<int>;
using StringStatsPairs = Stat<std::string>;

/// The stored record. Its folder is named after this type.
struct SavePairs {
    std::vector<IntStatsPairs> intStats;
    std::vector<StringStatsPairs> stringStats;
    void Fields(engine::FieldVisitor& f)
    {
        f("intStats", intStats);
        f("stringStats", stringStats);
    }
};

struct StatsState {
    // Without a readable record, both lists start empty.
    SavePairs stats = DataManagerBase::LoadData<SavePairs>(SAVE_FILE_NAME).value_or(SavePairs());
};
engine::PerRun<StatsState> statsState;

template <class T>
T Find(const std::vector<Stat<T>>& stats, std::string_view name, T otherwise)
{
    // A linear search, so the first entry wins if a loaded list has a name twice. Set finds the
    // same one.
    const auto found = std::ranges::find(stats, name, &Stat<T>::k);
    return found == stats.end() ? std::move(otherwise) : found->v;
}

template <class T>
void Set(std::vector<Stat<T>>& stats, std::string_view name, T value)
{
    const auto found = std::ranges::find(stats, name, &Stat<T>::k);
    // Appending only when the name is missing keeps names unique within a list.
    if (found == stats.end())
        stats.push_back({std::string(name), std::move(value)});
    else
        found->v = std::move(value);
}

} // namespace

int SavedStats::GetInt(std::string_view statName, int defaultValue)
{
    return Find(statsState->stats.intStats, statName, defaultValue);
}

std::string SavedStats::GetString(std::string_view statName, std::string_view defaultValue)
{
    return Find(statsState->stats.stringStats, statName, std::string(defaultValue));
}

void SavedStats::SetInt(std::string_view statName, int value) { Set(statsState->stats.intStats, statName, value); }

void SavedStats::SetString(std::string_view statName, std::string_view value)
{
    Set(statsState->stats.stringStats, statName, std::string(value));
}

// Assigning a fresh StatsState runs its initializer, which loads the record again and so replaces
// what was in memory.
void SavedStats::Reload() { *statsState = {}; }

void SavedStats::SaveStats() { DataManagerBase::SaveData(SAVE_FILE_NAME, statsState->stats); }

} // namespace VidorudIvode
