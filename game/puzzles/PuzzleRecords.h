#pragma once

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

} // namespace VidorudIvode
