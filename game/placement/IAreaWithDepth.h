#pragma once

namespace VidorudIvode {

/// An area in which lower items are drawn in front.
class IAreaWithDepth {
public:
    virtual float GetTopY() const = 0;
    virtual float GetBottomY() const = 0;

protected:
    virtual ~IAreaWithDepth() = default;
};

} // namespace VidorudIvode
