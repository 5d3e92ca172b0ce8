#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Has the saved stats written: now and then, and whenever the player may not come back. It stays
/// through all scenes.
class DataHandler final : public MonoSingleton<DataHandler> {
public:
    static constexpr float SAVING_FREQUENCY = 1000; // seconds of play

    void SaveAllData();

    void Created() override;
    void Update() override;
    void Paused(bool paused) override;
    void Quitting() override { SaveAllData(); }

private:
    float timeSinceSave = 0;
};

} // namespace VidorudIvode
