/*
 * Dresses a gift box in a paper: it tints the box, then adds the pattern made for the box's size.
 * Saving reduces this to the paper's id, and Restore looks the paper up again and goes through the
 * same ApplyPackingPaper.
 */
#include "game/shops/packing/ActionPackingPaperReceive.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/lights/LightsUtility.h"

namespace VidorudIvode {

void ActionPackingPaperReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("boxSize", boxSize);
    f("packingPaperDataContainer", packingPaperDataContainer);
    f("boxSr", boxSr);
    f("patternContainer", patternContainer);
}

void ActionPackingPaperReceive::Validate()
{
    FlagAction::Validate();
    // ApplyPackingPaper uses boxSr without a check of its own, so the reference has to be set
    // beforehand.
    if (selfItem && !boxSr)
        engine::LogError("'{}' is missing 'boxSr' reference.", Name());
}

void ActionPackingPaperReceive::ApplyPackingPaper(PackingPaperDataSO* paper)
{
    if (!paper)
        return;
    // Set before the pattern is looked up, so that a paper with no pattern for this size still
    // colours the box and is still saved.
    packingPaperData = paper;
    boxSr->SetColor(paper->Color);
    const PackingPaperDataSO::PatternData* pattern = paper->GetPatternData(boxSize);
    if (!pattern || !pattern->VisualPrefab)
        return;
    engine::Object& visual = Copy(pattern->VisualPrefab->Root(), patternContainer.Get());
    LightsSystem::LightsUtility::SetupLitColor(visual);
    // The offset is added to the template's own position: a height of 0.1 and an offset of 0.2 put
    // the pattern at 0.3.
    visual.GetTransform().SetLocalPosition(visual.GetTransform().LocalPosition() + pattern->Offset);
    if (ItemSpriteRenderersOriginal* renderers = selfItem->GetItemSpriteRenderers())
        renderers->TryAddRenderer(visual.Get<engine::SpriteRenderer>());
}

void ActionPackingPaperReceive::Restore(const PaperSaveData& record)
{
    // If the lookup gives null, ApplyPackingPaper ignores it and the box keeps its plain look.
    if (packingPaperDataContainer)
        ApplyPackingPaper(packingPaperDataContainer->GetItemByID(record.packingPaperID));
}

PaperSaveData ActionPackingPaperReceive::State() const { return {packingPaperData ? packingPaperData->Id() : ""}; }

} // namespace VidorudIvode
