#include "engine/render/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/render/Texture.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<const Texture> texture, Rect uv, Vec2 size, Vec2 pivot)
    : texture(std::move(texture)), uv(uv), size(size), pivot(pivot)
{
}

Sprite::Sprite(std::shared_ptr<const Texture> whole, Vec2 pivot, float pixelsPerUnit)
    : texture(std::move(whole)),
      uv{{0, 0}, {1, 1}},
      size(Vec2{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())} / pixelsPerUnit),
      pivot(pivot),
      pixelsPerUnit(pixelsPerUnit)
{
}

namespace {

/// Content of the kind "page".
class TexturePage final : public Asset {
public:
    explicit TexturePage(std::span<const char> packed) : texture(std::make_shared<Texture>(packed)) {}
    ~TexturePage() override { texture->Forget(); }

    const std::shared_ptr<Texture> texture;
};

std::unique_ptr<Asset> LoadPage(const Pack::Entry& entry)
{
    if (PageFormat::ReadSize(entry.bytes))
        return std::make_unique<TexturePage>(entry.bytes);
    LogError("{} is no texture page", entry.path);
    return nullptr;
}

std::unique_ptr<Asset> LoadSprite(const Pack::Entry& entry)
{
    const auto document = Document::View(entry.bytes);
    if (!document)
        return nullptr;
    StoredSprite stored;
    ReadFields(ValueOf(stored), document->Root());
    const auto* page = Assets::Find<TexturePage>(stored.page);
    if (!page)
        return nullptr;
    auto sprite = std::make_unique<Sprite>(page->texture, stored.uv, stored.size, stored.pivot);
    sprite->SetBorder(stored.border);
    return sprite;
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
    Assets::AddKind("page", {LoadPage});
    Assets::AddKind("sprite", {LoadSprite});
    Assets::AddStandIn(typeid(Sprite), []() -> Asset* { return &missing->sprite; });
}

} // namespace engine
