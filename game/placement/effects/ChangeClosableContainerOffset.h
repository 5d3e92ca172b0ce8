#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

class ClickClosableContainerBase;

/// Moves objects in depth as a closable container opens and closes.
class ChangeClosableContainerOffset final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnStateChange(bool open);

    std::vector<engine::Ref<engine::Object>> gameObjectsToOffset;
    float closedOffset = 0;
    float openedOffset = 0;
    bool useGlobalPosition = false;
    bool autoSerializeClosableContainer = true;
    engine::Ref<ClickClosableContainerBase> closableContainer;
};

} // namespace VidorudIvode
