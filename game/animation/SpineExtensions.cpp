/*
 * Looks up clips and skins, swaps attachment sprites and turns skeletons into sprites, keeping no
 * state between calls. Every capture goes through Photograph, which renders a given world area at
 * a given pixel size; the public capture methods differ in how they choose these two. The
 * percentage overload works out a pixel size and leaves the rest to the overload that takes one.
 * FindSkin falls back on EditDistance when a name has no exact match.
 */
#include "game/animation/SpineExtensions.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/items/looks/Portrait.h"
#include "game/people/animation/data/AnimationData.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>

using engine::Attachment;
using engine::Image;
using engine::LogError;
using engine::Rect;
using engine::Skeleton;
using engine::Skin;

namespace VidorudIvode {

namespace {

constexpr int CAPTURE_LAYER = 12;

/// Levenshtein distance.
size_t EditDistance(std::string_view a, std::string_view b)
{
    // One row is enough, as it is overwritten for each character of a. For "ab" against "b" it
    // goes from 0 1 to 1 1 and then 2 1, so the distance is 1.
    std::vector<size_t> row(b.size() + 1); // distances from a prefix of a to each prefix of b
    std::iota(row.begin(), row.end(), 0);
    for (size_t i = 0; i < a.size(); ++i) {
        // Holds the old value diagonally above the cell being filled, which would otherwise be
        // lost when the row is overwritten.
        size_t before = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < b.size(); ++j) {
            const size_t changed = before + (a[i] != b[j]);
            before = row[j + 1];
            // The cheapest of replacing or keeping the character, inserting one and deleting one.
            // By now before holds the old value of this cell, and it serves as the diagonal in the
            // next step.
            row[j + 1] = std::min({changed, row[j] + 1, before + 1});
        }
    }
    return row.back();
}

/// Renders only the skeleton, including its parts if it is split.
std::shared_ptr<engine::Texture> Photograph(Skeleton& skeleton, const Rect& view, int width, int height)
{
    Portrait portrait(CAPTURE_LAYER);
    portrait.Add(skeleton.GetObject());
    // The parts are objects of their own, so adding the skeleton's object alone would leave them
    // out. A null part is logged and skipped, and the index still counts it.
    if (const auto* parts = skeleton.Get<engine::SkeletonParts>())
        for (int index = 0; const auto& part : parts->Parts()) {
            if (part)
                portrait.Add(part->GetObject());
            else
                LogError("SkeletonPartsRenderer is null at index: {}", index);
            ++index;
        }
    return portrait.Take(view, width, height);
}

/// Crops to the visible pixels, plus a one-pixel margin.
std::shared_ptr<engine::Texture> Cropped(const engine::Texture& picture)
{
    const Image image = picture.Read();
    const Image::Part seen = image.Filled(2);
    // Moving the corner back by 1 and adding 2 to the size gives the margin on all sides: 10 by 6
    // pixels at (5, 4) become 12 by 8 at (4, 3).
    return std::make_shared<engine::Texture>(image.Cropped(seen.x - 1, seen.y - 1, seen.width + 2, seen.height + 2));
}

// Rounds up so that a partial pixel still gets room. The minimum of 1 rules out empty textures and
// a zero divisor in CaptureStylingItemAsSprite.
int Pixels(float units) { return std::max(1, static_cast<int>(std::ceil(units * engine::Sprite::kPixelsPerUnit))); }

} // namespace

// Advancing by zero seconds updates the pose without moving the clips forward in time.
void SpineExtensions::ForceUpdateSkeleton(Skeleton& skeleton) { skeleton.Advance(0); }

bool SpineExtensions::IsAnimationExist(const Skeleton& skeleton, std::string_view name)
{
    return skeleton.Data() && skeleton.Data()->FindClip(name);
}

void SpineExtensions::SetTrackEmpty(Skeleton& skeleton, TrackName track)
{
    Log::Message(fmt::format("Setting empty animation on track: {}", engine::NameOf(track)), Colors::lightPurple,
                 {LogArea::AvatarAnimations});
    skeleton.GetTracks().FadeOut(TrackNameIndexExtensions::Index(track), 0);
}

