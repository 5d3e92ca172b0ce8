#pragma once

#include "engine/core/Vec.h"
#include "engine/time/Routine.h"
#include "game/core/records/DataManagerBase.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/locations/glam/GlamRobotTypes.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class DiziVediruRobotController;
class GlamRobotHairstyleEntry;
class SavableAvatar;

struct UnlockedStylesData {
    SerializableList<std::string> UnlockedHairstyles;

    void Fields(engine::FieldVisitor& f)
    {
        f({"UnlockedHairstyles", "<UnlockedHairstyles>k__BackingField"}, UnlockedHairstyles);
    }
};

/// A robot's screen: a carousel of styles, of which a tap applies the middle one. Saves the styles that were learned.
class GlamRobotDisplayController final : public ClickActionBase, public SavableComponent<UnlockedStylesData> {
public:
    void Initialize();
    bool ScreenEnabled() const { return screenEnabled; }
    /// With an avatar the carousel also offers the bald choice and, from the second time on, the way back.
    void EnableScreen(const SavableAvatar* avatar);
    void DisableScreen();
    void ResetToFaceDisplay();

    // The carousel (GlamRobotDisplayController.Carousel.cpp)
    void NextEntry() { TryStep(Direction::Forward); }
    void PreviousEntry() { TryStep(Direction::Backward); }
    /// The shorter way round; forward on a tie.
    void ScrollToHairstyle(const std::string& name);
    GlamRobotHairstyleEntry* CurrentHairstyle() const;

    void UnlockHairstyle(const std::string& name);
    /// The shown entries follow when the screen is next switched on.
    void UnlockHairstyleWithoutRebuild(const std::string& name);

    /// To the robot's spray, else the hair of its client, else the default palette.
    void UpdateColors();
    const std::vector<Category>& GetHairstyleCategories() const;
    HairColors GetAvatarHairItemPalettes(const SavableAvatar& avatar) const;
    /// What the avatar wears in this robot's categories.
    Hairstyle GetWornHairstyle(const SavableAvatar& avatar) const;

    UnlockedStylesData State() const override;
    void Restore(const UnlockedStylesData& record) override;
    ComponentState IsModified() const override { return state; }

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    using Entry = engine::Ref<GlamRobotHairstyleEntry>;
    enum class Direction { Forward, Backward };

    void ApplyCurrentHairstyle();
    HairColors CurrentColors() const;
    HairColors AllInOneColor(ColorPalette& palette) const;
    Entry TakeLocked(const std::string& name);
    void Unlock(const std::string& name, bool beforeEmptyEntry);

    size_t Middle() const { return displayPositions.size() / 2; }
    bool HasEntries() const;
    void Rebuild();
    Entry MakeEntry(size_t slot);
    void LayOut();
    void TryStep(Direction direction);
    engine::Routine Step(Direction direction, float seconds);
    engine::Routine Scroll(std::string name);

    std::vector<Entry> freeHairstyles; // templates, as are the next three
    std::vector<Entry> lockedHairstyles;
    Entry emptyHairstyle;
    Entry resetHairstyle;
    engine::Ref<DiziVediruRobotController> glamRobotController;
    engine::Ref<ColorPalette> defaultPalette;
    std::vector<engine::Vec3> displayPositions; // one for each shown entry
    float animateTime = 0.5f;
    engine::Vec3 sideScale{0.6f, 0.6f, 1};
    engine::Vec3 centerScale{0.95f, 0.95f, 1};
    engine::Ref<engine::Object> entriesHolder;
    std::vector<Category> hairstyleCategories{Category::Hair_Main, Category::Hair_Back, Category::Hair_Fringe,
                                              Category::Hair_Base};
    std::vector<Category> beardCategories{Category::Beards};

    std::vector<Entry> unlockedHairstyles; // the carousel's cycle of templates
    std::vector<Entry> currentItems;       // the shown copies
    size_t currentIndex = 0;               // of the first of those in the cycle
    bool isCycleChanged = false;           // since the shown entries were made
    bool screenEnabled = false;
    bool isAnimating = false;
    ComponentState state = ComponentState::Unmodified;
};

} // namespace VidorudIvode
