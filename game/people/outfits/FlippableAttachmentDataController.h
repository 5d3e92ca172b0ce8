#pragma once

#include "engine/skeleton/Forward.h"
#include "game/people/outfits/catalogue/AttachmentData.h"

#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// A picture that is shown in one facing only.
struct FlippableAttachmentData {
    std::string slotName;
    int slot; // on the wearer's own skeleton
    std::shared_ptr<engine::Attachment> attachment;
};

/// The direction-specific pictures that an avatar shows. The outfit engine refills it with each skin it builds, so it
/// never holds a picture that was taken off, hidden or recoloured.
class FlippableAttachmentDataController {
public:
    static bool CanSetAttachment(AttachmentDirection direction, bool isFlipped);

    /// Pictures without a direction are ignored.
    void TryAddData(const FlippableAttachmentData& data, AttachmentDirection direction);
    void Reset();
    const std::vector<FlippableAttachmentData>& FlippableAttachments() const { return flippableAttachments; }
    const std::vector<FlippableAttachmentData>& OriginalAttachments() const { return originalAttachments; }

    /// Puts the pictures of that facing on their slots and empties the others. On a skeleton of
    /// another kind the slots must be found `byName`.
    void Show(engine::Skeleton& skeleton, bool flipped, bool byName) const;

private:
    std::vector<FlippableAttachmentData> flippableAttachments;
    std::vector<FlippableAttachmentData> originalAttachments;
};

} // namespace VidorudIvode
