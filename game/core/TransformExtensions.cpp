/*
 * Writes positions, angles and scales to transforms, logging position and scale changes first if
 * their area is watched. The position setters compare with the current value before anything else,
 * so an equal position causes neither a log line nor a position write. World and local moves have
 * separate log areas and tag filters, and both build their text in LogMove.
 */
#include "game/core/TransformExtensions.h"

#include "engine/scene/Object.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"

using engine::Vec3;

namespace VidorudIvode {

namespace {

// Two decimals, so close positions can log alike: 1.001 prints as 1.00.
std::string TextOf(Vec3 v) { return fmt::format("({:.2f}, {:.2f}, {:.2f})", v.x, v.y, v.z); }

void LogMove(const char* what, const engine::Transform& transform, Vec3 to, TransformActionTag tag, engine::Color color,
             LogArea area)
{
    // Checked before formatting, so that unwatched moves do not pay for building the text.
    if (Log::IsWatched(area))
        Log::Message(fmt::format("{}: {} {} {}", what, TextOf(to), engine::NameOf(tag), transform.GetObject().Name()),
                     color, area);
}

void LogLocalMove(const engine::Transform& transform, Vec3 to, TransformActionTag tag)
{
    using enum TransformActionTag;
    // Local moves with these tags are not logged even if the area is watched. SetPosition has its
    // own, shorter list.
    if (tag != SeekItem && tag != SetLocalXPosition && tag != BoneFollower)
        LogMove("SetLocalPosition", transform, to, tag, Colors::darkOrange, LogArea::LocalPositionChange);
}

} // namespace

void TransformExtensions::SetPosition(Transform& transform, Vec3 to, Tag tag)
{
    if (transform.Position() == to)
        return;
    if (tag != Tag::SeekItem && tag != Tag::BoneFollower)
        LogMove("SetPosition", transform, to, tag, Colors::lightOrange, LogArea::PositionChange);
    transform.SetPosition(to);
}

void TransformExtensions::SetLocalPosition(Transform& transform, Vec3 to, Tag tag)
{
    if (transform.LocalPosition() == to)
        return;
    LogLocalMove(transform, to, tag);
    transform.SetLocalPosition(to);
}

void TransformExtensions::SetLocalPositionAndRotationExtension(Transform& transform, Vec3 to, Vec3 angles, Tag tag)
{
    // An unchanged position still needs the new angles, but no position log line.
    if (transform.LocalPosition() == to)
        return transform.SetLocalAngles(angles);
    LogLocalMove(transform, to, tag);
    // The current scale is passed back in so that it stays as it is.
    transform.SetLocal(to, angles, transform.LocalScale());
}

// Unlike the position setters, this logs and writes even if the scale is unchanged.
void TransformExtensions::SetScale(Transform& transform, Vec3 to)
{
    if (Log::IsWatched(LogArea::ScaleChange))
        Log::Message(fmt::format("SetScale: {} {}", TextOf(to), transform.GetObject().Name()), engine::kWhite,
                     LogArea::ScaleChange);
    transform.SetLocalScale(to);
}

} // namespace VidorudIvode
