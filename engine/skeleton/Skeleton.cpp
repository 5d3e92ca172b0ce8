/*
 * Advances, poses and draws skeletons. Step() goes through the active ones: Advance() moves the
 * tracks on, and Show() rebuilds the pose and the corners of the quads if something has changed.
 * Drawing reads this cached pose and adds the object's transform, light and materials. Many
 * methods call Prepare() first, so that they also work before Created(). Changes to slots or
 * handles only set slotsChanged, and the next Advance() shows them.
 */
#include "engine/skeleton/Skeleton.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Polygon.h"
#include "engine/render/Sprite.h"
#include "engine/render/WholePicture.h"
#include "engine/render/gpu/LookPainter.h"
#include "engine/skeleton/BoneHandle.h"
#include "engine/skeleton/SkeletonParts.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

PerRun<std::vector<Ref<Skeleton>>> moving; // the active skeletons, in activation order

/// Clips quads to a convex polygon, whose edge fades out over a pixel.
class OutlinePainter final : public Painter {
public:
    OutlinePainter(Painter& next, std::vector<Vec2> corners) : next(next), outline(std::move(corners))
    {
        float area = 0;
        for (size_t i = 0; i < outline.size(); ++i)
            area += Cross(outline[i], outline[(i + 1) % outline.size()]);
        // Depth() is positive to the left of an edge, so the corners must run counter-clockwise.
        // Mirroring reverses them, which makes the signed area negative.
        if (area < 0) // mirrored figures
            std::ranges::reverse(outline);
    }

    void Quad(const Texture& texture, const Vertex (&corners)[4]) override { Draw(texture, corners); }
    void Triangles(const Texture& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) override
    {
        for (size_t i = 0; i + 2 < indices.size(); i += 3)
            Draw(texture, {{vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]}});
    }
    const Texture& White() const override { return next.White(); }

    // Tests against the edges themselves, without the fade; a point on an edge counts as inside.
    bool Contains(Vec2 point) const
    {
        for (size_t i = 0; i < outline.size(); ++i)
            if (Depth(i, point) < 0)
                return false;
        return true;
    }

private:
    static constexpr float kFade = 0.03f; // units
    static float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

    /// How far inside the edge, in units.
    float Depth(size_t edge, Vec2 point) const
    {
        const Vec2 from = outline[edge], along = outline[(edge + 1) % outline.size()] - from;
        // The cross product is the area of a parallelogram; divided by its base it gives the
        // height. For an edge from (0, 0) to (2, 0) and the point (1, 0.5), that is 1 / 2 = 0.5.
        // Neighbouring corners must differ, or the length is 0.
        return Cross(along, point - from) / along.Length();
    }

    // Goes edge by edge: the strip along an edge is drawn with falling alpha, and `inner` shrinks
    // to what lies deeper. What remains after the last edge is drawn with its alpha unchanged.
    void Draw(const Texture& texture, std::span<const Vertex> whole)
    {
        std::vector<Vertex> inner(whole.begin(), whole.end());
        for (size_t i = 0; i < outline.size(); ++i) {
            // A polygon that is deeper than the fade everywhere needs no strip and no cut at this
            // edge.
            if (std::ranges::none_of(inner, [&](const Vertex& v) { return Depth(i, v.position) < kFade; }))
                continue;
            // Takes the whole polygon, since `inner` has already lost the bands along earlier
            // edges and would leave gaps at the corners.
            DrawFading(texture, whole, i);
            inner = Cut(inner, [&](const Vertex& v) { return Depth(i, v.position) - kFade; });
        }
        DrawPolygon(next, texture, inner);
    }

    /// The part that is nearer to this edge than to its neighbours.
    void DrawFading(const Texture& texture, std::span<const Vertex> whole, size_t edge)
    {
        std::vector<Vertex> strip = Cut(whole, [&](const Vertex& v) { return Depth(edge, v.position); });
        strip = Cut(strip, [&](const Vertex& v) { return kFade - Depth(edge, v.position); });
        // Strips of neighbouring edges would overlap at their corner and be blended twice there,
        // so each is cut where the other edge is nearer. Adding size - 1 reaches the previous edge
        // without going below 0.
        for (const size_t other : {edge + 1, edge + outline.size() - 1})
            strip = Cut(strip, [&](const Vertex& v) {
                return Depth(other % outline.size(), v.position) - Depth(edge, v.position);
            });
        for (Vertex& v : strip) {
            // Alpha is the top byte. At a depth of 0.015, half of kFade, an alpha of 200 becomes
            // 100.
            const float alpha = static_cast<float>(v.color >> 24) * Clamp01(Depth(edge, v.position) / kFade);
            v.color = (v.color & 0xFFFFFF) | static_cast<uint32_t>(std::lround(alpha)) << 24;
        }
        DrawPolygon(next, texture, strip);
    }

    Painter& next;
    std::vector<Vec2> outline; // counter-clockwise
};

} // namespace

