#pragma once

#include "engine/scene/Component.h"
#include "game/people/outfits/DressUpItemData.h"

#include <string>
#include <vector>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

/// Dresses a person in what that person is known by: a skin of the figure, all of it.
class AttachmentsHandler final : public engine::Component {
public:
    void LoadAvatar(const std::string& avatarID);
    /// What is worn now.
    std::vector<DressUpItemData> GetItems() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Skeleton> skeleton;
};

} // namespace VidorudIvode
