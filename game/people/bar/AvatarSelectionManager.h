#pragma once

#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"
#include "game/people/bar/Forward.h"
#include "game/saving/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Turns the bar's lists of records into avatars in the row: loads each page, refills it when somebody is taken
/// out, and slides the others into place.
class AvatarSelectionManager final : public MonoSingleton<AvatarSelectionManager> {
public:
    static constexpr float AVATAR_SCALE_IN_CONTAINER_FLOAT = 0.9f;
    static constexpr engine::Vec3 AVATAR_SCALE_IN_CONTAINER = engine::Vec3(1, 1, 1) * AVATAR_SCALE_IN_CONTAINER_FLOAT;
    static constexpr float DEFAULT_AVATAR_WIDTH = 4.4f;

    AvatarSelectionManager();
    ~AvatarSelectionManager() override;

    /// Null until the room is loaded.
    AvatarsDataController* Data() const { return avatarsDataController.get(); }
    AvatarsContainer& GetAvatarsContainer() const { return *avatarsContainer; }
    AvatarPoolController& Pool() const { return *avatarPoolController; }
    PagesController& Pages() const { return *pagesController; }

    bool PlayerAvatarsPageOpened() const { return playerAvatarsPageOpened; }
    int CreatedAvatarsCount() const;
    int NPCAvatarsCount() const;
    int CreatedAvatarsPagesCount() const;
    int NPCAvatarsPagesCount() const;

    void SetWidth(float width);
    /// Unless a page of the avatar's kind is open: the last one with room, or a new one after it.
    void TryOpenCorrectAvatarsPage(const std::string& avatarID);
    /// Puts the avatar into the row, at that place among `totalCount`.
    void SetAvatarPosition(int index, SavableAvatar& avatar, int totalCount, bool animated);
    engine::Vec2 GetCenteredAvatarPosition(int index, int totalCount) const;
    void StopSlide(const SavableAvatar& avatar);

    /// For a toddler that has landed in the arms of an avatar in the bar.
    void TryAddToddlerData(ItemBase& toddler);
    void TryRemoveToddlerDataFromAvatarSelection(ItemBase& toddler);
    /// Brings the lists and records up to date for a save of the room.
    void PreSave();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct Slide {
        engine::Ref<SavableAvatar> avatar;
        int tweenId;
    };

    void Init();
    void OnPageOpened(bool playerCreatedAvatars, int categoryPageIndex, int realPageIndex);
    void OnAvatarRemoved(ItemBase& item);
    bool LoadNextAvatar(int index);
    void SlideTo(SavableAvatar& avatar, engine::Vec3 localPlace);

    engine::Ref<PagesController> pagesController;
    engine::Ref<AvatarPoolController> avatarPoolController;
    engine::Ref<AvatarsContainer> avatarsContainer;
    engine::Ref<AvatarSelectionParticlesController> particlesController;
    std::string animationMoveLeft, animationMoveRight, animationMoveLeftNew, animationMoveRightNew, idleFull;

    std::unique_ptr<AvatarsDataController> avatarsDataController;
    std::vector<Slide> activeTweens;
    bool playerAvatarsPageOpened = false;
};

} // namespace VidorudIvode
