#pragma once

namespace VidorudIvode {

/// What a key or a card unlocks.
class ILockable {
public:
    virtual bool IsLocked() const = 0;
    virtual void Unlock() = 0;
    /// Without sound or motion, for a key that is restored with the scene.
    virtual void UnlockViaSave() = 0;
    virtual void Lock() = 0;

protected:
    ~ILockable() = default;
};

} // namespace VidorudIvode
