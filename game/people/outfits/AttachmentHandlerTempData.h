#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// What an avatar goes back to when make-up or lenses come off: its default items, and the items of
/// its outfit before any glam change. Beside the AttachmentsHandler.
class AttachmentHandlerTempData final : public engine::Component {
public:
    ItemBaseSO* GetDefaultItem(Category category) const;
    ItemBaseSO* GetOriginalItem(Category category) const;

    void CacheOriginalItems(const std::vector<DressUpItemData>& records);
    /// Keeps it only if it is one of those records.
    void CacheOriginalItem(ItemBaseSO& item);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Dictionary<Category, engine::Ref<ItemBaseSO>> defaultItems;
    engine::Dictionary<Category, std::shared_ptr<ItemBaseSO>> originalItems;
    std::vector<std::string> originalItemsId;
};

} // namespace VidorudIvode
