#pragma once

#include "engine/skeleton/Forward.h"
#include "game/core/names/TrackName.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {
class BoxCollider;
class Material;
class Sprite;
} // namespace engine

namespace VidorudIvode {

class AnimationData;

/// Skeleton helpers shared by avatars, lit figures and icons.
class SpineExtensions {
public:
    /// Applies pending changes to the pose immediately.
    static void ForceUpdateSkeleton(engine::Skeleton& skeleton);
    static bool IsAnimationExist(const engine::Skeleton& skeleton, std::string_view name);
    /// Empties the track without a crossfade.
    static void SetTrackEmpty(engine::Skeleton& skeleton, TrackName track);
    /// Moves the entry to a random time within its clip.
    static void SetRandomStartTime(engine::TrackEntry& entry);
    /// Logs every skin of the skeleton with its attachments.
    static void PrintAllAttachmentsNames(const engine::Skeleton& skeleton);
    /// The animation's "_full" clip if it exists, else its "_loop" clip, else an empty string.
    static std::string GetAvailableAnimationName(const engine::Skeleton& skeleton, const AnimationData& animation);
    /// For an unknown name, logs an error and returns the skin with the most similar name.
    static std::shared_ptr<engine::Skin> FindSkin(const engine::Skeleton& skeleton, std::string_view name);
    /// Replaces the sprite of the first attachment with that name. Returns the new attachment, or null.
    static std::shared_ptr<engine::Attachment> SetAttachment(engine::Skin& skin, engine::Sprite& sprite,
                                                             engine::Material* material, std::string_view name);

    // Captures are rendered at full brightness. The caller owns the sprite.
    using Picture = std::unique_ptr<engine::Sprite>;
    /// Renders at the given size; `crop` then trims the transparent margin.
    static Picture CaptureSpineAsSprite(engine::Skeleton& skeleton, int width, int height, bool crop = false);
    /// 100 percent gives a sprite of the skeleton's world size.
    static Picture CaptureSpineAsSprite(engine::Skeleton& skeleton, float percentage, bool crop = false);
    /// Captures the area of `bounds`, with `resolution` pixels on its longer side.
    static Picture CaptureStylingItemAsSprite(engine::Skeleton& skeleton, int resolution,
                                              const engine::BoxCollider& bounds);
};

} // namespace VidorudIvode
