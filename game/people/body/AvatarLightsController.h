#pragma once

#include "engine/scene/Component.h"
#include "game/people/animation/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <map>

namespace VidorudIvode {

/// Gives each glowing item that an avatar wears a light of its own.
class AvatarLightsController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    /// Where the items of some categories shine.
    struct LightData {
        std::vector<Category> categories;
        engine::Ref<engine::Object> lightPosition;
        void Fields(engine::FieldVisitor& f);
    };

    void OnItemAdded(ItemBaseSO& item, bool);
    void OnItemRemoved(ItemBaseSO& item);

    engine::Ref<AttachmentsHandler> attachmentsHandler;
    std::vector<LightData> lightData;
    std::map<std::string, engine::Ref<engine::Object>> activeLightSources; // by item id; kept for reuse
};

} // namespace VidorudIvode
