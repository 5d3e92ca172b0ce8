/*
 * Paints a wall or floor by growing a second visual behind a mask and swapping it with the current
 * one once the mask is full. Hovering leads from PrepareForPreview through a delay to spreading; a
 * drop goes through TryToApplyPaint and ends in ApplyPaint. SetPreview is the one place that
 * changes `preview`, and it handles the delay, the sound and the removal along with it. The saved
 * data changes at the drop, before the spread is over. After loading, ShowSavedLook discards both
 * visuals and builds the current one anew.
 */
#include "game/home/paint/ActionPaintReceive.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Template.h"
#include "engine/time/Tween.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/items/HomeAreaItemLoader.h"
#include "game/home/paint/CustomizableSurfaceBase.h"
#include "game/items/ItemBase.h"
#include "game/lights/LightsUtility.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "game/sound/SoundManager.h"

#include <utility>

using engine::Ref;
using engine::Tween;
using SoundSystem::SoundManager;

namespace VidorudIvode::HomeCustomization {

namespace {

// Empties the caller's reference as well, so a second call does nothing. The object is switched
// off first and so is out of sight whenever its destruction takes effect.
void Remove(Ref<CustomizableSurfaceBase>& visual)
{
    if (!visual)
        return;
    visual->DisableMask();
    visual->GetObject().SetActive(false);
    engine::Destroy(std::exchange(visual, nullptr)->GetObject());
}

} // namespace

void ActionPaintReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("surfaceType", surfaceType);
    f("homeCustomizationPrefabReferences", homeCustomizationPrefabReferences);
    f("area", area);
    f("combineAfter", combineAfter);
    f("defaultColorPalette", defaultColorPalette);
    f("defaultPattern", defaultPattern);
    f.Shown("surfaceData", surfaceData);
}

RoomSurfaceProperties* ActionPaintReceive::GetCurrentSurfaceProperties() const
{
    // A dropped preview already counts as the choice, whereas one that only spreads on hover does
    // not.
    const Ref<CustomizableSurfaceBase>& chosen =
        preview == Preview::Dropped ? previewSurface : currentCustomizableSurface;
    return chosen ? chosen->GetCurrentSurfaceProperties() : nullptr;
}

bool ActionPaintReceive::IsSurfaceAlreadyApplied(const RoomSurfaceProperties& look) const
{
    // Both values are set at the drop, so a look that is still spreading counts as applied.
    return look.TexturePatternType == currentTexturePattern && look.Palette->PaletteID() == surfaceData.colorPaletteId;
}

bool ActionPaintReceive::Accepts(const RoomSurfaceProperties& look) const
{
    // Nothing is accepted until a current visual exists, which is also the case while the saved
    // look is loading. Plain paint fits any surface type; other looks must match it.
    return currentCustomizableSurface && (look.Type == surfaceType || look.Type == DecorCategory::Paint) &&
           !IsSurfaceAlreadyApplied(look);
}

bool ActionPaintReceive::IsSurfaceMaskTweening() const { return previewSurface && previewSurface->IsPreviewApplied(); }

// Painting

void ActionPaintReceive::SetPreview(Preview next, engine::Vec3 startPos)
{
    const Preview before = std::exchange(preview, next);
    // Every change of state ends the hover delay, so a waiting preview cannot start to spread
    // after a drop or a removal.
    Tween::Cancel(previewDelayTweenId);
    if (next == Preview::Idle) {
        Remove(previewSurface);
        StopSoundLoop();
    } else if (next != Preview::Prepared) {
        // The finished event has already come for a full mask, so waiting for it would leave the
        // drop pending. ApplyPaint calls back into SetPreview with Idle, which ends there.
        if (previewSurface->IsPreviewApplied()) // dropped on a preview that has spread already
            return ApplyPaint();
        previewSurface->StartPaintPreview(startPos);
        // Sound starts only on leaving Prepared. A drop on a spreading preview goes from Spreading
        // to Dropped and keeps the sound that is already playing.
        if (SoundManager* sounds = SoundManager::Instance(); sounds && before == Preview::Prepared)
            audioSourceId = sounds->PlaySound(previewSurface->GetCurrentSurfaceProperties()->DecorateAudio)->Id();
    }
}

