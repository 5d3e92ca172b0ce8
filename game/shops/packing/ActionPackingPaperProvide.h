#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

class PackingPaperDataSO;

/// A roll of wrapping paper.
class ActionPackingPaperProvide final : public FlagAction {
public:
    PackingPaperDataSO* PackingPaperData() const { return packingPaperData.Get(); }
    /// A new sheet under the roll, which the caller destroys. Null without a template.
    engine::Object* GetPackingPaperObject() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Object> paperPrefab;
    engine::Ref<PackingPaperDataSO> packingPaperData;
};

} // namespace VidorudIvode
