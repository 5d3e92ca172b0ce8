/*
 * Keeps the cycle of styles that a robot's screen offers, switches the screen on and off, and
 * turns a tap on the middle style into a request to the robot. The free, locked, empty and reset
 * lists and fields hold templates; learning a style moves its template from the locked list into
 * the cycle, while the screen shows copies. isCycleChanged marks that the copies lag behind the
 * cycle, until a rebuild clears it. Initialize refills the cycle from the free styles, so Restore
 * has to come after it.
 */
#include "game/locations/glam/GlamRobotDisplayController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/core/records/DataManagerBase.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/GlamRobotHairstyleEntry.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

constexpr std::string_view RESET_HAIRSTYLE_NAME = "ResetOriginal";

void TrackHairChange(GlamRobotType robot, const std::string& style)
{
    using namespace RuvuDiverAnalytics;
    const char* prefix = robot == GlamRobotType::Barber ? Stats::CHANGED_BEARD_TO_WITH_ROBOT_PREFIX
                                                        : Stats::CHANGED_HAIR_TO_WITH_ROBOT_PREFIX;
    RuvuDiverWrapper::SendCustomEvent(PlayTimeEventInfo(EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME,
                                                        SubCategories::INTERACTIONS,
                                                        prefix + style + Stats::CHANGED_HAIR_WITH_ROBOT_POSTFIX));
}

} // namespace

void GlamRobotDisplayController::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("freeHairstyles", freeHairstyles);
    f("lockedHairstyles", lockedHairstyles);
    f("glamRobotController", glamRobotController);
    f("defaultPalette", defaultPalette);
    f("displayPositions", displayPositions);
    f("animateTime", animateTime);
    f("sideScale", sideScale);
    f("centerScale", centerScale);
    f("entriesHolder", entriesHolder);
    f("emptyHairstyle", emptyHairstyle);
    f("resetHairstyle", resetHairstyle);
    f("hairstyleCategories", hairstyleCategories);
    f("beardCategories", beardCategories);
    f.Shown("screenEnabled", screenEnabled);
    f.Shown("isAnimating", isAnimating);
}

void GlamRobotDisplayController::Initialize()
{
    screenEnabled = false;
    currentIndex = 0;
    // A copy, so that the cycle can grow while freeHairstyles stays as configured; State compares
    // against it to tell learned styles from free ones.
    unlockedHairstyles = freeHairstyles;
    Rebuild();
}

// On and off

void GlamRobotDisplayController::EnableScreen(const SavableAvatar* avatar)
{
    // An unset template doesn't count as missing, which keeps null entries out of the cycle.
    const auto isMissing = [this](const Entry& entry) {
        return entry && std::ranges::count(unlockedHairstyles, entry) == 0;
    };
    const bool wasLit = std::exchange(screenEnabled, true);
    // At most one template joins per call, the empty one first. DisableScreen leaves that one in
    // the cycle, so a later call gets to the reset style.
    if (avatar && isMissing(emptyHairstyle)) {
        unlockedHairstyles.push_back(emptyHairstyle);
        isCycleChanged = true;
    } else if (avatar && isMissing(resetHairstyle)) {
        // Inserting in front moves the other templates up one place: on a lit screen index 2
        // becomes 3. The cycle has grown by one as well, so the raised index stays in range.
        unlockedHairstyles.insert(unlockedHairstyles.begin(), resetHairstyle);
        currentIndex += wasLit ? 1 : 0; // the style that the player has turned to stays in the middle
        isCycleChanged = true;
    }
    // The flag may also stem from an earlier Restore or UnlockHairstyleWithoutRebuild, whose
    // styles first appear here.
    if (isCycleChanged)
        Rebuild();
    // Needed even without a rebuild, as the spray or the client may have changed since the copies
    // were coloured.
    UpdateColors();
    entriesHolder->SetActive(true);
}

