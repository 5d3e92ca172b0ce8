#pragma once

#include "game/core/MonoSingleton.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/records/UnlockedItemsData.h"
#include "game/saving/PassingSaveTimer.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The dress-up screen: fills the item grid, runs the four command buttons, carries the outfit over to
/// another age, and saves the avatar on leaving. See docs/avatar-creation.md.
class CustomizationController final : public MonoSingleton<CustomizationController>, public DressUpScreen {
public:
    AvatarHeightController& GetAvatarHeightController() const { return *avatarHeightController; }
    /// Of the age that is shown. Never keep it: the height slider switches it.
    AttachmentsHandler& GetAttachmentsHandler() const;
    VerticalGridInfiniteScrollView& GetInfiniteScrollView() const { return *infiniteScrollView; }
    engine::Vec2 CellSize() const { return cellSize; }

    void TryOpenCategory(Category category);
    bool HasItemsInCategory(Category category) const;
    /// Shows the colour controls of the item last put on in the open tab, or hides them.
    void UpdateColorSelection() const;
    void PlayRandomizeFX();
    void EnableUndoButton(bool on);

    void SaveAvatar(bool loadSceneOnSavingEnd);
    static void ChangeAge(const AttachmentsHandler& previousHandler, AttachmentsHandler& handler);

    Category CurrentCategory() const override { return currentCategory; }
    int SelectedColorIndex() const override;
    void AddSelectedItem(std::string_view assetName) override;
    void InitColorSlider(SkinData& worn, const std::string& name, engine::Color dark, engine::Color main,
                         engine::Color light) override;
    void SaveOutfits(const std::vector<std::shared_ptr<SkinData>>& worn, bool setModified) override;
    void OnRandomOutfit(bool playFX) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void Destroyed() override;
    void Update() override;
    void Paused(bool paused) override;
    void Focused(bool focused) override;
    void Quitting() override { SaveNow(); }

private:
    void OnSceneLeaving(engine::Scene& scene);
    void InitUI();
    void OnSafeAreaResized();
    void LoadAvatar();
    /// Writes the avatar as it is dressed now. Returns what went into the main outfit. Call it in a save scope: the old
    /// outfit is deleted on the way.
    std::vector<std::shared_ptr<SkinData>> SaveState() const;
    std::vector<std::shared_ptr<SkinData>> SaveNow() const;
    void SaveInPassing() const;
    void SaveAvatarUnlockedItems(const std::vector<ItemBaseSO*>& items);
    void OpenCategory(Category category);
    void ShowItems(Category category);
    std::vector<ItemBaseSO*> GetDressupItemsArray(Category category) const;
    bool IsItemUnlocked(const ItemBaseSO& item, Category category) const;
    void OnAttachmentHandlerSwap(AttachmentsHandler& handler, AvatarAgeCategory ageCategory);

    void OnRandomizeButtonClick();
    void OnUndoButtonClick();
    void OnRemoveAllButtonClick();
    void OnExitButtonClick();

    engine::Ref<VerticalGridInfiniteScrollView> infiniteScrollView;
    engine::Ref<engine::UiRect> infiniteScrollViewRectTransform;
    engine::Ref<engine::Button> randomizeButton;
    engine::Ref<engine::Button> btnUndo;
    engine::Ref<engine::Button> btnRemoveAll;
    engine::Ref<engine::Button> btnExit;
    engine::Ref<engine::ParticleSystem> particle;
    engine::Ref<engine::UiRect> safeArea; // its width decides the size of the cells
    engine::Ref<AvatarHeightController> avatarHeightController;
    engine::Ref<CategorySelection> defaultCategorySelection; // selected after an age change
    bool showMannequinParts = false;

    PassingSaveTimer passingSave;
    UnlockedItemsData unlockedItems;
    Category currentCategory = Category::NPC;
    engine::Vec2 cellSize{360, 360};
};

} // namespace VidorudIvode
