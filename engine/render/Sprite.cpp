#include "engine/render/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/render/Texture.h"
#include "engine/render/pictures/StoredSprite.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<const Texture> texture, Vec2 size, Vec2 pivot)
    : texture(std::move(texture)), size(size), pivot(pivot)
{
}

Sprite::Sprite(std::shared_ptr<const Texture> whole, Vec2 pivot, float pixelsPerUnit)
    : texture(std::move(whole)),
      size(Vec2{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())} / pixelsPerUnit),
      pivot(pivot),
      pixelsPerUnit(pixelsPerUnit)
{
}

namespace {

/// A sprite whose picture lies in a pack. Others may keep its texture after the pack is closed.
class PackSprite final : public Sprite {
public:
    PackSprite(const std::shared_ptr<Texture>& picture, const StoredSprite& stored)
        : Sprite(picture, stored.size, stored.pivot), picture(*picture)
    {
        SetBorder(stored.border);
    }
    ~PackSprite() override { picture.Forget(); }

private:
    Texture& picture;
};

std::unique_ptr<Asset> LoadSprite(const Pack::Entry& entry)
{
    if (const auto stored = StoredSprite::Read(entry.bytes))
        return std::make_unique<PackSprite>(std::make_shared<Texture>(stored->picture), *stored);
    LogError("{} is not a valid sprite", entry.path);
    return nullptr;
}

/// Magenta checkerboard shown for missing sprites.
struct MissingSprite {
    static Image Picture()
    {
        constexpr int size = 64, square = 16;
        Image image(size, size, {255, 0, 200, 255});
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x)
                if ((x / square + y / square) % 2 == 0)
                    image.At(x, y) = {40, 0, 40, 255};
        return image;
    }
    Sprite sprite{std::make_shared<Texture>(Picture()), {0.5f, 0.5f}};
};
PerRun<MissingSprite> missing;

} // namespace

void Sprite::AddKinds()
{
    Assets::AddKind("sprite", {LoadSprite});
    Assets::AddStandIn(typeid(Sprite), []() -> Asset* { return &missing->sprite; });
}

} // namespace engine
