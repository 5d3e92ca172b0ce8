#pragma once

#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/DecorIcon.h"
#include "game/home/catalogue/DecorItem.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/HomeAreaItemPlacementBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "tests/support/Taps.h"
#include "tests/support/Town.h"

/// The home, and one finger to decorate it with. Points are in the world unless they are called pixels.
class Home : public Town {
protected:
    using Vec2 = engine::Vec2;
    using Piece = VidorudIvode::HomeCustomization::ItemHomeArea;
    using Mode = VidorudIvode::HomeCustomization::HomeAreaManager;
    using Catalogue = VidorudIvode::HomeCustomization::HomeCustomizationUIController;
    using Entry = VidorudIvode::HomeCustomization::DecorItemSO;
    using Cell = VidorudIvode::HomeCustomization::DecorItem;

    static constexpr const char* kHome = "HomeAreaMain";

    Home() { Start(kHome); }

    void Wait(double seconds) { (*play)("step", "seconds", seconds); }
    static void LookAt(float x) { VidorudIvode::ScrollController::Instance()->SetCameraXPos(x); }
    static engine::Rect View() { return engine::Camera::Main()->View(); }
    static Vec2 PixelOf(Vec2 point) { return engine::Camera::Main()->WorldToScreen(point); }

    /// Enters decoration mode with the camera at that x.
    void Decorate(float x)
    {
        LookAt(x);
        Tap(Find("Decorate").GetTransform().Position().XY());
        Wait(1);
    }

    /// A part of the decoration screen: "Tools/Undo".
    static engine::Object& Widget(const std::string& path)
    {
        return *Mode::Instance()->GetObject().FindChild("../Screen/" + path);
    }

    // Furniture

    Piece& PieceNamed(const std::string& name) const
    {
        for (const engine::Ref<Piece>& piece : Mode::Instance()->HomeAreaItems())
            if (piece->Name().starts_with("decor_") ? piece->Name().find("_" + name) != std::string::npos
                                                    : piece->Name() == name)
                return *piece;
        throw std::runtime_error("the home has no " + name);
    }
    static int PieceCount() { return Mode::Instance()->GetStaticItemsCount(); }
    static Vec2 PlaceOf(const engine::Component& item) { return item.GetTransform().Position().XY(); }
    static Vec2 MiddleOf(const Piece& piece) { return piece.GetBoundsCollider()->GetCenterPos(); }

    static Entry& EntryNamed(const std::string& name)
    {
        return *engine::Assets::Find<Entry>("Shared/Decor/Catalogue/" + name);
    }

    /// Spawns a piece as a tap on its catalogue cell would, then lets go of it at `at`. Where a tap would find no place
    /// for it, it is pulled out instead.
    Piece& Add(const std::string& entry, Vec2 at)
    {
        const int before = PieceCount();
        VidorudIvode::HomeCustomization::HomeAreaItemSpawnController::Instance()->SpawnItemAtCameraCenter(
            EntryNamed(entry), nullptr);
        Frames(2);
        if (PieceCount() == before && !EntryNamed(entry).SurfaceProperties) {
            PullOut(entry, View().Center() - Vec2{8, 6});
            Drop();
        }
        Piece& piece = *Mode::Instance()->HomeAreaItems().back();
        LetGoAt(piece, at);
        return piece;
    }
    void LetGoAt(Piece& piece, Vec2 at)
    {
        piece.GetTransform().SetPosition(at);
        piece.PlacementController()->PlaceToAvailablePosition();
        Wait(0.4);
    }

    /// Opens the catalogue page that lists the entry. Returns the centre of its cell, in pixels.
    Vec2 CellOf(const std::string& name)
    {
        const Entry& entry = EntryNamed(name);
        Catalogue::Instance()->OpenCategory(entry.Room, entry.Category);
        VidorudIvode::VerticalGridInfiniteScrollView& list = Catalogue::Instance()->InfiniteScrollView();
        Wait(0.5);
        for (const VidorudIvode::InfiniteCellData& data : list.DataList())
            if (data.itemData.Get() == &entry)
                list.ScrollToItemNumber(data.index + 1);
        Wait(0.5);
        for (const Cell* cell : list.LiveCells<Cell>())
            if (cell->ItemBaseSO() == &entry)
                return PlaceOf(cell->Icon());
        throw std::runtime_error("no cell shows " + name);
    }

    // The finger

    void Down(Vec2 pixel)
    {
        engine::Touches::Down(0, finger = pixel);
        Frames(1);
    }
    void Move(Vec2 pixel, int steps = 10)
    {
        for (int left = steps; left > 0; --left) {
            engine::Touches::Move(0, finger += (pixel - finger) / static_cast<float>(left));
            Frames(1);
        }
    }
    void Up()
    {
        engine::Touches::Up(0, finger);
        Frames(1);
    }
    void Tap(Vec2 pixel)
    {
        Down(pixel);
        Up();
    }
    void Press(const std::string& button) { Tap(Widget(button).GetTransform().Position().XY()); }

    /// Picks the piece up, and holds it so that it would stand at `to`.
    void Hold(Piece& piece, Vec2 to, Vec2 offMiddle = {})
    {
        grip = MiddleOf(piece) + offMiddle - PlaceOf(piece);
        Down(PixelOf(PlaceOf(piece) + grip));
        Wait(LiftSeconds());
        ASSERT_TRUE(piece.IsDragging()) << piece.Name();
        HoldAt(to);
    }
    void HoldAt(Vec2 to)
    {
        Move(PixelOf(to + grip));
        Wait(0.3);
    }
    void Drop()
    {
        Up();
        Wait(0.6);
    }
    void Carry(Piece& piece, Vec2 to)
    {
        Hold(piece, to);
        Drop();
    }

    /// Pulls the entry out of the catalogue, with the finger ending at `to`.
    void PullOut(const std::string& entry, Vec2 to)
    {
        Down(CellOf(entry));
        Move(finger - Vec2{60, 0}, 3);
        Move(PixelOf(to), 2);
        Frames(2);
    }

    Vec2 finger; // in pixels
    Vec2 grip;   // offset from the held piece's position to the finger
};

#define EXPECT_AT(actual, ...)                                                                                         \
    EXPECT_LT(engine::Distance(actual, engine::Vec2(__VA_ARGS__)), 0.03f) << (actual).x << ", " << (actual).y
