#pragma once

namespace VidorudIvode {

/// Stands as an item's state while the player carries it.
class IItemState {
protected:
    virtual ~IItemState() = default;
};

} // namespace VidorudIvode