/// Leaves a preview of the look in place; false if its template is missing.
bool ActionPaintReceive::ShowPreviewOf(RoomSurfaceProperties& look)
{
    // Looks are compared by address. Keeping the visual lets repeated hover calls and the drop
    // continue with the same preview.
    if (previewSurface && previewSurface->GetCurrentSurfaceProperties() == &look)
        return true;
    // A dropped look was already chosen, so it is completed at once; a mere hover preview is
    // thrown away. Either way `previewSurface` is empty afterwards and can take the new visual.
    if (preview == Preview::Dropped)
        ApplyPaint();
    else
        SetPreview(Preview::Idle);
    previewSurface = SpawnSurfaceVisual(homeCustomizationPrefabReferences->GetFullPath(look.TexturePatternType));
    if (!previewSurface)
        return false;
    previewSurface->SetupForPreview(*look.Palette);
    previewSurface->SetSurfaceProperties(&look);
    previewSurface->onMaskScaleFinish.Add(this, &ActionPaintReceive::OnSpreadFinished);
    SetPreview(Preview::Prepared);
    return true;
}

void ActionPaintReceive::PrepareForPreview(RoomSurfaceProperties& look, engine::Object& source)
{
    // Paint that leaves and returns within a frame keeps its preview.
    StopRoutine(removal);
    // This can be called again and again during a hover: a running delay is not restarted, and a
    // preview that spreads or was dropped is left alone.
    if (!ShowPreviewOf(look) || preview != Preview::Prepared || Tween::IsRunning(previewDelayTweenId))
        return;
    // The source is held by a reference that can turn null. If it is gone when the delay ends, the
    // preview is removed instead of spreading.
    previewDelayTweenId = Tween::Call(*this, combineAfter, [this, paint = Ref(source)] {
        SetPreview(paint ? Preview::Spreading : Preview::Idle,
                   paint ? paint->GetTransform().Position() : engine::Vec3());
    });
}

void ActionPaintReceive::TryToStopPreview()
{
    // Stopping the earlier routine leaves at most one removal pending.
    StopRoutine(removal);
    if (IsOn())
        removal = StartRoutine(RemovePreviewAtEndOfFrame());
}

engine::Routine ActionPaintReceive::RemovePreviewAtEndOfFrame()
{
    co_await engine::EndOfFrame();
    // A drop later in the same frame has set Dropped by now, and its visual must stay until it
    // replaces the current one.
    if (preview != Preview::Dropped)
        SetPreview(Preview::Idle);
}

void ActionPaintReceive::TryToApplyPaint(RoomSurfaceProperties& look, engine::Vec3 startPos)
{
    // With the template missing, the saved look is not touched.
    if (!ShowPreviewOf(look))
        return;
    UpdateSurfaceData(look.TexturePatternType, *look.Palette);
    SetPreview(Preview::Dropped, startPos);
}

void ActionPaintReceive::OnSpreadFinished()
{
    // A full hover preview stays in place, silent, until the paint is dropped or leaves.
    if (preview == Preview::Dropped)
        ApplyPaint();
    else
        StopSoundLoop();
}

void ActionPaintReceive::ApplyPaint()
{
    // The swap puts the old visual into `previewSurface`, where SetPreview(Idle) finds and
    // destroys it. That also works if there was no old visual.
    std::swap(currentCustomizableSurface, previewSurface);
    currentCustomizableSurface->ApplyPaint();
    currentCustomizableSurface->DisableMask();
    SetPreview(Preview::Idle); // removes the old visual
}

void ActionPaintReceive::StopSoundLoop()
{
    // The ID is emptied as it is used, so one sound is stopped only once.
    if (SoundManager* sounds = SoundManager::Instance(); sounds && !audioSourceId.empty())
        sounds->StopSound(std::exchange(audioSourceId, {}));
}

// The saved look

