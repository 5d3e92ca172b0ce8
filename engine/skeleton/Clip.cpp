/*
 * Makes one shared empty clip on first use and hands it out.
 */
#include "engine/skeleton/Clip.h"

namespace engine {

const std::shared_ptr<const Clip>& Clip::Empty()
{
    static const auto empty = std::make_shared<const Clip>(Clip{.name = "<empty>"});
    return empty;
}

} // namespace engine
