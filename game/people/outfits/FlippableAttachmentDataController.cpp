/*
 * Sorts pictures that are tied to a facing into two lists and later puts them on a skeleton
 * according to how the avatar faces. Reset() must run before a refill, since TryAddData() only
 * appends.
 */
#include "game/people/outfits/FlippableAttachmentDataController.h"

#include "engine/skeleton/Skeleton.h"

namespace VidorudIvode {

// Only the opposite facing is refused, so None passes both ways: with isFlipped true, Flipped and
// None fit and Original does not.
bool FlippableAttachmentDataController::CanSetAttachment(AttachmentDirection direction, bool isFlipped)
{
    return direction != (isFlipped ? AttachmentDirection::Original : AttachmentDirection::Flipped);
}

void FlippableAttachmentDataController::TryAddData(const FlippableAttachmentData& data, AttachmentDirection direction)
{
    if (direction != AttachmentDirection::None)
        (direction == AttachmentDirection::Flipped ? flippableAttachments : originalAttachments).push_back(data);
}

void FlippableAttachmentDataController::Reset()
{
    flippableAttachments.clear();
    originalAttachments.clear();
}

void FlippableAttachmentDataController::Show(engine::Skeleton& skeleton, bool flipped, bool byName) const
{
    // Pictures that do not fit are set to null rather than skipped, which clears what the other
    // facing left there. A negative slot is passed over.
    const auto show = [&](const std::vector<FlippableAttachmentData>& pictures, bool fits) {
        for (const FlippableAttachmentData& picture : pictures)
            if (const int slot = byName ? skeleton.Data()->FindSlot(picture.slotName) : picture.slot; slot >= 0)
                skeleton.SetAttachment(slot, fits ? picture.attachment : nullptr);
    };
    show(flippableAttachments, flipped);
    show(originalAttachments, !flipped);
}

} // namespace VidorudIvode
