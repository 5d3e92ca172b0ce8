#pragma once

#include "engine/reflection/Document.h"
#include "engine/scene/Forward.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/body/AvatarsHeightData.h"
#include "tools/content/Source.h"

#include <list>
#include <set>

namespace content {

/// Turns the rows of content/shipped/<Scene>/*.json into the default records under "CustomData".
///
///     {"things": [
///         {"is": "I_201_0_Ball", "at": [4.4, -8.8]},
///         {"is": "I_20_0_Plate", "on": "Counter", "place": "Top", "at": [-1, 0], "holds": [{"is": "I_5_0_Bun"}]},
///         {"is": "I_40_0_LunchBox", "at": [0, -7], "state": {"ClickClosableContainer": {"isOpen": true}}},
///         {"garment": "Raincoat:Yellow", "on": "CoatHooks", "place": "Left"},
///         {"is": "Avatar", "id": "Avatar_Kim", "height": 0.4, "on": "Pouf", "plays": ["Wave"]}
///     ]}
///
/// "on" is the id of a fixed object; "place" picks one of the holder's containers by the start of its path, the
/// first by default; "at" is local to that container, or a point of the room. "version" marks what an update adds.
/// "height" runs from 0, the tallest grown-up, to 1, the shortest and the default; a baby has 2.
/// "plays" lists what an avatar is doing, by the keys of the animation tables.
/// A "garment" is an item of the wardrobe with its palettes; on a hook or hanger it needs no "at".
/// The folder "slots" lists the avatars that begin in the avatar bar.
class Shipped {
public:
    Shipped(const std::vector<Source>& sources, Faults& faults);

    /// Checks the ids of the scene's fixed objects and builds its records. The templates must be loadable.
    void AddScene(const engine::Scene& scene, const std::string& source);
    /// The records of all scenes, and those that list the avatars.
    std::vector<Product> Finish();

private:
    struct File {
        const Source* source;
        std::string scene;
        engine::Document rows;
        bool isUsed = false;
    };
    class Room;

    void AddAvatar(const File& file, engine::Node row);
    template <class Record>
    void AddRecord(const Record& record, std::string_view name, std::string_view folder, const std::string& source);

    Faults& faults;
    std::list<File> files;
    std::set<std::string> itemIds; // of the whole town
    VidorudIvode::AvatarsSceneData places;
    VidorudIvode::AvatarsHeightData heights;
    std::vector<Product> products;
};

} // namespace content
