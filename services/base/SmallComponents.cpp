/*
 * Finds a placeholder's renderer on demand and lists its references for the field visitor. A
 * renderer found on the object is kept, so the search repeats only while the reference is empty.
 */
#include "services/base/SmallComponents.h"

#include "engine/reflection/Fields.h"

namespace Kivorra {

engine::Renderer* PlaceholderReferences::Renderer()
{
    if (!rendererComponent)
        rendererComponent = Get<engine::Renderer>();
    return rendererComponent.Get();
}

void PlaceholderReferences::Fields(engine::FieldVisitor& f)
{
    f("autoUpdateCollider", autoUpdateCollider);
    f("meshCollider", meshCollider);
    f("rendererComponent", rendererComponent);
    f.Method("Renderer", this, &PlaceholderReferences::Renderer);
}

} // namespace Kivorra
