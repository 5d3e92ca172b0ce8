/*
 * Stands avatars, hands them items and works the pose panel with simulated touches in a running
 * game. World points are projected by the main camera at each touch, while widget positions are
 * used directly as pixels; both routes end in the remote touch command and one frame. Panel
 * helpers reach the panel through its singleton, so the scene must already have one.
 */
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/poses/AnimationSelectionButton.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/Dressing.h"

/// A room with the pose panel, loose garments, and fingers that aim at points of the world.
class Posing : public Dressing {
protected:
    using Vec2 = engine::Vec2;
    using ItemDraggable = VidorudIvode::ItemDraggable;
    using SavableAvatar = VidorudIvode::SavableAvatar;

    void Wait(double seconds) { (*play)("step", "seconds", seconds); }
    static Vec2 PlaceOf(const engine::Component& thing) { return thing.GetTransform().Position().XY(); }
    static SavableAvatar& Avatar(const std::string& id) { return *Person(id).GetSavableAvatar(); }
    static VidorudIvode::AnimationData& Animation(const std::string& key)
    {
        return *engine::Assets::Find<VidorudIvode::AnimationData>("Scriptable Objects/Animations/" + key);
    }

    /// Puts one of the room's avatars on the floor there and centres the camera on it.
    SavableAvatar& Stand(const std::string& id, Vec2 at)
    {
        // Only x changes, so the camera keeps its height and depth.
        engine::Transform& camera = engine::Camera::Main()->GetTransform();
        camera.SetPosition(camera.Position().WithX(at.x));
        Avatar(id).GetAnimationController()->StopAllAnimations();
        // No LettingGo is alive here, unlike in LetGoAt, so this is a plain placement and not a
        // drop by finger.
        Avatar(id).Get<ItemDraggable>()->FindPlacementAtTargetPos(at, at);
        Wait(1);
        return Avatar(id);
    }
    ItemDraggable& Give(SavableAvatar& avatar, const std::string& prefab, VidorudIvode::AnimatedBodyPart hand)
    {
        auto& item =
            *engine::Copy(VidorudIvode::SavableItemLoader::FindPrefabObject(prefab)->GetObject()).Get<ItemDraggable>();
        avatar.ItemController()->AddItemToHand(item, hand);
        Frames(2);
        return item;
    }

    /// The loose garments with that id that would be saved.
    static std::vector<ItemDraggable*> Garments(const std::string& id)
    {
        std::vector<ItemDraggable*> found;
        for (const auto& item : VidorudIvode::SavableItemLoader::LoadedItems())
            if (item && IdOf(*item->GetItemBase()) == id)
                found.push_back(item->Get<ItemDraggable>());
        return found;
    }
    // Null in two cases: the item has no styling provider, or its provider has no item to dress up
    // with. IdOf relies on this to skip things that aren't garments.
    static VidorudIvode::ItemBaseSO* ItemOf(const VidorudIvode::ItemBase& garment)
    {
        const auto* provider = garment.GetActionOfType<VidorudIvode::ActionStylingItemProvider>();
        return provider ? provider->DressUpItem() : nullptr;
    }
    static std::string IdOf(const VidorudIvode::ItemBase& garment)
    {
        return ItemOf(garment) ? ItemOf(garment)->GetItemID() : "";
    }

    /// `pixel` counts from the bottom left.
    void TouchPixel(const char* phase, Vec2 pixel)
    {
        (*play)("touch", "phase", phase, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        // The command counts y from the top, hence the flip: on a screen 1000 pixels high, y 300
        // is sent as 700. The frame keeps a press and its release from falling into the same step.
        Frames(1);
    }
    void Touch(const char* phase, Vec2 at) { TouchPixel(phase, engine::Camera::Main()->WorldToScreen(at)); }
    void Tap(Vec2 at)
    {
        Touch("down", at);
        Touch("up", at);
        Wait(0.8);
    }
    void Carry(Vec2 from, Vec2 to)
    {
        Touch("down", from);
        // Starts at 1 because the finger is already down at the start point. Going from x 0 to 10,
        // step 5 touches 2.5 and step 20 lands exactly on the target.
        for (int step = 1; step <= 20; ++step)
            Touch("move", from + (to - from) * (static_cast<float>(step) / 20));
        Wait(0.5);
        // Projected anew, so the finger lifts over the same world point even if the camera has
        // scrolled during the wait.
        Touch("up", to);
        Wait(1.5);
    }

    static InfluencerMode::InfluencerModeController& Panel()
    {
        return *InfluencerMode::InfluencerModeController::Instance();
    }
    static engine::Object& Part(const std::string& path) { return *Panel().GetObject().FindChild(path); }
    void Press(const engine::Object& button)
    {
        // A failed assertion leaves only this method; the caller carries on with its next line.
        ASSERT_TRUE(button.IsActive()) << button.Path();
        TouchPixel("down", button.GetTransform().Position().XY());
        TouchPixel("up", button.GetTransform().Position().XY());
    }
    void OpenCategory(SavableAvatar& avatar, const std::string& category)
    {
        Panel().OpenAnimationSelection(avatar, true);
        // Press reads the button's position when it touches, so the panel gets time to open first.
        Wait(0.8);
        Press(Part("Bar/" + category));
        Wait(0.8);
    }
    static std::vector<InfluencerMode::AnimationSelectionButton*> Buttons()
    {
        return Part("Row").GetAllInChildren<InfluencerMode::AnimationSelectionButton>();
    }
    /// Presses the button with that animation or icon name.
    void Choose(std::string_view name)
    {
        // Stops at the first match, so of two buttons that share an icon name the earlier one is
        // pressed.
        for (const auto* button : Buttons())
            if (button->GetAnimationData()->Name() == name || button->GetAnimationData()->IconName() == name)
                return Press(button->GetObject());
        ADD_FAILURE() << name << " is not on the page";
    }
};
