#pragma once

#include <memory>

namespace VidorudIvode {

/// A non-owning pointer to an asset that lives as long as the run. It lets one member hold
/// either an asset or a run-time copy of one.
template <class T>
std::shared_ptr<T> Borrowed(T* asset)
{
    return {std::shared_ptr<void>(), asset};
}

/// For types that exist both as assets and as run-time copies owned by shared pointers.
template <class T>
class AssetOrCopy : public std::enable_shared_from_this<T> {
public:
    bool IsCopy() const { return !this->weak_from_this().expired(); }
    /// Keeps a copy alive; borrows an asset.
    std::shared_ptr<T> Hold() { return IsCopy() ? this->shared_from_this() : Borrowed(static_cast<T*>(this)); }
};

} // namespace VidorudIvode
