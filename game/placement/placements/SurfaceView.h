#pragma once

#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/placement/Picture.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// The people and things on a piece of furniture, and where something more is seen among them.
class SurfaceView {
public:
    using Vec2 = engine::Vec2;
    struct Range {
        float left, right; // for the middle of the newcomer
    };

    /// Those who sit in front of the things that lie on the furniture.
    void AddSitters(const ItemBase& furniture);
    /// Those who stand in front of the furniture, or sit on something there.
    void AddPeopleInFront(const ItemsContainer& surface, Range range);
    /// The other things on a surface or, for a person, the other people.
    void AddNeighbours(const ItemsContainer& surface, const ItemBase& newcomer);
    /// What stands on the furniture for good and would take the newcomer, such as a mixer.
    void AddMachines(const ItemBase& furniture);

    bool IsBehindSitters(const Picture& thing) const;
    /// The x nearest to the newcomer's at which it is in view and hides no neighbour. As the surface fills up, they
    /// stand closer together. If `isChosen`, the newcomer may hide most of others. Null if sitters hide the range.
    std::optional<float> FindInView(const Picture& newcomer, Range range, bool isChosen) const;
    /// The nearest x beside the partner, where the fewest neighbours are in the way. Null if there is no room.
    std::optional<float> FindBeside(const Picture& partner, const Picture& newcomer, Range range) const;

    /// The picture of an item that rests there.
    static Picture At(const ItemBase& item, Vec2 place, float width);

private:
    enum class Counts { Both, Newcomer };

    float Hidden(const Picture& newcomer, Counts counts) const;
    float HiddenAlone(const Picture& newcomer, Counts counts) const;

    std::vector<Picture> sitters;
    std::vector<Picture> neighbours;
    std::vector<Picture> machines;
    std::vector<engine::Rect> children; // on the newcomer's arm
    bool isForPerson = false;
};

} // namespace VidorudIvode
