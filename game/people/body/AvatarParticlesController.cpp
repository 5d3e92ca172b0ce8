/*
 * Plays and stops an avatar's particle systems, and manages the particle objects that worn items
 * bring along. The first kind is set up in two dictionaries, and every lookup goes through
 * ForEachSystem. The second is copied from the item's templates on first use and afterwards found
 * again by object name, so the names tie a template to its copy.
 */
#include "game/people/body/AvatarParticlesController.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Template.h"
#include "game/core/log/Log.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

using engine::ParticleSystem;
using engine::Ref;

namespace VidorudIvode {

namespace {

// Runs the action on each system listed under the key, skipping empty references in the list.
template <class Map, class Action>
void ForEachSystem(const Map& map, typename Map::Key key, Action act)
{
    if (const auto* systems = map.Find(key))
        for (const Ref<ParticleSystem>& system : *systems)
            if (system)
                act(*system);
}

// The object is activated first, since a system may sit on one that is switched off.
void ActivateAndPlay(ParticleSystem& system)
{
    system.GetObject().SetActive(true);
    system.Play();
}

// Returns a copy, because an item without draggable data yields a temporary empty list to which a
// reference would dangle.
std::vector<Ref<engine::Template>> ParticleTemplatesOf(const ItemBaseSO& item)
{
    const auto& data = item.Data().stylingDraggableData;
    return data ? data->particleSystems : std::vector<Ref<engine::Template>>();
}

} // namespace

void AvatarParticlesController::Fields(engine::FieldVisitor& f)
{
    f("animationParticles", animationParticles);
    f("avatarParticles", avatarParticles);
}

void AvatarParticlesController::PlayParticle(AnimationName name)
{
    Log::MessageFormat(LogArea::AnimationParticles, "Play Particle: {0}", name);
    ForEachSystem(animationParticles, name, ActivateAndPlay);
}

void AvatarParticlesController::StopParticle(AnimationName name)
{
    Log::MessageFormat(LogArea::AnimationParticles, "StopParticle: {0}", name);
    // Crying is the one animation whose particles are cleared as well as stopped.
    const bool clearsAtOnce = name == AnimationName::EmotionCrying;
    ForEachSystem(animationParticles, name,
                  [=](ParticleSystem& system) { clearsAtOnce ? system.StopAndClear() : system.Stop(); });
}

void AvatarParticlesController::PlayParticle(AvatarParticles kind)
{
    Log::MessageFormat(LogArea::AnimationParticles, "Play Particle: {0}", kind);
    ForEachSystem(avatarParticles, kind, ActivateAndPlay);
}

void AvatarParticlesController::PlayParticle(AvatarParticles kind, engine::Color color)
{
    Log::MessageFormat(LogArea::AnimationParticles, "Play Particle: {0} with color {1}", kind,
                       fmt::format("({}, {}, {}, {})", color.r, color.g, color.b, color.a));
    ForEachSystem(avatarParticles, kind, [=](ParticleSystem& system) {
        // Set before Play, so that the system already has the colour when it starts.
        system.SetStartColor(color);
        ActivateAndPlay(system);
    });
}

void AvatarParticlesController::StopParticle(AvatarParticles kind)
{
    Log::MessageFormat(LogArea::AnimationParticles, "StopParticle: {0}", kind);
    ForEachSystem(avatarParticles, kind, [](ParticleSystem& system) { system.Stop(); });
}

// Finds a copy whether it is active or not, which lets TryAttachParticles switch a disabled one
// back on.
engine::Object* AvatarParticlesController::FindAttached(const std::string& name) const
{
    for (const Ref<engine::Object>& attached : attachedParticles)
        if (attached && attached->Name() == name)
            return attached.Get();
    return nullptr;
}

void AvatarParticlesController::TryAttachParticles(const ItemBaseSO& item)
{
    for (const Ref<engine::Template>& particles : ParticleTemplatesOf(item)) {
        const engine::Object& original = particles->Root();
        // Templates whose roots have the same name share one copy, even across items.
        if (engine::Object* attached = FindAttached(original.Name())) {
            attached->SetActive(true);
            continue;
        }
        // The copy becomes a child of this object at its position, and its angles are then zeroed,
        // whatever the template's were.
        engine::Object& copy = engine::Copy(original, GetTransform().Position(), &GetObject());
        copy.GetTransform().SetAngles({});
        // FindAttached compares with the template root's name, so a copy under another name would
        // be missed and made again each time.
        copy.SetName(original.Name());
        attachedParticles.emplace_back(copy);
    }
}

void AvatarParticlesController::TryDisableAttachedParticles(const ItemBaseSO& item)
{
    // Copies are only deactivated and stay in attachedParticles. A template that was never
    // attached is skipped.
    for (const Ref<engine::Template>& particles : ParticleTemplatesOf(item))
        if (engine::Object* attached = FindAttached(particles->Root().Name()))
            attached->SetActive(false);
}

void AnimationActionPlayAvatarParticles::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData& data)
{
    // An animation name without an entry in the dictionary plays nothing.
    avatar.ParticlesController()->PlayParticle(data.GetAnimationName());
}

} // namespace VidorudIvode
