#pragma once

namespace VidorudIvode {

class SavableItem;

/// A part of an item that keeps data outside the item's record, which a clone would otherwise lack.
class ICloneListener {
public:
    /// Called on the clone, after it has loaded the original's record.
    virtual void OnClonedFrom(SavableItem& original) = 0;

protected:
    ~ICloneListener() = default;
};

} // namespace VidorudIvode
