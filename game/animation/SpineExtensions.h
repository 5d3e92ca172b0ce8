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

/// What people, lit figures and icons have in common to do with skeletons.
class SpineExtensions {
public:
    /// Shows at once what has been set on it.
    static void ForceUpdateSkeleton(engine::Skeleton& skeleton);
    static bool IsAnimationExist(const engine::Skeleton& skeleton, std::string_view name);
    /// Ends what plays there, without mixing.
    static void SetTrackEmpty(engine::Skeleton& skeleton, TrackName track);
    /// The clip that shows an animation: the full one, else the one that loops, else none.
    static std::string GetAvailableAnimationName(const engine::Skeleton& skeleton, const AnimationData& animation);
    /// For a name that no skin has, with an error in the log, the one whose name is closest.
    static std::shared_ptr<engine::Skin> FindSkin(const engine::Skeleton& skeleton, std::string_view name);
    /// The first attachment of that name shows another picture from now on. Answers it, or none.
    static std::shared_ptr<engine::Attachment> SetAttachment(engine::Skin& skin, engine::Sprite& sprite,
                                                             engine::Material* material, std::string_view name);

    // Pictures in full light. Who asks for one keeps it.
    using Picture = std::unique_ptr<engine::Sprite>;
    /// Without `crop` as large as told, else cut to what is to be seen.
    static Picture CaptureSpineAsSprite(engine::Skeleton& skeleton, int width, int height, bool crop = false);
    /// At 100 percent as large as it stands in the world.
    static Picture CaptureSpineAsSprite(engine::Skeleton& skeleton, float percentage, bool crop = false);
    /// What lies in the box, whose longer side takes that many pixels.
    static Picture CaptureStylingItemAsSprite(engine::Skeleton& skeleton, int resolution,
                                              const engine::BoxCollider& bounds);
};

} // namespace VidorudIvode
