/*
 * Exposes the single reference of the stand to reflection, under the key savableItem.
 */
#include "game/locations/hospital/IVBagController.h"

#include "engine/reflection/Fields.h"
#include "game/saving/SavableStaticItem.h"

namespace VidorudIvode {

void IVBagController::Fields(engine::FieldVisitor& f) { f("savableItem", savableItem); }

} // namespace VidorudIvode
