#include "game/people/outfits/Register.h"

#include "engine/scene/Types.h"
#include "game/people/outfits/AttachmentsHandler.h"

void VidorudIvode::RegisterOutfits(engine::Types& types) { types.Add<AttachmentsHandler>(); }
