/*
 * Lists the destroy event as a field under its name.
 */
#include "game/items/ItemEvents.h"

#include "engine/reflection/Fields.h"

void VidorudIvode::ItemEvents::Fields(engine::FieldVisitor& f) { f("OnItemDestroy", OnItemDestroy); }
