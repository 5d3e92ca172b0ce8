/*
 * Paints circles and boxes into an image in memory, shows it through a texture and saves it
 * through DrawingFiles. Show must come first, since stamps need its texture and sprite. A stamp
 * converts world units to pixels, changes the image, marks it unsaved and turns frames on;
 * LateUpdate then uploads the result once and turns them off. Save does nothing until the owner
 * has set FileName.
 */
#include "game/puzzles/painting/Drawing.h"

#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/saving/SavableItemsManager.h"
#include "services/snapshots/GameSnapshotController.h"

#include <algorithm>
#include <bit>
#include <cmath>

using engine::Pixel;
using engine::Vec2;

namespace VidorudIvode {

namespace {

Pixel PixelOf(engine::Color color) { return std::bit_cast<Pixel>(color.Packed()); }
int RoundUp(float value) { return static_cast<int>(std::ceil(value)); }
int RoundToEven(float value) { return static_cast<int>(std::lrint(value)); }

/// Both ends included; what lies outside the image is skipped.
void FillRow(engine::Image& image, int y, int left, int right, Pixel paint)
{
    // Clipping can empty the row: in an image 256 wide, 260 to 270 becomes 260 to 255 and is
    // skipped.
    left = std::max(left, 0);
    right = std::min(right, image.Width() - 1);
    if (y >= 0 && y < image.Height() && left <= right)
        std::fill_n(&image.At(left, y), right - left + 1, paint);
}

} // namespace

std::vector<Vec2> Drawing::StrokePoints(Vec2 from, Vec2 to)
{
    // A length of 0.12 gives 2.4, so 3 steps and 4 points. Equal ends give 0 steps, so nothing is
    // divided by 0 and the only point is the end itself.
    const int steps = RoundUp(Distance(from, to) * DRAW_STEP_MODIFIER);
    std::vector<Vec2> points;
    for (int i = 0; i < steps; ++i)
        points.push_back(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)));
    points.push_back(to);
    return points;
}

std::string Drawing::FileNameOfKind(ItemBase& item) { return item.GetItemID().Name() + " (ItemID)"; }

engine::SpriteRenderer& Drawing::GetRenderer() const { return *Get<engine::SpriteRenderer>(); }

void Drawing::Created()
{
    SetFrames(false);
    SavableItemsManager::OnSaving().Add(this, &Drawing::Save);
    Kivorra::SavedDataManager::GameSnapshotController::OnBeforeSnapshot().Add(this, &Drawing::Save);
}

void Drawing::Show(engine::Image picture, float pixelsPerUnit)
{
    image = std::move(picture);
    canvasTexture = std::make_shared<engine::Texture>(image, engine::Texture::Look::Pixels);
    sprite = std::make_unique<engine::Sprite>(canvasTexture, Vec2{0.5f, 0.5f}, pixelsPerUnit);
    GetRenderer().SetSprite(sprite.get());
    // A picture just shown counts as saved, so a caller that needs it on disk must write it
    // itself.
    isUnsaved = false;
}

// Stamps

std::optional<Drawing::Block> Drawing::BeginStamp(Vec2 center, Vec2 halfSize)
{
    if (!canvasTexture) {
        engine::LogError("Canvas texture is not initialized.");
        return std::nullopt;
    }
    const Vec2 worldSize = GetRenderer().Bounds().Size();
    // Written as a negation so that NaN is refused too; the size is a divisor below.
    if (!(worldSize.x > 0 && worldSize.y > 0))
        return std::nullopt;

    const Vec2 pixels{static_cast<float>(image.Width()), static_cast<float>(image.Height())};
    // Local positions count from the sprite's middle, pixels from its corner: in a sprite 2 units
    // wide with 256 pixels, local x 0 becomes 1, then pixel 128.
    const Vec2 local = GetTransform().ToLocal(center).XY() + sprite->Size() / 2;
    Block block{};
    block.x = RoundToEven(local.x / sprite->Size().x * pixels.x);
    block.y = RoundToEven(local.y / sprite->Size().y * pixels.y);
    // Rounded up, so a small tip still leaves a mark: 0.03 in a width of 2 units and 256 pixels is
    // 3.84, so 4.
    block.halfWidth = RoundUp(halfSize.x / worldSize.x * pixels.x);
    block.halfHeight = RoundUp(halfSize.y / worldSize.y * pixels.y);

    isUnsaved = true;
    SetFrames(true);
    return block;
}

void Drawing::StampCircle(Vec2 center, float radius, engine::Color color)
{
    const auto block = BeginStamp(center, {radius, radius});
    if (!block)
        return;
    const Pixel paint = PixelOf(color);
    const int r = block->halfWidth;
    for (int dy = -r; dy <= r; ++dy) {
        // With r 4 and dy 3 the root of 7 is cut to 2, which makes a row of 5 pixels.
        const int reach = static_cast<int>(std::sqrt(r * r - dy * dy));
        FillRow(image, block->y + dy, block->x - reach, block->x + reach, paint);
    }
}

void Drawing::StampBox(Vec2 center, Vec2 size, engine::Color color)
{
    const auto block = BeginStamp(center, size / 2);
    if (!block)
        return;
    const Pixel paint = PixelOf(color);
    for (int y = block->y - block->halfHeight; y <= block->y + block->halfHeight; ++y)
        FillRow(image, y, block->x - block->halfWidth, block->x + block->halfWidth, paint);
}

/// Runs only in frames with a stamp. The whole picture is replaced, so uploads do not pile up out of view.
void Drawing::LateUpdate()
{
    if (canvasTexture)
        canvasTexture->Replace(image);
    SetFrames(false);
}

// Saving

void Drawing::Save()
{
    // The name is tested first, so an unnamed drawing keeps its unsaved mark until it has one.
    if (!FileName.empty() && std::exchange(isUnsaved, false))
        DrawingFiles::Write(FileName, image);
}

void Drawing::Paused(bool paused)
{
    if (!paused || FileName.empty())
        return;
    // Save only hands the picture over; the wait below also covers a write that was begun earlier.
    Save();
    DrawingFiles::WaitFor(FileName); // an app in the background may be killed at any time
}

} // namespace VidorudIvode
