#pragma once

#include "engine/reflection/Document.h"
#include "tools/content/Source.h"

#include <map>
#include <optional>

namespace content {

/// Names for draw orders, read from the tables `*.orders.json`. Wherever a scene or template sets a
/// field called "order", it may write "Wall", or "Wall+1" for just in front of that.
class DrawOrders {
public:
    DrawOrders(const std::vector<Source>& sources, Faults& faults);

    /// Replaces the names in a scene or template by their numbers; the game only ever sees numbers.
    void Resolve(Product& product) const;

private:
    void ReadTable(const Source& table);
    std::optional<int64_t> Find(std::string_view expression) const;
    void CopyResolved(engine::Document::Builder& builder, engine::Node node, const Product& product) const;

    std::map<std::string, int64_t, std::less<>> orders;
    Faults& faults;
};

} // namespace content
