/*
 * Names an animation's fields for the field visitor, and answers whether a selection may list it
 * and whether a person may play it now with a given item. Neither answer looks at the other.
 */
#include "game/people/animation/AnimationData.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"

#include <algorithm>

namespace VidorudIvode {

void AnimationData::Fields(engine::FieldVisitor& f)
{
    f("MainAnimationName", mainAnimationName);
    f("TrackName", trackName);
    f("animationConditions", animationConditions);
    f("avatarAgeCategory", avatarAgeCategory);
    f("toddlerAnimationVariant", toddlerAnimationVariant);
    f("IncompatibleStates", incompatibleStates);
    f("VisibleInAnimationSelection", visibleInAnimationSelection);
    f("Icon", icon);
    f("customSettings", customSettings);
}

bool AnimationData::CanBeShownInSelection() const
{
    // The icon may be null, so it is tested before its name is read.
    return visibleInAnimationSelection && icon && icon->Name() != "Knob"; // a placeholder of the artists
}

bool AnimationData::IsAnimationAvailable(ItemBase* currentItem, AnimationController& avatar) const
{
    // Null entries are passed over, so an empty list makes the animation available.
    return std::ranges::all_of(animationConditions, [&](const engine::Ref<AnimationConditionBase>& condition) {
        return !condition || condition->IsAvailable(currentItem, avatar);
    });
}

void AnimationSet::Fields(engine::FieldVisitor& f) { f("Animations", Animations); }

} // namespace VidorudIvode
