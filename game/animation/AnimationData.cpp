/*
 * Ties the stored field names of the animation assets to their members and decides which
 * animations a selection may show.
 */
#include "game/animation/AnimationData.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"

namespace VidorudIvode {

void AnimationData::Fields(engine::FieldVisitor& f)
{
    f("MainAnimationName", mainAnimationName);
    f("avatarAgeCategory", avatarAgeCategory);
    f("toddlerAnimationVariant", toddlerAnimationVariant);
    f("IncompatibleStates", incompatibleStates);
    f("VisibleInAnimationSelection", visibleInAnimationSelection);
    f("Icon", icon);
    f("customSettings", customSettings);
}

// The icon is tested before its name is read, so an animation without one is simply hidden, as is
// one flagged invisible.
bool AnimationData::CanBeShownInSelection() const
{
    return visibleInAnimationSelection && icon && icon->Name() != "Knob"; // a placeholder of the artists
}

void AnimationSet::Fields(engine::FieldVisitor& f) { f("Animations", Animations); }

} // namespace VidorudIvode
