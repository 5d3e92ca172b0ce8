/*
 * Registers the abstract Text as a base and TextRenderer as a type.
 */
#include "engine/text/Register.h"

#include "engine/scene/Types.h"
#include "engine/text/TextRenderer.h"

namespace engine {

void RegisterText(Types& types)
{
    types.AddBase<Text>();
    types.Add<TextRenderer>();
}

} // namespace engine