void StartClip::Fields(FieldVisitor& f)
{
    f("clip", clip);
    f("track", track);
    f("loop", loop);
    f("time", time);
}

void Skeleton::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("data", data);
    f("skin", skinName);
    f("clips", clips);
    f("speed", speed);
    f("OnEvent", tracks.OnEvent);
    f("OnRebuilt", OnRebuilt);
    f.Getter("Playing", this, &Skeleton::Playing);
}

void Skeleton::Created() { Prepare(); }

void Skeleton::SwitchedOn()
{
    Renderer::SwitchedOn();
    moving->push_back(this);
}

void Skeleton::SwitchedOff()
{
    // Emptied, not erased, because a skeleton may be switched off while Step() goes through the
    // list, and erasing would shift the others. Step() removes the empty places at its end.
    std::ranges::replace(*moving, Ref<Skeleton>(this), Ref<Skeleton>());
    Renderer::SwitchedOff();
}

void Skeleton::Step()
{
    // The count is taken beforehand, so a skeleton that is switched on during the loop waits for
    // the next Step(). Going by index stays valid when push_back() reallocates the list.
    for (size_t i = 0, count = moving->size(); i < count; ++i)
        if (Skeleton* skeleton = (*moving)[i].Get())
            skeleton->Advance(Time::Delta() * skeleton->speed);
    std::erase(*moving, nullptr);
}

void Skeleton::Prepare()
{
    if (prepared || !data)
        return;
    // Set before the work, because ResetSlots() below calls Prepare() again and would otherwise
    // recurse without end.
    prepared = true;
    tracks.SetData(data.Get());
    // An empty name takes the first skin, if there is one. An unknown name leaves the skin null,
    // and then the slots at rest have no attachments.
    skin = skinName.empty() && !data->Skins().empty() ? data->Skins().front() : data->FindSkin(skinName);
    if (!skin && !skinName.empty())
        LogError("{}: there is no skin \"{}\"", data->Path(), skinName);
    ResetSlots();
    for (const StartClip& start : clips)
        if (const Tracks::Entry entry = tracks.Play(start.track, start.clip, start.loop))
            entry->SetTime(start.time);
    // Fills the pose at once, as ShownBy() and BonePlace() read it right after Prepare().
    Show();
}

void Skeleton::SetData(SkeletonData* newData)
{
    data = newData;
    // The skin name and the start clips refer to the old data. Without them, Prepare() takes the
    // first skin and starts no clip.
    skinName.clear();
    clips.clear();
    prepared = false;
    Prepare();
    OnRebuilt();
}

void Skeleton::SetStartClipsLoop(bool loop)
{
    for (StartClip& start : clips)
        start.loop = loop;
}

Tracks& Skeleton::GetTracks()
{
    Prepare();
    return tracks;
}

Dictionary<int, std::string> Skeleton::Playing() const
{
    Dictionary<int, std::string> names;
    for (const auto& [track, entry] : tracks.tracks)
        if (entry)
            names[track] = entry->ClipName();
    return names;
}

void Skeleton::Advance(float seconds)
{
    Prepare();
    if (!data)
        return;
    tracks.Advance(seconds);
    // A skeleton at rest costs no new pose. wasHeld asks for one more pass after the last Override
    // handle lets go, so that its bones return to their animated places.
    if (!slotsChanged && !tracks.HasChanged() && !IsHeld() && !wasHeld)
        return;
    Show();
    OnUpdated();
}

