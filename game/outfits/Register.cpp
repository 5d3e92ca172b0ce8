/*
 * Adds the outfit component AttachmentsHandler to the engine's type registry.
 */
#include "game/outfits/Register.h"

#include "engine/scene/Types.h"
#include "game/outfits/AttachmentsHandler.h"

void VidorudIvode::RegisterOutfits(engine::Types& types) { types.Add<AttachmentsHandler>(); }
