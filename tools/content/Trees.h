#pragma once

#include "engine/reflection/Document.h"
#include "tools/content/Source.h"

namespace content {

/// Compiles a JSON source: one product, or one per row of a table.
std::vector<Product> BuildTrees(const Source& source, Faults& faults);

/// A data asset as packs hold it: {"type": "Sound", "volume": 1} becomes {"type": "Sound", "fields": {"volume": 1}}.
/// `defaults` fills in what it leaves out.
engine::Document BuildData(engine::Node root, engine::Node defaults = {});

} // namespace content
