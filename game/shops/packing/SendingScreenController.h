/*
 * Holds the state of the sending station's screen and the list of homes that it offers. The
 * station calls one of the Show methods as its own status changes, and asks for the active home's
 * scene and landing point when a gift is delivered. The index of that home is kept here and moves
 * only through SelectHouse.
 */
#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;
class FadeEffect;

struct ScreenSaveData {
    bool IsTurnedOff = false;

    // The string is the key the flag is visited under, so changing it would no longer match
    // records that were written with it.
    void Fields(engine::FieldVisitor& f) { f("<IsTurnedOff>k__BackingField", IsTurnedOff); }
};

/// The screen of the sending station: the choice of a home, then the progress of a send.
class SendingScreenController final : public engine::Component, public SavableComponent<ScreenSaveData> {
public:
    void ShowIdleStatus();
    void ShowReadyStatus();
    void ShowSendingStatus(float sendDuration);
    // The station waits this long after the lift, so that the end animation can play out.
    float GetSendFinishDuration() const;

    // Needs at least one entry in housesData, as the index is not checked.
    SceneNames ActiveHouseScene() const { return housesData[activeHouseIndex].Scene; }
    /// A random point where gifts land in that home.
    engine::Vec3 ActiveHouseSpawnPos() const;

    // Only the power state is saved; the chosen home starts again at index 0.
    ScreenSaveData State() const override;
    void Restore(const ScreenSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct HouseData {
        SceneNames Scene = SceneNames::HomeAreaMain;
        std::string IdleAnim;
        std::string StartAnim;
        engine::Vec2 spawnRangeX; // least and greatest
        engine::Vec2 spawnRangeY;

        void Fields(engine::FieldVisitor& f);
    };

    // Wraps around the list, so a step back is passed as size - 1.
    void SelectHouse(size_t stepsAhead);
    void SetButtonActiveState(bool isActive);
    void SetTurnedOff(bool off);

    engine::Ref<AnimationsController> animControl;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ClickHandler> houseSelectBack;
    engine::Ref<ClickHandler> houseSelectNext;
    engine::Ref<FadeEffect> backButtonFade;
    engine::Ref<FadeEffect> nextButtonFade;
    std::string readyStartAnim;
    std::string readyLoopAnim;
    std::string sendAnim;
    std::string sendEndAnim;
    std::string screenOffAnim;
    std::vector<HouseData> housesData;

    bool isIdle = false;
    bool isTurnedOff = false;
    bool backButtonActive = false; // both arrows respond
    size_t activeHouseIndex = 0;
};

} // namespace VidorudIvode
