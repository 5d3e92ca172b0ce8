#pragma once

#include "services/base/SavedDataFile.h"

#include <string>

namespace Kivorra {

/// Installation and session info that SavedData maintains itself.
struct SavedDataSession {
    std::string playerId;
    bool isFirstRun = false;
    int number = 1;
    double playTime = 0;
    double firstLaunch = 0;
    int firstVersion = 0;
    int lastVersion = 0;

    /// The session of a new installation, with a new player id.
    static SavedDataSession First(int version);
    /// The session that follows the one in the store.
    static SavedDataSession AfterStored();

    /// Takes over the session info in `pairs`. Returns false and changes nothing if it is incomplete.
    bool Adopt(const SavedPairs& pairs);
    /// Puts the session info into the store.
    void Store() const;
};

} // namespace Kivorra
