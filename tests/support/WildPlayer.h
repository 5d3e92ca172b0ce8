#pragma once

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "game/items/ItemEvents.h"

#include <array>
#include <random>
#include <string>
#include <vector>

class Play;

/// Four fingers that tap, press buttons, carry things onto each other, and take people to doors while the others still
/// play, on a device that stalls now and then. It leaves the town map at once, so it never resets a location.
///
/// Features need not tell it what they make or use up: it reports every item that it sees in a room, and every call of
/// `DestroyItem`. A feature that keeps items in a record of its own must teach `Town::Census` to look there.
class WildPlayer : public engine::Referable {
public:
    WildPlayer(Play& play, unsigned seed) : play(play), random(seed) { KeepBooks(); }

    void PlayFor(int frames);
    /// Lifts all fingers and waits until everything has landed.
    void Rest();

    /// Every room, and the two avatar screens.
    static std::vector<std::string> Playgrounds();

    engine::Event<const std::string&> OnSeen, OnUsedUp; // with the item's id

private:
    struct Touch {
        engine::Vec2 pixel;
        engine::Ref<engine::Object> target; // else `aim` is approached
        engine::Vec2 aim;
        int age = 0, life = 0;
    };

    bool Chance(unsigned oneIn) { return random() % oneIn == 0; }
    template <class T>
    T Pick(const std::vector<T>& list)
    {
        return list.empty() ? T() : list[random() % list.size()];
    }
    engine::Vec2 AnyPixel();
    engine::Object* AnyItem(bool person);
    engine::Object* AnyControl();
    engine::Object* AnyTargetFor(const engine::Object& carried);

    void KeepBooks();
    void Press(int id);
    void Move(int id);
    void Lift(int id);

    Play& play;
    std::mt19937 random;
    const std::vector<std::string> playgrounds = Playgrounds();
    std::array<Touch, 4> fingers;
    engine::Ref<VidorudIvode::ItemEvents> watched;
};
