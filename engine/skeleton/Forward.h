#pragma once

namespace engine {

struct Attachment;
struct Clip;
class Pose;
class Skeleton;
class SkeletonData;
class Skin;
class TrackEntry;
class Tracks;

} // namespace engine
