#pragma once

#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/LetGo.h"
#include "tests/support/People.h"
#include "tests/support/Stage.h"

/// The stadium's lawn with one avatar and no portable items.
class Hands : public People {
protected:
    using Item = VidorudIvode::ItemDraggable;
    using Part = VidorudIvode::AnimatedBodyPart;
    using Vec2 = engine::Vec2;

    Hands() : People("DizerovEzavStadium"), person(ClearAndAdd()) {}
    ~Hands() override { EXPECT_THAT(log.Text(), expectedErrors); }

    static Vec2 Middle() { return {engine::Camera::Main()->GetTransform().Position().x, -9}; }

    /// Spawns an item on the lawn, out of the avatar's reach.
    Item& Thing(std::string_view name)
    {
        Item& item =
            *engine::Copy(engine::Assets::Find<engine::Template>(name)->Root(), Middle() + Vec2{-9, 0}).Get<Item>();
        play.Frames(1);
        return item;
    }
    /// Spawns an item directly in the hand.
    Item& Give(std::string_view name, Part hand, const Person* to = nullptr)
    {
        Item& item = Thing(name);
        (to ? *to : person).Hands().AddItemToHand(item, hand);
        return item;
    }

    /// Builds an item that offers the animation. `children` is JSON.
    Item& Invent(const std::string& key, const std::string& children)
    {
        Item& item = Stage::Thing("I_1_0_Thing", Middle() + Vec2{-9, 0}, children);
        item.TryAddSpecificAnimation(Animation(key));
        return item;
    }

    engine::Object& SitOnABench()
    {
        engine::Object& bench =
            engine::Copy(engine::Assets::Find<engine::Template>("ManorStoneBench")->Root(), Middle() + Vec2{8, 1});
        play.Frames(2);
        Put(person, bench.FindChild("SeatLeft")->GetTransform().Position().XY());
        return bench;
    }

    /// Drops the item with its centre over one of the avatar's drop targets, such as "LeftHand".
    void DropOn(Item& item, const std::string& target)
    {
        const Vec2 at = person.GetObject().FindChild(target)->GetTransform().Position().XY() -
                        Vec2{0, item.GetBoundsCollider()->GetHalfHeight(false)};
        LetGoAt(item, at);
    }
    void Carry(Item& item, Vec2 to)
    {
        Grab(item);
        MovePixels(engine::Camera::Main()->WorldToScreen(to) - finger);
    }

    /// NotSet when no hand holds it.
    static Part HandOf(const VidorudIvode::ItemBase& item)
    {
        const auto* hand = VidorudIvode::HandPlacementBase::Holding(item);
        return hand ? hand->BodyPart() : Part::NotSet;
    }
    bool Plays(const std::string& key) const { return person.IsAnimationActive(Animation(key)); }

    /// The caller keeps the setting alive.
    static void AddSetting(const std::string& key, VidorudIvode::AnimationSettingBase& setting)
    {
        using Settings = std::vector<engine::Ref<VidorudIvode::AnimationSettingBase>>;
        Stage::Field<Settings>(Animation(key), "customSettings").emplace_back(setting);
    }

    Person& person;
    testing::Matcher<std::string> expectedErrors = testing::IsEmpty();

private:
    Person& ClearAndAdd()
    {
        for (engine::Object* root : std::vector(engine::Scenes::Active().Roots()))
            if (root->Get<Item>())
                engine::Destroy(*root);
        Person& added = Add("Avatar", Middle());
        Step(0.6);
        return added;
    }
};
