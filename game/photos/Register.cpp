#include "game/photos/Register.h"

#include "engine/scene/Types.h"
#include "game/photos/VideoRecordingManager.h"

void VidorudIvode::RegisterPhotos(engine::Types& types) { types.Add<VideoRecordingManager>(); }
