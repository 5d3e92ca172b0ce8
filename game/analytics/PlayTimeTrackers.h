#pragma once

#include "engine/reflection/Fields.h"
#include "game/analytics/AnalyticsTimeStampsRangeSO.h"
#include "game/analytics/Milestones.h"
#include "game/core/MonoSingleton.h"

#include <array>

// Trackers of how long and how often the game is played. Each has its own object in the town scene, and deactivates it
// when it has nothing left to report.
namespace VidorudIvode {

/// The first tracker of a type stays for the rest of the run; those of later visits to the town never run.
template <class T>
class PersistentTracker : public MonoSingleton<T> {
public:
    void Created() override
    {
        MonoSingleton<T>::Created();
        if (MonoSingleton<T>::Instance() == this)
            engine::Scenes::Keep(this->GetObject());
        else
            this->SetEnabled(false);
    }
};

template <class T>
class MilestoneTracker : public PersistentTracker<T> {
public:
    void Fields(engine::FieldVisitor& f) override { f("timeStampsSO", timeStampsSO); }

protected:
    engine::Ref<AnalyticsTimeStampsRangeSO> timeStampsSO;
};

/// Reports milestones of the time played in each scene.
class AnalyticsScenePlayTime final : public MilestoneTracker<AnalyticsScenePlayTime> {
public:
    void Started() override;
    void Update() override;

private:
    void SetUpForActiveScene();

    std::string sceneName;
    PlayTimeCounter counter;
};

/// Reports milestones of the time played by day and by night. Started in an ignored scene, it stays off for the run.
class AnalyticsCyclePlayTime final : public MilestoneTracker<AnalyticsCyclePlayTime> {
public:
    void Started() override;
    void Update() override;

private:
    std::array<PlayTimeCounter, 2> dayCycleInfo; // by DayCycle
};

/// Reports milestones of the install's total play time: the last one tells when a player stopped playing.
class AnalyticsPlayerDropOff final : public MilestoneTracker<AnalyticsPlayerDropOff> {
public:
    void Started() override;
    void Update() override;

private:
    Milestones milestones;
};

/// Reports the scene in which the game was put aside.
class AnalyticsGameClosed final : public PersistentTracker<AnalyticsGameClosed> {
public:
    void Paused(bool paused) override;
};

/// Counts launches.
class AnalyticsSession final : public PersistentTracker<AnalyticsSession> {
public:
    void Created() override;
};

} // namespace VidorudIvode
