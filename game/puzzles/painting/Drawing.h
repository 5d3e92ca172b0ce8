#pragma once

#include "engine/render/Image.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "game/items/Forward.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// A picture that is painted at run time and kept in a PNG file, shown by the SpriteRenderer beside it.
/// Whatever its owner has not saved yet is written when the scene is saved or the object is hidden.
class Drawing final : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    static constexpr float DRAW_STEP_MODIFIER = 20; // stamps per world unit of a stroke

    /// The centres of the stamps that join two points, both ends included.
    static std::vector<Vec2> StrokePoints(Vec2 from, Vec2 to);
    /// The file name for an item that has no instance id.
    static std::string FileNameOfKind(ItemBase& item);

    /// Replaces the whole picture; the renderer takes its size.
    void Show(engine::Image picture, float pixelsPerUnit = engine::Sprite::kPixelsPerUnit);
    const engine::Image& Picture() const { return image; }

    // In world units. A stamp replaces pixels, alpha included, so a clear colour erases.
    void StampCircle(Vec2 center, float radius, engine::Color color);
    void StampBox(Vec2 center, Vec2 size, engine::Color color);

    /// Writes the file if anything was stamped since the last write.
    void Save();
    std::string FileName;

    void Created() override;
    void LateUpdate() override;
    void SwitchedOff() override { Save(); }
    void Paused(bool paused) override;
    void Quitting() override { Save(); }

private:
    /// A stamp's centre and half size in whole pixels.
    struct Block {
        int x, y, halfWidth, halfHeight;
    };

    std::optional<Block> BeginStamp(Vec2 center, Vec2 halfSize);
    engine::SpriteRenderer& GetRenderer() const;

    engine::Image image;
    std::shared_ptr<engine::Texture> canvasTexture;
    std::unique_ptr<engine::Sprite> sprite;
    bool isUnsaved = false;
};

} // namespace VidorudIvode
