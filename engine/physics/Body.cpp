#include "engine/physics/Body.h"

#include "engine/physics/Contacts.h"
#include "engine/reflection/Fields.h"

namespace engine {

void Body::Fields(FieldVisitor& f)
{
    f("isSimulated", isSimulated);
    f("isTouchedAsOne", isTouchedAsOne);
}

/// Colliders cache their body and may have been created before it.
void Body::Created()
{
    for (Collider* collider : GetAllInChildren<Collider>())
        collider->Moved();
}

void Body::SetSimulated(bool on)
{
    if (isSimulated == on)
        return;
    isSimulated = on;
    for (Collider* collider : GetAllInChildren<Collider>())
        Contacts::Get().NoteChanged(*collider);
}

} // namespace engine