void Skeleton::Show()
{
    // Cleared before the work, so that a change made during it still counts for the next
    // Advance().
    slotsChanged = false;
    wasHeld = IsHeld();
    pose.Begin(*data, slotsAtRest);
    tracks.Apply(pose, skin.get());
    pose.PlaceBones();
    // Handles read bone places, so they come after PlaceBones(). They run in the order in which
    // they were added, and each sees what the earlier ones did to the pose.
    for (const Ref<BoneHandle>& handle : handles)
        handle->Apply(pose);

    // Comes after the handles, which may have moved bones. The corners are in skeleton space. A
    // slot without an attachment keeps old corners here, so readers must check the attachment
    // first.
    corners.resize(pose.Slots().size());
    for (size_t i = 0; i < corners.size(); ++i)
        if (const Attachment* attachment = pose.Slots()[i].attachment.get()) {
            corners[i] = attachment->Corners();
            for (Vec2& corner : corners[i])
                corner = pose.Place(data->Slots()[i].bone).Point(corner);
        }
    Redraw();
}

bool Skeleton::IsHeld() const
{
    return std::ranges::any_of(handles, [](const auto& handle) { return handle->mode == BoneHandleMode::Override; });
}

void Skeleton::AddHandle(BoneHandle& handle)
{
    handles.push_back(handle);
    slotsChanged = true;
}

void Skeleton::RemoveHandle(BoneHandle& handle)
{
    std::erase(handles, Ref<BoneHandle>(handle));
    slotsChanged = true;
}

const Skin* Skeleton::GetSkin()
{
    Prepare();
    return skin.get();
}

// Replaces what SetAttachment() has put into the slots, as ResetSlots() fills them all from the
// new skin. A null skin empties them.
void Skeleton::SetSkin(std::shared_ptr<const Skin> newSkin)
{
    Prepare();
    skin = std::move(newSkin);
    ResetSlots();
    OnRebuilt();
}

// If the name is unknown or there is no data, the present skin stays.
bool Skeleton::SetSkin(std::string_view name)
{
    Prepare();
    auto found = data ? data->FindSkin(name) : nullptr;
    if (!found) {
        LogError("{}: there is no skin \"{}\"", data ? data->Path() : Name(), name);
        return false;
    }
    SetSkin(std::move(found));
    return true;
}

void Skeleton::ResetSlots()
{
    Prepare();
    slotsAtRest.clear();
    if (data)
        for (const Slot& slot : data->Slots()) {
            // One pose is added for each slot, so the size so far is the index of this slot.
            const int index = static_cast<int>(slotsAtRest.size());
            slotsAtRest.push_back({skin ? skin->Find(index, slot.shows) : nullptr, slot.color});
        }
    slotsChanged = true;
}

void Skeleton::SetAttachment(int slot, std::shared_ptr<Attachment> attachment)
{
    Prepare();
    // at() throws for an index out of range, also for -1, which the cast turns into a huge number.
    auto& atRest = slotsAtRest.at(static_cast<size_t>(slot)).attachment;
    // Compares pointers only: an edit inside the same attachment goes unnoticed. The |= keeps a
    // change that was noted earlier.
    slotsChanged |= atRest != attachment; // some callers set the same value every frame
    atRest = std::move(attachment);
}

void Skeleton::SetSlotLight(int slot, float added)
{
    Prepare();
    // Created on first use, with 0 for the other slots; DrawSlots() takes an empty list as no
    // added light.
    slotLights.resize(slotsAtRest.size());
    slotLights.at(static_cast<size_t>(slot)) = added;
    // Light enters only the vertex colours, so the pose can stay as it is.
    Redraw();
}

// The reference points into the pose, whose contents the next Show() replaces.
const SlotPose& Skeleton::ShownBy(int slot)
{
    Prepare();
    return pose.Slots().at(static_cast<size_t>(slot));
}

const Affine2& Skeleton::BonePlace(int bone)
{
    Prepare();
    return pose.Place(bone);
}

Vec3 Skeleton::BonePosition(int bone) { return GetTransform().ToWorld(BonePlace(bone).origin); }

// Uses a pose of its own, so the shown one is untouched. The result is the clip at time 0 and full
// weight over the slots at rest, without the running tracks or the handles.
Affine2 Skeleton::BonePlaceIn(const Clip& clip, int bone)
{
    Prepare();
    Pose other;
    other.Begin(*data, slotsAtRest);
    other.BeginTrack();
    other.Add(clip, 0, 1, skin.get());
    other.PlaceBones();
    return other.Place(bone);
}

