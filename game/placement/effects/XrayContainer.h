#pragma once

#include "game/placement/effects/ContainerActionBase.h"

namespace VidorudIvode {

class ClickActionStateChanger;

/// Shows the x-ray pictures of the items that it holds, in every state but the first.
class XrayContainer final : public ContainerActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    ActionBase* GetActionForItem(ItemBase& item) const override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickStateChanger;
};

} // namespace VidorudIvode
