#pragma once

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "game/people/outfits/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// The colours of a tool, one for each colour slot of what it colours. Entries may be null.
using PaletteList = std::vector<engine::Ref<ColorPalette>>;

std::vector<ColorPalette*> ToPointers(const PaletteList& palettes);
/// The colour of the first palette that is set, or white. Empty for an empty list: the particles then keep their
/// colour.
std::optional<engine::Color> ParticleColorOf(const PaletteList& palettes);

} // namespace VidorudIvode
