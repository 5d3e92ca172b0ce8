#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

class SavableStaticItem;

/// An IV stand, as far as its port needs it.
// TODO(set-pieces): create and pair the connector, and draw the line to it
class IVBagController final : public engine::Component {
public:
    /// Its instance id pairs the stand with its connector.
    SavableStaticItem* BagSavableItem() const { return savableItem.Get(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<SavableStaticItem> savableItem;
};

} // namespace VidorudIvode
