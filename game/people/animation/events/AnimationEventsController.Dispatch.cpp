#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/AvatarParticlesController.h"

#include <string_view>

namespace VidorudIvode {

namespace {

using Handler = void (*)(AnimationEventsController& events, AnimationData& data);

// TODO(hands): the events about held items, sounds, layers and clothes.
const std::map<std::string_view, Handler> kHandlers = {
    {"blink_disable", [](auto& events, auto&) { events.Controller().StopAnimation(TrackName::Blink, false); }},
    {"reset_layers", [](auto& events, auto& data) { events.ResetLayers(&data, true); }},
    {"character_particles_off",
     [](auto& events, auto& data) { events.Avatar().ParticlesController()->StopParticle(data.GetAnimationName()); }},
};

} // namespace

/// Names match whole and case-sensitively; an unknown one does nothing.
void AnimationEventsController::OnEventCalled(const std::string& eventName, AnimationData& data)
{
    if (const auto handler = kHandlers.find(eventName); handler != kHandlers.end())
        handler->second(*this, data);
}

} // namespace VidorudIvode
