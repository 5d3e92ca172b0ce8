/*
 * Counts elapsed time and saves the statistics whenever the interval is reached.
 */
#include "game/core/records/DataHandler.h"

#include "engine/time/Time.h"
#include "game/core/records/SavedStats.h"

namespace VidorudIvode {

void DataHandler::Created()
{
    MonoSingleton::Created();
    // A second instance must not be kept, or duplicates would outlive their scene.
    if (Instance() == this)
        engine::Scenes::Keep(GetObject());
}

void DataHandler::Update()
{
    timeSinceSave += engine::Time::Delta();
    if (timeSinceSave < SAVING_FREQUENCY)
        return;
    // Restarts from zero, dropping any overshoot.
    timeSinceSave = 0;
    SaveAllData();
}

void DataHandler::Paused(bool paused)
{
    if (paused)
        SaveAllData();
}

void DataHandler::SaveStats() { SavedStats::SaveStats(); }

} // namespace VidorudIvode
