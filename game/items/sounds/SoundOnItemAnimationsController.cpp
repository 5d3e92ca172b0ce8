/*
 * Starts and stops lists of sounds on named events from an item's animation. OnEvent splits the
 * name into a prefix and an index, FindSounds turns the index into a list, and Start or Stop
 * handles that whole list. Each entry keeps the ID of its playing sound, which is the only means
 * of stopping it later. Names with other prefixes are ignored.
 */
#include "game/items/sounds/SoundOnItemAnimationsController.h"

#include "engine/core/ParseNumber.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationsController.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/sound/SoundManager.h"

#include <utility>

using VidorudIvode::AnimationsController;
using VidorudIvode::Log;
using VidorudIvode::LogArea;
namespace Colors = VidorudIvode::Colors;

namespace SoundSystem {

namespace {

constexpr std::string_view kStart = "start_sound_";
constexpr std::string_view kStop = "stop_sound_";

} // namespace

void SoundOnItemAnimationsController::Fields(engine::FieldVisitor& f)
{
    f("audioClipNameData", audioClipNameData);
    f("animationsController", animationsController);
}

void SoundOnItemAnimationsController::Validate()
{
    if (!animationsController)
        animationsController = VidorudIvode::AutoSerializerItems::FindInItem<AnimationsController>(*this);
}

void SoundOnItemAnimationsController::Started()
{
    if (animationsController)
        animationsController->OnEvent().Add(this, &SoundOnItemAnimationsController::OnEvent);
}

void SoundOnItemAnimationsController::OnEvent(engine::TrackEntry&, const std::string& name)
{
    const std::string_view event = name;
    if (event.starts_with(kStart)) {
        if (AudioClipNameDataList* sounds = FindSounds(event.substr(kStart.size()), event))
            Start(*sounds);
    } else if (event.starts_with(kStop)) {
        if (AudioClipNameDataList* sounds = FindSounds(event.substr(kStop.size()), event))
            Stop(*sounds);
    }
}

// Returns null after logging if the index is unusable, and the event is then dropped.
// "start_sound_2" leaves "2", the third list; with only two lists, 2 >= 2 is out of range.
AudioClipNameDataList* SoundOnItemAnimationsController::FindSounds(std::string_view index, std::string_view eventName)
{
    const auto parsed = engine::ParseNumber<int>(index);
    if (!parsed) {
        Log::MessageFormat({LogArea::Sounds, this}, "Failed to parse sound event index from event name: {0}.",
                           eventName, Colors::red);
        return nullptr;
    }
    const int number = *parsed;
    // The size is cast to int so that a negative number is compared as signed.
    if (number < 0 || number >= static_cast<int>(audioClipNameData.size())) {
        Log::MessageFormat({LogArea::Sounds, this}, "Sound event index {0} is out of range for the {1}.", number,
                           Colors::red, "audioClipNameData", Colors::red);
        return nullptr;
    }
    return &audioClipNameData[static_cast<size_t>(number)];
}

void SoundOnItemAnimationsController::Start(AudioClipNameDataList& sounds)
{
    SoundManager* manager = SoundManager::Instance();
    if (!manager)
        return;
    // Playing again overwrites the IDs, so sounds still running from an earlier start must be
    // stopped first, or their loops could no longer be reached.
    Stop(sounds);
    for (AudioClipNameData& sound : sounds)
        sound.audioSourceID = manager->PlaySoundSpatial(sound.audioClipName, GetObject())->SetLoop(sound.loop).Id();
    // A clip that is cut short may never reach its stop event, which would leave loops running.
    // The controller is set here, since OnEvent is only subscribed when it is.
    animationsController->SetOnInterrupt(this, &SoundOnItemAnimationsController::StopAll);
}

void SoundOnItemAnimationsController::Stop(AudioClipNameDataList& sounds)
{
    // Taking the ID out of the entry keeps a later Stop from using it again.
    if (SoundManager* manager = SoundManager::Instance())
        for (AudioClipNameData& sound : sounds)
            manager->StopSound(std::exchange(sound.audioSourceID, {}));
}

void SoundOnItemAnimationsController::StopAll(engine::TrackEntry&)
{
    // Covers every list, as the interrupted clip may have started more than one.
    for (AudioClipNameDataList& sounds : audioClipNameData)
        Stop(sounds);
}

} // namespace SoundSystem
