/*
 * Ties an action to its item: Validate fills an empty selfItem from the parents, and Created
 * reports an action that still has none.
 */
#include "game/items/actions/ActionBase.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Types.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ActionBase::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("activateTime", activateTime);
    f("overlapBounds", overlapBounds);
}

void ActionBase::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void ActionBase::Created()
{
    // An override of Validate that skips the base leaves an unset selfItem empty; creation still
    // goes on after the error.
    if (!selfItem)
        engine::LogError("'{}' is missing 'selfItem' reference. Make sure base.OnValidate() is called from derived "
                         "classes",
                         Name());
}

std::string ActionBase::ToString() const
{
    return fmt::format("Action: [{}]  |  Item: [{}] ", Type().ShortName(), selfItem ? selfItem->Name() : "");
}

} // namespace VidorudIvode