void ActionPaintReceive::Started()
{
    // If Restore came first, the look is already loading and must not be started again.
    if (!isInitialized)
        InitSurfaceData();
}

void ActionPaintReceive::Restore(const LookData& record)
{
    surfaceData = record;
    InitSurfaceData();
}

void ActionPaintReceive::InitSurfaceData()
{
    isInitialized = true;
    // A Restore during loading replaces the routine that still waits; two of them would both spawn
    // a visual.
    StopRoutine(loading);
    loading = StartRoutine(ShowSavedLook());
}

engine::Routine ActionPaintReceive::ShowSavedLook()
{
    // Templates come from the decor bundle, so nothing can be spawned before it is ready.
    co_await HomeAreaItemLoader::WaitForDecor();
    SetPreview(Preview::Idle);
    Remove(currentCustomizableSurface);

    const HomeCustomizationPrefabReferences& prefabs = *homeCustomizationPrefabReferences;
    TexturePattern pattern = prefabs.GetTypeByName(surfaceData.name);
    const ColorPalette* palette =
        ColorsController::Instance()->GetPaletteSO().GetColorPalette(surfaceData.colorPaletteId);
    if (!surfaceData.name.empty())
        currentCustomizableSurface = SpawnSurfaceVisual(prefabs.GetFullPath(surfaceData.name));
    // No saved name or no template for it: the default pattern takes over, and the saved colour is
    // dropped with the saved pattern. An unknown palette alone keeps the pattern and changes only
    // the colour.
    if (!currentCustomizableSurface) {
        pattern = defaultPattern;
        palette = nullptr;
        currentCustomizableSurface = SpawnSurfaceVisual(prefabs.GetFullPath(pattern));
    }
    // Leaving here keeps the loaded record as it is, so State still returns it.
    if (!currentCustomizableSurface)
        co_return;
    if (!palette)
        palette = defaultColorPalette.Get();
    currentCustomizableSurface->SetPaint(*palette);
    // Records what is really shown, so a fallback to the defaults is what gets saved next.
    UpdateSurfaceData(pattern, *palette);

    // Undo needs the catalogue's look to come back to it.
    RoomSurfaceProperties* look = HomeCustomizationUIController::Instance()->SearchForSurfacePropertiesByType(
        pattern, pattern == TexturePattern::None ? DecorCategory::Paint : surfaceType, palette->PaletteID());
    if (!look)
        engine::LogWarning("Surface properties not found. Surface: {}", surfaceData.name);
    currentCustomizableSurface->SetSurfaceProperties(look);
}

void ActionPaintReceive::UpdateSurfaceData(TexturePattern pattern, const ColorPalette& palette)
{
    // Pattern and name must change together, since IsSurfaceAlreadyApplied reads the pattern here
    // and the palette from `surfaceData`.
    currentTexturePattern = pattern;
    surfaceData = {homeCustomizationPrefabReferences->GetName(pattern), std::string(palette.PaletteID())};
}

// Returns null and logs an error if the bundle, the template or its surface component is missing;
// callers have to test for that. The copy is placed on the item's position and sized to `area`.
CustomizableSurfaceBase* ActionPaintReceive::SpawnSurfaceVisual(const std::string& path)
{
    const AssetBundleController* bundle = AssetBundles::AssetsBundleWrapper::Controller(AssetBundleNames::Decor);
    const engine::Template* prefab = bundle ? bundle->FindHomeAreaItem(path) : nullptr;
    if (!prefab || !prefab->Get<CustomizableSurfaceBase>()) {
        engine::LogError("Customizable surface for object: {} not found at path: {}", selfItem->Name(), path);
        return nullptr;
    }
    CustomizableSurfaceBase& visual = engine::Copy(*prefab->Get<CustomizableSurfaceBase>(), &selfItem->GetObject());
    visual.GetTransform().SetLocalPosition({});
    visual.FitTo(area->Size());
    LightsSystem::LightsUtility::SetupLitItem(visual.GetObject());
    return &visual;
}

} // namespace VidorudIvode::HomeCustomization
