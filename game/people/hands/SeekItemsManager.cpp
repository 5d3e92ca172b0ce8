/*
 * Treats the reaching hands as one group. Validate collects their controllers, Created gives each
 * a way back to this manager, and from then on they use it to share a seek animation and to learn
 * whether any hand is still seeking.
 */
#include "game/people/hands/SeekItemsManager.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/hands/SeekItemController.h"

#include <algorithm>

namespace VidorudIvode {

void SeekItemsManager::Fields(engine::FieldVisitor& f) { f("seekItemControllers", seekItemControllers); }

void SeekItemsManager::Validate()
{
    seekItemControllers = AutoSerializerItems::GetAllComponents<SeekItemController>(GetObject());
}

void SeekItemsManager::Created()
{
    // Must happen before a hand starts seeking, as the controllers don't check for a missing
    // manager.
    for (const auto& hand : seekItemControllers)
        hand->Init(*this);
}

void SeekItemsManager::DisableHandOverriding()
{
    for (const auto& hand : seekItemControllers)
        hand->SetFollowBoneMode();
}

bool SeekItemsManager::HasActiveActions() const
{
    return std::ranges::any_of(seekItemControllers, [](const auto& hand) { return hand->IsActionActive(); });
}

} // namespace VidorudIvode