Rect Skeleton::LocalBounds() const { return BoundsOf(0, static_cast<int>(corners.size())); }

void Skeleton::Draw(Painter& painter) const
{
    if (!IsInParts())
        DrawSlots(painter, 0, static_cast<int>(corners.size()));
}

void Skeleton::Redraw()
{
    Renderer::Redraw();
    for (const Ref<SkeletonPart>& part : parts)
        if (part)
            part->Redraw();
}

void Skeleton::SetParts(std::vector<Ref<SkeletonPart>> newParts)
{
    Redraw(); // the old parts must redraw too
    parts = std::move(newParts);
    Redraw();
}

Rect Skeleton::BoundsOf(int from, int to) const
{
    Rect bounds = Rect::Empty();
    // `to` may lie beyond the last slot. Before the first Show() there are no corners, and the
    // bounds stay empty.
    for (auto i = static_cast<size_t>(from); i < std::min(static_cast<size_t>(to), corners.size()); ++i)
        if (pose.Slots()[i].attachment)
            for (const Vec2 corner : corners[i])
                bounds.Include(corner);
    return bounds;
}

/// Null for a slot that is drawn whole.
const std::vector<Vec2>* Skeleton::OutlineOf(size_t slot) const
{
    const int edge = data->Slots()[slot].cutBy;
    // The cutting slot may be empty at the moment or show an attachment without an outline; then
    // nothing is cut.
    const Attachment* attachment = edge < 0 ? nullptr : pose.Slots()[static_cast<size_t>(edge)].attachment.get();
    return attachment && !attachment->outline.empty() ? &attachment->outline : nullptr;
}

void Skeleton::DrawSlots(Painter& painter, int from, int to) const
{
    // Applied while drawing, not in Show(), so a moved object needs no new pose.
    const Affine2 object = Affine2::Of(GetTransform().World());
    for (auto i = static_cast<size_t>(from); i < std::min(static_cast<size_t>(to), corners.size()); ++i) {
        const auto& [attachment, slotColor] = pose.Slots()[i];
        if (!attachment || !attachment->sprite || slotColor.a <= 0)
            continue;
        const Material* material = attachment->material.Get();
        // Empty only if there is a material and it gives no plain tint, so *material is valid in
        // the LookPainter branch. The shade then uses white in its place.
        const std::optional<Color> tint = material ? material->PlainTint() : kWhite;
        const bool isUnlit = material && material->Has(Material::kUnlit);
        const Color lit = isUnlit ? GetColor() : LitColor(slotLights.empty() ? 0 : slotLights[i]);
        const uint32_t shade = (lit * slotColor * attachment->color * tint.value_or(kWhite)).Packed();
        // The texture coordinates follow the order of Attachment::Corners(): bottom left, bottom
        // right, top right, top left.
        const Vertex quad[4] = {{object.Point(corners[i][0]), {0, 0}, shade},
                                {object.Point(corners[i][1]), {1, 0}, shade},
                                {object.Point(corners[i][2]), {1, 1}, shade},
                                {object.Point(corners[i][3]), {0, 1}, shade}};
        const Texture& texture = attachment->sprite->GetTexture();
        const auto draw = [&](Painter& to) {
            if (tint)
                return DrawWhole(to, texture, quad);
            LookPainter looked(to, *material, PicturePlace::Of(quad), kClear);
            DrawWhole(looked, texture, quad);
        };
        if (const std::vector<Vec2>* outline = OutlineOf(i)) {
            // The outline is relative to the bone of the cutting slot, not to the bone of the slot
            // being cut.
            const int bone = data->Slots()[static_cast<size_t>(data->Slots()[i].cutBy)].bone;
            std::vector<Vec2> placed;
            for (const Vec2 corner : *outline)
                placed.push_back(object.Point(pose.Place(bone).Point(corner)));
            OutlinePainter clipped(painter, std::move(placed));
            // The middle of two opposite corners is the centre of the quad. If it lies outside the
            // outline, the slot is not drawn at all.
            if (clipped.Contains((quad[0].position + quad[2].position) / 2)) // or only a stub would be left
                draw(clipped);
        } else {
            draw(painter);
        }
    }
}

} // namespace engine
