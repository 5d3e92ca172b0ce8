#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

ENGINE_ENUM(StoragePageState, Inactive = 0, Active = 1, Hidden = 2)

/// One page dot of a storage closet.
class StoragePageIndicator final : public engine::Component {
public:
    void SetState(StoragePageState state);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> activeGO;
    engine::Ref<engine::Object> bgGO;
};

} // namespace VidorudIvode
