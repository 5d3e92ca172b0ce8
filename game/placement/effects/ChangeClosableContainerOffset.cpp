/*
 * Sets the z of a list of objects to one of two values, depending on whether a closable container
 * is open. It does so once at the start and again at each state change.
 */
#include "game/placement/effects/ChangeClosableContainerOffset.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickClosableContainerBase.h"

using engine::Ref;

namespace VidorudIvode {

void ChangeClosableContainerOffset::Fields(engine::FieldVisitor& f)
{
    f("gameObjectsToOffset", gameObjectsToOffset);
    f("closedOffset", closedOffset);
    f("openedOffset", openedOffset);
    f("useGlobalPosition", useGlobalPosition);
    f("autoSerializeClosableContainer", autoSerializeClosableContainer);
    f("closableContainer", closableContainer);
}

void ChangeClosableContainerOffset::Validate()
{
    // A reference that is already set is kept; the search only fills an empty one.
    if (autoSerializeClosableContainer && !closableContainer)
        closableContainer = Get<ClickClosableContainerBase>();
    if (gameObjectsToOffset.empty())
        engine::LogError("Objects to offset list is empty!");
}

void ChangeClosableContainerOffset::Started()
{
    // The reference must be set by now, from the scene data or by Validate.
    closableContainer->OnStateChange.Add(this, &ChangeClosableContainerOffset::OnStateChange);
    OnStateChange(closableContainer->IsOpen()); // it may have started first
}

void ChangeClosableContainerOffset::OnStateChange(bool open)
{
    // The offsets are z values to set, not amounts to add, so repeated events do not make the
    // objects drift. With openedOffset -2, an object at z 5 goes to -2 and stays there if the
    // event comes again.
    const auto setZ = useGlobalPosition ? TransformExtensions::SetZPosition : TransformExtensions::SetLocalPositionZ;
    for (const Ref<engine::Object>& object : gameObjectsToOffset)
        if (object)
            setZ(object->GetTransform(), open ? openedOffset : closedOffset);
}

} // namespace VidorudIvode
