#pragma once

#include "engine/reflection/Document.h"
#include "tools/content/Source.h"

namespace content {

/// What a JSON file gives to the game: one piece, or one for each row of a family table.
std::vector<Product> BuildTrees(const Source& source, Faults& faults);

/// A data asset as packs hold it: {"type": "Sound", "volume": 1} becomes {"type": "Sound", "fields": {"volume": 1}}.
/// `defaults` fills in what it leaves out.
engine::Document BuildData(engine::Node root, engine::Node defaults = {});

} // namespace content
