#pragma once

#include <string>

namespace engine {

class FieldVisitor;

/// Where designers and code put something among what is drawn with it, before its depth counts.
class SortingPlace {
public:
    void Fields(FieldVisitor& f);

    int Layer() const { return layerIndex; } // an index of SortingLayers
    void SetLayer(int index);
    int Order() const { return order; } // 16 bits
    void SetOrder(int newOrder);

    /// When the fields have been read.
    void FindLayer();

private:
    std::string layer{"Default"};
    int layerIndex = 0;
    int order = 0;
};

} // namespace engine
