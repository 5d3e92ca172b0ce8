#pragma once

namespace VidorudIvode {

/// An area in which what lies lower is nearer.
class IAreaWithDepth {
public:
    virtual float GetTopY() const = 0;
    virtual float GetBottomY() const = 0;

protected:
    virtual ~IAreaWithDepth() = default;
};

} // namespace VidorudIvode
