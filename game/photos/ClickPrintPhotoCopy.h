#pragma once

#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/SpawnAreaInfo.h"

namespace VidorudIvode {

class PhotoFileInfoSO;
class PrinterController;

/// A printer: each tap prints a copy of a security camera's latest picture.
class ClickPrintPhotoCopy final : public ClickActionBase {
public:
    engine::Event<> OnPhotoPrintFinish;

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::Ref<PhotoFileInfoSO> printPhotoFileInfo;
    engine::Ref<PrinterController> printerEffects;
    engine::Ref<ItemDraggable> itemPrefab;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
};

} // namespace VidorudIvode
