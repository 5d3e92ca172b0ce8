#pragma once

#include <string>

namespace engine {

class FieldVisitor;

/// Sorting layer and order of a renderer or group. Both take priority over depth.
class SortingPlace {
public:
    void Fields(FieldVisitor& f);

    int Layer() const { return layerIndex; } // an index of SortingLayers
    void SetLayer(int index);
    int Order() const { return order; } // 16 bits
    void SetOrder(int newOrder);

    /// Resolves the layer name. Call after the fields have been read.
    void FindLayer();

private:
    std::string layer{"Default"};
    int layerIndex = 0;
    int order = 0;
};

} // namespace engine
