#pragma once

#include "tests/support/Town.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <random>
#include <set>
#include <string>
#include <vector>

/// A random test that is short in the suite. `tools/soak` runs it at length, by setting SOAK_ROUNDS and SOAK_SEED.
class Soak : public Town {
protected:
    static int Setting(const char* name, int fallback)
    {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : fallback;
    }

    /// The first visit restocks the collection and the food truck under new ids.
    void VisitWhatRestocks()
    {
        for (const char* room : {"ZinnabelFirstFloor", "ParkAreaMain"})
            Start(room);
    }

    /// Checks that the records list each of `owned` that was not used up, and nothing twice. Returns what they list.
    static std::set<std::string> ExpectNothingLostOrDoubled(std::set<std::string> owned,
                                                            const std::set<std::string>& usedUp)
    {
        const std::vector<std::string> found = Census();
        const auto doubled = std::ranges::adjacent_find(found);
        EXPECT_TRUE(doubled == found.end()) << *doubled << " exists twice";
        std::erase_if(owned,
                      [&](const auto& id) { return usedUp.contains(id) || std::ranges::binary_search(found, id); });
        EXPECT_THAT(owned, testing::IsEmpty()) << "these ids are lost";
        return {found.begin(), found.end()};
    }

    template <class List>
    auto AnyOf(const List& list)
    {
        return *std::next(std::begin(list), static_cast<long>(random() % std::size(list)));
    }

    std::mt19937 random{static_cast<unsigned>(Setting("SOAK_SEED", 1))};
};
