#pragma once

namespace VidorudIvode {

/// Marker interface for an item's state controller while the player drags it.
class IItemState {
protected:
    virtual ~IItemState() = default;
};

} // namespace VidorudIvode