void GlamRobotDisplayController::DisableScreen()
{
    screenEnabled = false;
    if (resetHairstyle && std::erase(unlockedHairstyles, resetHairstyle) > 0) {
        // The remaining templates move down one place, so index 3 becomes 2 and the same styles
        // stay in the slots; 0 has to stay 0, being unsigned.
        currentIndex -= currentIndex > 0 ? 1 : 0; // it was the first of the cycle
        Rebuild();
    }
    ResetToFaceDisplay();
}

void GlamRobotDisplayController::ResetToFaceDisplay() { entriesHolder->SetActive(false); }

// Taps

void GlamRobotDisplayController::CancelClickAction() { engine::LogInfo("Cancel Click Action"); }

void GlamRobotDisplayController::ExecuteClickAction()
{
    DiziVediruRobotController& robot = *glamRobotController;
    // The middle entry changes half way through a step, so a tap during one has no settled style
    // to apply.
    if (isAnimating || robot.IsInputLocked())
        return;
    // A tap on a dark screen only asks the robot for the Interfacing state. Styles are applied by
    // a later tap, once the screen is on, and only with an avatar in the seat.
    if (!screenEnabled) {
        if (robot.CanEnableInterface())
            robot.SetRobotState(GlamRobotState::Interfacing);
    } else if (robot.CurrentGlamRobotState() == GlamRobotState::Interfacing) {
        if (!robot.SittingAvatar())
            robot.PlayRefusalAnimation();
        else if (CurrentHairstyle())
            ApplyCurrentHairstyle();
    }
}

void GlamRobotDisplayController::ApplyCurrentHairstyle()
{
    DiziVediruRobotController& robot = *glamRobotController;
    const GlamRobotHairstyleEntry& entry = *CurrentHairstyle();
    // The entry's items, each with an empty palette list. This is sent for the bald style, and for
    // the reset style when the robot holds no original hairstyle.
    Hairstyle uncolored;
    for (const engine::Ref<ItemBaseSO>& item : entry.GetItems())
        uncolored[item->Hold()] = {};

    // Returns before the tracking below, so going back to the original look isn't reported as a
    // change of style.
    if (entry.HairstyleName() == RESET_HAIRSTYLE_NAME) {
        const Hairstyle& original = robot.GetOriginalHairstyleData();
        return robot.StartApplyingHairstyle(original.empty() ? uncolored : original);
    }
    // Compared by name, because the shown entry is a copy and never the same object as the
    // emptyHairstyle template.
    const bool isBald = emptyHairstyle && entry.HairstyleName() == emptyHairstyle->HairstyleName();
    TrackHairChange(robot.RobotType(), isBald ? "bald" : entry.HairstyleName());
    // Other styles go out with the palettes last drawn on the screen, so the client gets the
    // colours the player saw.
    robot.StartApplyingHairstyle(isBald ? uncolored : entry.GetItemsWithPalettes());
}

// Colours

const std::vector<Category>& GlamRobotDisplayController::GetHairstyleCategories() const
{
    return glamRobotController->RobotType() == GlamRobotType::Barber ? beardCategories : hairstyleCategories;
}

Hairstyle GlamRobotDisplayController::GetWornHairstyle(const SavableAvatar& avatar) const
{
    Hairstyle worn;
    for (const Category category : GetHairstyleCategories())
        if (ItemBaseSO* item = avatar.GetAttachmentsHandler()->GetDressUpItem(category)) {
            // The lookup adds the item before its palettes are read, so a worn piece without
            // custom palettes is still listed, with an empty list.
            HairPalettes& palettes = worn[item->Hold()];
            for (int index = 0; index < item->GetColorsCount(); ++index)
                if (ColorPalette* palette = item->GetCustomColorPalette(index))
                    palettes.push_back(palette->Hold());
        }
    return worn;
}

HairColors GlamRobotDisplayController::GetAvatarHairItemPalettes(const SavableAvatar& avatar) const
{
    const Hairstyle worn = GetWornHairstyle(avatar);
    const auto first = std::ranges::find_if(worn, [](const auto& piece) { return !piece.second.empty(); });
    // Each category starts with the first palette found on any worn piece, or the default one;
    // pieces with palettes of their own then replace theirs. If only the main hair has palettes A
    // and B, the fringe gets A.
    HairColors colors = AllInOneColor(first == worn.end() ? *defaultPalette : *first->second.front());
    for (const auto& [item, palettes] : worn)
        if (!palettes.empty())
            colors[item->GetCategory()] = palettes;
    return colors;
}

