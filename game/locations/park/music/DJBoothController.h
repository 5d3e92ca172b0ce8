#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/AudioSourceControllerBase.h"

#include <map>
#include <string>
#include <vector>

namespace engine {
class Skeleton;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

class ClickActionStateChanger;
class DJBoothDiscSpot;
class DJBoothSpecialSpeaker;

/// Several turntables and a slider that picks the one that is heard. The others keep their place in their tracks.
/// While the booth plays, the room's own music waits.
class DJBoothController final : public engine::Component {
public:
    /// One turntable.
    struct DJBoothState {
        engine::Color color;
        engine::Ref<engine::SpriteRenderer> discLightRenderer;
        engine::Ref<PlacementBase> discPlacement;
        engine::Ref<DJBoothDiscSpot> discSpot;
        engine::Ref<engine::Object> discParent;
        engine::Ref<engine::SoundSource> audioSource;
        float sliderValue = 0; // the slider's local x

        ItemBase* Disc() const; // null unless the slot's first item is one
        bool HasDiscPlaced() const { return Disc() != nullptr; }
        SoundSystem::AudioClipName GetBGM() const;
        void Fields(engine::FieldVisitor& f);
    };

    /// The selected slot; null for a slider state that has none.
    const DJBoothState* ActiveBoothState() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnClickStateChanged(int slot, bool) { Select(slot, true); }
    void Select(int slot, bool animated);
    engine::Routine MoveSlider(float x);
    void SeatDisc(const DJBoothState& slot, ItemBase& disc);
    void OnDiscPlaced(int slot, ItemBase& item);
    void OnDiscRemoved(int slot, ItemBase& item);

    void CrossFade();
    void PauseHeardTrack();
    void StartActiveAnimations();
    void StopActiveAnimations();
    void OnMusicStateToggled(bool enabled);
    void SetBlocksMusic(bool blocks);

    float stateChangeSpeed = 0; // of the slider, units a second
    float discSpecificPlacementOffset = 0;
    std::vector<DJBoothState> boothStates;
    engine::Ref<ClickActionStateChanger> clickStateChanger; // its state is the selected slot
    engine::Ref<engine::SpriteRenderer> boothTopLightRenderer;
    engine::Ref<engine::Object> boothSlider;
    engine::Ref<engine::Skeleton> boothSkeletonAnimation;
    std::string activeBoothAnimation;
    engine::Ref<engine::Skeleton> backgroundSkeletonAnimation;
    std::string activeBackgroundAnimation;
    engine::Ref<engine::Skeleton> normalSpeakerSkeletonAnimation;
    std::string normalSpeakerAnimation;
    engine::Ref<DJBoothSpecialSpeaker> specialSpeaker;

    bool isActive = false;    // the selected slot holds a disc
    bool soundEnabled = true; // the room's music switch
    engine::RoutineId sliderMove = 0;
    SoundSystem::AudioHandle activeAudioController;                 // the audible track
    std::map<int, SoundSystem::AudioHandle> audioSourceControllers; // all that were started, by slot
};

} // namespace VidorudIvode
