#pragma once

#include "app/Game.h"
#include "app/remote/Listener.h"
#include "app/remote/Numbers.h"
#include "app/remote/Reply.h"

#include <string>
#include <string_view>

namespace town {

/// Controls the game through lines of JSON: {"do":"step","seconds":1.5}. Time advances only through these commands, at
/// 60 frames per second.
class Remote {
public:
    explicit Remote(Game& game) : game(game) {}

    /// Returns exactly one line of JSON, even for an invalid request.
    std::string Answer(std::string_view request);

private:
    using Node = engine::Node;
    static constexpr double kFramesPerSecond = 60;
    struct Command;
    static const Command kCommands[];

    // Time and the device
    void Step(Node request, Reply& reply);
    void Now(Node request, Reply& reply);
    void Focus(Node request, Reply& reply);
    void Pause(Node request, Reply& reply);
    void Resume(Node request, Reply& reply);
    void Quit(Node request, Reply& reply);
    void Link(Node request, Reply& reply);

    // Touch and keyboard input
    void Touch(Node request, Reply& reply);
    void Tap(Node request, Reply& reply);
    void Drag(Node request, Reply& reply);
    void Type(Node request, Reply& reply);

    // Scene objects
    void Find(Node request, Reply& reply);
    void Get(Node request, Reply& reply);
    void Set(Node request, Reply& reply);
    void Listen(Node request, Reply& reply);
    void Heard(Node request, Reply& reply);
    void Spawn(Node request, Reply& reply);

    // The game as a whole
    void Scene(Node request, Reply& reply);
    void Saved(Node request, Reply& reply);
    void Sounds(Node request, Reply& reply);
    void Shot(Node request, Reply& reply);
    void Ship(Node request, Reply& reply);

    void Frames(int count);
    void TellTime(Reply& reply) const;
    /// The component that the request names. Fails the reply and returns null if there is none.
    engine::Component* ComponentFor(Node request, Reply& reply);

    Game& game;
    Numbers numbers;
    Listener listener;
};

} // namespace town
