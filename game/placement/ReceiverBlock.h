#pragma once

#include "game/core/Switches.h"
#include "game/placement/OverlapInteraction.h"

#include <utility>
#include <vector>

namespace VidorudIvode {

/// Blocks receivers for as long as it lives, so that an item spawned or dropped meanwhile lands
/// elsewhere. It always unblocks at the end: do not list a receiver that a state blocks too.
///
///     const ReceiverBlock blocked(blockInteractionsForSpawn);
///     ItemDraggable::InstantiateItemAtTargetPos(*prefab, from, to);
class [[nodiscard]] ReceiverBlock {
public:
    using Receivers = std::vector<engine::Ref<OverlapInteraction>>;

    explicit ReceiverBlock(Receivers blocked) : receivers(std::move(blocked)) { SetBlocked(receivers, true); }
    ~ReceiverBlock() { SetBlocked(receivers, false); }
    ReceiverBlock(const ReceiverBlock&) = delete;
    ReceiverBlock& operator=(const ReceiverBlock&) = delete;

private:
    Receivers receivers;
};

} // namespace VidorudIvode
