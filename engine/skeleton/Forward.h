/*
 * Declares the skeleton types for headers that only refer to them.
 */
#pragma once

namespace engine {

struct Attachment;
class BoneHandle;
struct Clip;
class Pose;
class Skeleton;
class SkeletonData;
class SkeletonPart;
class Skin;
class TrackEntry;
class Tracks;

} // namespace engine
