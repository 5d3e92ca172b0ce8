#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

/// Registers the trackers that are rows of the table, and have no code of their own.
void RegisterTrackerTable(engine::Types& types);

} // namespace VidorudIvode
