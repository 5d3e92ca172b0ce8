/*
 * Compares sprites of different resolution. One controller swaps them on a single renderer and
 * rescales it so that the world size stays the same, and the other fills a grid with a labelled
 * copy for each sprite.
 */
#include "game/devtools/levels/SizeTests.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiText.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

using engine::Vec2;
using Kivorra::TextUtils::Decimal;

namespace VidorudIvode {

namespace {

std::string SizeText(const engine::Sprite& sprite)
{
    const Vec2 pixels = sprite.Size() * engine::Sprite::kPixelsPerUnit;
    return fmt::format("{} x {}", Decimal(pixels.x, 2), Decimal(pixels.y, 2));
}

} // namespace

void SizeTestController::Fields(engine::FieldVisitor& f)
{
    f("sr", sr);
    f("sprites", sprites);
}

void SizeTestController::Started()
{
    if (sprites.empty())
        return;
    // Fills the options backwards, so option 0 is the last sprite, which also sets the reference
    // size.
    for (auto sprite = sprites.rbegin(); sprite != sprites.rend(); ++sprite)
        options.push_back(SizeText(**sprite));
    defaultSize = sprites.back()->Size();
    defaultScale = sr->GetTransform().LocalScale().XY();
    Select(0);
}

// The option must be below the number of sprites. Of three sprites, option 0 takes index 2 and
// option 2 takes index 0.
void SizeTestController::Select(size_t option)
{
    selected = option;
    engine::Sprite& sprite = *sprites[sprites.size() - 1 - option];
    sr->SetSprite(&sprite);
    // A sprite 2 units wide, with a reference width of 4 and a starting scale of 1, gets scale 2
    // and so appears 4 wide again.
    sr->GetTransform().SetLocalScale(
        {defaultSize.x / sprite.Size().x * defaultScale.x, defaultSize.y / sprite.Size().y * defaultScale.y, 1});
}

void SizeTestController::Draw()
{
    Kivorra::Widgets::BeginPanel("Sprite size", {0.75f, 0.04f});
    if (Kivorra::Widgets::DropDown("##size", options, selected))
        Select(selected);
    ImGui::End();
}

void SizeTestGridController::Fields(engine::FieldVisitor& f)
{
    f("gridElement", gridElement);
    f("sprites", sprites);
    f("spawnT", spawnT);
}

void SizeTestGridController::Started()
{
    for (const auto& sprite : sprites) {
        const engine::Object& element = engine::Copy(*gridElement, spawnT.Get());
        element.GetInChildren<engine::UiImage>()->SetSprite(sprite.Get());
        element.GetInChildren<engine::UiText>()->SetText(SizeText(*sprite));
    }
}

} // namespace VidorudIvode