void SpineExtensions::SetRandomStartTime(engine::TrackEntry& entry)
{
    entry.SetTime(engine::Random::Number(0, entry.Duration()));
}

void SpineExtensions::PrintAllAttachmentsNames(const Skeleton& skeleton)
{
    if (!skeleton.Data())
        return;
    for (const auto& skin : skeleton.Data()->Skins()) {
        engine::LogInfo("Skin name: {}", skin->Name());
        for (const Skin::Entry& entry : skin->Entries())
            engine::LogInfo("{} in skin: {}", entry.name, skin->Name());
    }
}

std::string SpineExtensions::GetAvailableAnimationName(const Skeleton& skeleton, const AnimationData& animation)
{
    // The order decides: "_loop" is tried only if there is no "_full" clip.
    for (const char* suffix : {"_full", "_loop"})
        if (std::string name = animation.MainAnimationName() + suffix; IsAnimationExist(skeleton, name))
            return name;
    return {};
}

// The skeleton must have its data, which is used here without a test.
std::shared_ptr<Skin> SpineExtensions::FindSkin(const Skeleton& skeleton, std::string_view name)
{
    if (auto skin = skeleton.Data()->FindSkin(name))
        return skin;
    LogError("{} skin is null", name);
    const auto& skins = skeleton.Data()->Skins();
    // Of several equally similar names, the first in the skin list wins.
    const auto closest = std::ranges::min_element(
        skins, {}, [&](const std::shared_ptr<Skin>& skin) { return EditDistance(skin->Name(), name); });
    // Happens only if the skeleton has no skins at all, the one case that returns null.
    if (closest == skins.end())
        return nullptr;
    engine::LogWarning("Skin '{}' not found. Did you mean '{}'?", name, (*closest)->Name());
    return *closest;
}

std::shared_ptr<Attachment> SpineExtensions::SetAttachment(Skin& skin, engine::Sprite& sprite,
                                                           engine::Material* material, std::string_view name)
{
    const Skin::Entry* entry = skin.FindFirst(name);
    if (!entry) {
        LogError("{} not found in skin: {}", name, skin.Name());
        return nullptr;
    }
    auto changed = entry->attachment->WithSprite(sprite, Attachment::SizeFrom::This);
    changed->material = material;
    // The new attachment takes the old one's slot and name, so later lookups by that name find it.
    skin.Set(entry->slot, entry->name, changed);
    return changed;
}

SpineExtensions::Picture SpineExtensions::CaptureSpineAsSprite(Skeleton& skeleton, int width, int height, bool crop)
{
    // The whole bounds are fitted into the requested size. With crop, the sprite can end up
    // smaller than that.
    auto picture = Photograph(skeleton, skeleton.Bounds(), width, height);
    return std::make_unique<engine::Sprite>(crop ? Cropped(*picture) : picture);
}

SpineExtensions::Picture SpineExtensions::CaptureSpineAsSprite(Skeleton& skeleton, float percentage, bool crop)
{
    // Values outside 0 to 100 are clamped, so captures are never enlarged. At 50 percent, 4 by 2
    // units are rendered with the pixels of 2 by 1; at 0, Pixels still gives one pixel each way.
    const engine::Vec2 size = skeleton.Bounds().Size() * engine::Clamp01(percentage / 100);
    return CaptureSpineAsSprite(skeleton, Pixels(size.x), Pixels(size.y), crop);
}

SpineExtensions::Picture SpineExtensions::CaptureStylingItemAsSprite(Skeleton& skeleton, int resolution,
                                                                     const engine::BoxCollider& bounds)
{
    const int width = Pixels(bounds.Size().x), height = Pixels(bounds.Size().y);
    const int longer = std::max(width, height);
    // Multiplying before dividing matters with integers: 300 by 150 at resolution 256 gives 256 by
    // 128, while 150 / 300 first would give 0. The minimum of 1 keeps very thin areas renderable.
    return std::make_unique<engine::Sprite>(Photograph(skeleton, bounds.Bounds(),
                                                       std::max(resolution * width / longer, 1),
                                                       std::max(resolution * height / longer, 1)));
}

} // namespace VidorudIvode
