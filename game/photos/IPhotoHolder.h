#pragma once

#include <memory>
#include <string>

namespace engine {
class Sprite;
}

namespace VidorudIvode {

/// Shows a photo of the PhotoManager.
class IPhotoHolder {
public:
    virtual std::string GetPhotoName() const = 0;
    /// Whether it shows the photo larger than a print, and so needs all of its pixels.
    virtual bool ShowsLarge() const { return false; }
    /// The holder keeps its share of the sprite for as long as it shows it.
    virtual void ChangeSprite(std::shared_ptr<engine::Sprite> sprite) = 0;
    /// Its photo name is about to be reused.
    virtual void DestroyObject() = 0;

protected:
    ~IPhotoHolder() = default;
};

} // namespace VidorudIvode
