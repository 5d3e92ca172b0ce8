#pragma once

#include "engine/core/Ref.h"
#include "game/items/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Lets a tool report once for each time that it is picked up, however many strokes it makes.
class TrackOnceHelper final : public engine::Referable {
public:
    explicit TrackOnceHelper(ItemBase& tool);

    bool CanTrackAnalytics() const { return canTrackAnalytics; }
    /// Until the tool is next placed.
    void DisableTracking();

    /// The colour change of a makeup category; any other category sends nothing.
    static void SendAnalytics(Category category);

private:
    void EnableTracking(PlacementReactionData& reaction);

    engine::Ref<ItemBase> selfItem;
    bool canTrackAnalytics = true;
};

} // namespace VidorudIvode
