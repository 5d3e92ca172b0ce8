#pragma once

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// Interface for things that can be tapped on the town map.
class IMapClickable {
public:
    virtual int ClickPriority() const = 0; // where several overlap, the highest gets the tap
    virtual engine::Collider* GetCollider() const = 0;
    virtual bool CanBeClicked() const = 0;
    virtual void OnClicked() = 0;
    virtual void OnPressDown() = 0;
    virtual void OnPressUp() = 0;

protected:
    ~IMapClickable() = default;
};

} // namespace VidorudIvode
