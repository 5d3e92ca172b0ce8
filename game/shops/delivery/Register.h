/*
 * Declares the single call through which the delivery types get registered.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace Delivery {

void RegisterDelivery(engine::Types& types);

} // namespace Delivery
