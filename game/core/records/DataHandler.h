#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Saves SavedStats periodically, on pause and on quit.
/// Persists across scenes.
class DataHandler final : public MonoSingleton<DataHandler> {
public:
    static constexpr float SAVING_FREQUENCY = 1000; // seconds of play

    void SaveAllData() { SaveStats(); }
    void SaveStats();

    void Created() override;
    void Update() override;
    void Paused(bool paused) override;
    void Quitting() override { SaveAllData(); }

private:
    float timeSinceSave = 0;
};

} // namespace VidorudIvode