HairColors GlamRobotDisplayController::AllInOneColor(ColorPalette& palette) const
{
    HairColors colors;
    for (const Category category : GetHairstyleCategories())
        colors[category] = {palette.Hold()};
    return colors;
}

HairColors GlamRobotDisplayController::CurrentColors() const
{
    if (ColorPalette* spray = glamRobotController->GetCurrentHairsprayColorPalette())
        return AllInOneColor(*spray);
    const SavableAvatar* client = glamRobotController->SittingAvatar();
    return client ? GetAvatarHairItemPalettes(*client) : AllInOneColor(*defaultPalette);
}

void GlamRobotDisplayController::UpdateColors()
{
    const HairColors colors = CurrentColors();
    for (const Entry& entry : currentItems)
        entry->SetColors(colors);
}

// Learning

GlamRobotDisplayController::Entry GlamRobotDisplayController::TakeLocked(const std::string& name)
{
    const auto found = std::ranges::find(lockedHairstyles, name, &GlamRobotHairstyleEntry::HairstyleName);
    if (found == lockedHairstyles.end())
        return nullptr;
    // Copied out first, because erasing invalidates the iterator.
    const Entry entry = *found;
    lockedHairstyles.erase(found);
    // Set here so that each way of learning a style, Restore included, marks the shown copies as
    // outdated.
    isCycleChanged = true;
    return entry;
}

void GlamRobotDisplayController::Unlock(const std::string& name, bool beforeEmptyEntry)
{
    const Entry entry = TakeLocked(name);
    if (!entry) {
        // Learning a style twice is harmless and silent; only a name in neither list is an error.
        if (std::ranges::count(unlockedHairstyles, name, &GlamRobotHairstyleEntry::HairstyleName) == 0)
            engine::LogError("Hairstyle '{}' not found in lockedHairstyles. And was not unlocked.", name);
        return;
    }
    // Placing C before the empty entry turns A, B, empty into A, B, C, empty. While the empty
    // entry isn't in the cycle, the search gives the end, so both choices append.
    unlockedHairstyles.insert(
        beforeEmptyEntry ? std::ranges::find(unlockedHairstyles, emptyHairstyle) : unlockedHairstyles.end(), entry);
    // Reached only when a style has really moved, so a repeated unlock doesn't mark the record as
    // modified.
    state = ComponentState::Modified;
    for (const engine::Ref<ItemBaseSO>& item : entry->GetItemUnlockList())
        AvatarStylingDataManager::TrySaveFoundItem(item.Get(), {});
}

void GlamRobotDisplayController::UnlockHairstyle(const std::string& name)
{
    Unlock(name, false);
    // A name that was already unlocked doesn't set the flag, so by itself it doesn't cut off a
    // running step.
    if (isCycleChanged)
        Rebuild();
}

void GlamRobotDisplayController::UnlockHairstyleWithoutRebuild(const std::string& name) { Unlock(name, true); }

void GlamRobotDisplayController::Restore(const UnlockedStylesData& record)
{
    // Names that aren't in the locked list are skipped silently. Unlike Unlock, this neither marks
    // the component as modified nor saves found items, as it replays what was recorded.
    for (const std::string& name : record.UnlockedHairstyles.list)
        if (const Entry entry = TakeLocked(name))
            unlockedHairstyles.push_back(entry);
}

UnlockedStylesData GlamRobotDisplayController::State() const
{
    UnlockedStylesData record;
    // The cycle holds the templates themselves, so comparing references is enough. Free, empty and
    // reset styles are left out because they come from the configured fields, not from learning.
    for (const Entry& entry : unlockedHairstyles)
        if (entry != emptyHairstyle && entry != resetHairstyle && std::ranges::count(freeHairstyles, entry) == 0)
            record.UnlockedHairstyles.list.push_back(entry->HairstyleName());
    return record;
}

} // namespace VidorudIvode
