/*
 * Moves the clips of all tracks and blends them into a pose. New entries arrive through Replace or
 * Append, Advance steps the current entry and passes unused time on to its successor, and Apply
 * adds each entry together with those still fading out behind it. Event handlers may change a
 * track in the middle of this, so the code holds its own reference to an entry while raising
 * events and then compares it with the current one.
 */
#include "engine/skeleton/Tracks.h"

#include "engine/core/Log.h"
#include "engine/skeleton/Pose.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/TrackEntry.h"

#include <algorithm>

namespace engine {

void Tracks::SetData(SkeletonData* newData)
{
    // Clearing comes first, so handlers of the interrupted entries still run with the old data in
    // place.
    ClearAll();
    data = newData;
}

std::shared_ptr<const Clip> Tracks::FindClip(std::string_view name) const
{
    if (!data)
        return nullptr;
    auto clip = data->FindClip(name);
    if (!clip)
        LogError("{}: there is no clip \"{}\"", data->Path(), name);
    return clip;
}

Tracks::Entry Tracks::MakeEntry(int track, std::shared_ptr<const Clip> clip) const
{
    auto entry = std::make_shared<TrackEntry>();
    entry->clip = std::move(clip);
    entry->track = track;
    return entry;
}

Tracks::Entry Tracks::Play(int track, std::string_view clip, bool loop)
{
    auto found = FindClip(clip);
    if (!found)
        return nullptr;
    const Entry entry = MakeEntry(track, std::move(found));
    entry->loop = loop;
    // The mix time depends on the clip being replaced, so it is looked up before Replace. On an
    // idle track it stays 0.
    if (const Entry before = Current(track))
        entry->mixSeconds = data->Mix(before->ClipName(), clip);
    Replace(track, entry);
    return entry;
}

Tracks::Entry Tracks::Queue(int track, std::string_view clip, bool loop)
{
    auto found = FindClip(clip);
    if (!found)
        return nullptr;
    const Entry entry = MakeEntry(track, std::move(found));
    entry->loop = loop;
    Entry last = Current(track);
    while (last && last->next)
        last = last->next;
    if (last)
        entry->mixSeconds = data->Mix(last->ClipName(), clip);
    Append(track, entry);
    return entry;
}

Tracks::Entry Tracks::FadeOut(int track, float seconds)
{
    const Entry entry = MakeEntry(track, Clip::Empty());
    // For the empty clip this is also the duration, so the entry completes when the fade is over
    // and a queued clip can follow.
    entry->mixSeconds = seconds;
    Replace(track, entry);
    return entry;
}

Tracks::Entry Tracks::QueueFadeOut(int track, float seconds)
{
    const Entry entry = MakeEntry(track, Clip::Empty());
    entry->mixSeconds = seconds;
    Append(track, entry);
    return entry;
}

void Tracks::Clear(int track)
{
    // The lookup keeps an unused track from being added to the map.
    if (const auto found = tracks.find(track); found != tracks.end())
        Replace(track, nullptr);
}

void Tracks::ClearAll()
{
    for (const auto& [track, current] : tracks)
        Replace(track, nullptr);
}

Tracks::Entry Tracks::Current(int track) const
{
    const auto found = tracks.find(track);
    return found == tracks.end() ? nullptr : found->second;
}

void Tracks::Replace(int track, const Entry& entry)
{
    // The reference survives handlers that add tracks, because map insertion does not move
    // existing entries.
    Entry& current = tracks[track];
    // The flag is set before the event, so each entry is interrupted once. If a handler plays B
    // while A is being replaced by C, B becomes current, is interrupted in turn, and C still wins.
    while (current && !std::exchange(current->interrupted, true)) { // a handler may start another clip
        const Entry interrupted = current;
        interrupted->OnInterrupted(*interrupted);
    }
    if (current)
        current->next = nullptr;
    Leave(current, entry);
}

void Tracks::Append(int track, const Entry& entry)
{
    Entry last = Current(track);
    if (!last)
        return Replace(track, entry);
    while (last->next)
        last = last->next;
    last->next = entry;
}

void Tracks::Leave(Entry& current, Entry successor)
{
    // The successor is already current when OnEnded is raised, so a handler can replace it like
    // any other entry.
    const Entry old = std::exchange(current, successor);
    changed = true;
    if (!old)
        return;
    if (successor)
        successor->previous = old;
    else
        old->DropPrevious();
    old->OnEnded(*old);
    old->next = nullptr; // else holding one entry would keep the whole chain alive
}

void Tracks::Advance(float seconds)
{
    constexpr float longest = 100; // bounds how often a short clip loops in one frame
    seconds = seconds < longest ? seconds : longest;
    // A track that a handler adds under a higher number is still advanced in this pass, one under
    // a lower number only in the next.
    for (auto& [track, current] : tracks)
        Advance(current, seconds);
}

void Tracks::Advance(Entry& current, float seconds)
{
    while (const Entry entry = current) {
        if (!std::exchange(entry->started, true)) {
            entry->OnStarted(*entry);
            // A handler has replaced the entry before it moved, so the new one gets the full time.
            if (current != entry)
                continue;
        }
        const float rate = entry->Rate();
        float left = seconds * rate;
        auto moment = TrackEntry::Moment::None;
        do {
            moment = entry->Step(left);
            if (moment == TrackEntry::Moment::Event)
                Raise(*entry, entry->LastEvent());
            else if (moment == TrackEntry::Moment::Completed)
                entry->OnCompleted(*entry);
            // An entry that had already ended when its successor was queued leaves at once. Step
            // has then used no time, and at a positive rate the successor gets all of it.
            if (current == entry && entry->next && (moment == TrackEntry::Moment::Completed || entry->atEnd))
                Leave(current, entry->next);
        } while (current == entry && moment != TrackEntry::Moment::None);
        // Converts clip time back to real time. With 0.5 seconds at rate 2, a clip that ends after
        // 0.6 of its own seconds leaves 0.4, so 0.2 real seconds go to the next entry and this one
        // fades by 0.3.
        const float rest = current != entry && rate > 0 ? left / rate : 0;
        entry->Fade(seconds - rest);
        if (current == entry)
            return;
        seconds = rest; // carried over to the next entry
    }
}

void Tracks::Raise(TrackEntry& entry, const std::string& event)
{
    entry.OnEvent(entry, event);
    OnEvent(entry, event);
}

bool Tracks::HasChanged() const
{
    return changed || std::ranges::any_of(tracks, [](const auto& track) {
               const Entry& entry = track.second;
               // During a crossfade the pose counts as changed even if the position stands still.
               return entry && (entry->previous || entry->position != entry->shownPosition ||
                                entry->weight != entry->shownWeight);
           });
}

void Tracks::Apply(Pose& pose, const Skin* skin)
{
    changed = false;
    for (auto& [track, current] : tracks) {
        if (!current)
            continue;
        current->shownPosition = current->position;
        current->shownWeight = current->weight;
        pose.BeginTrack();
        float share = 1; // weight left for the older clips
        for (const TrackEntry* entry = current.get(); entry; entry = entry->previous.get()) {
            const float mixed = entry->Mixed();
            // Goes from the newest entry to the oldest. If the current one is mixed to 0.25, a
            // fully mixed predecessor gets the other 0.75, each multiplied by its own weight.
            pose.Add(*entry->clip, entry->position, share * mixed * entry->weight, skin);
            share *= 1 - mixed;
        }
    }
}

} // namespace engine
