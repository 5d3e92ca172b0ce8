#pragma once

#include "engine/reflection/Records.h"

#include <string>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// The record of something that unlocks once and stays open.
struct UnlockedStateData {
    bool isUnlocked = false;

    void Fields(engine::FieldVisitor& f);
};

/// The record of a puzzle that releases one reward.
struct SecretPuzzleSaveData {
    bool ItemWasSpawned = false;

    void Fields(engine::FieldVisitor& f);
};

/// An unreadable text gives the default record.
template <class T>
T ReadOrDefault(const std::string& json)
{
    T record;
    engine::FromJson(json, record);
    return record;
}

} // namespace VidorudIvode
