/*
 * Lists the orientations that an item can be asked to take.
 */
#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

ENGINE_ENUM(ItemRotation, Horizontal, Vertical, Custom, Default)

} // namespace VidorudIvode
