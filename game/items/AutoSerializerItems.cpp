/*
 * Logs the error for Require, naming the component and the field that stayed empty.
 */
#include "game/items/AutoSerializerItems.h"

#include "engine/core/Log.h"

namespace VidorudIvode {

void AutoSerializerItems::ReportMissing(const engine::Component& component, std::string_view fieldName)
{
    engine::LogError("'{}' is missing '{}' reference", component.Name(), fieldName);
}

} // namespace VidorudIvode
