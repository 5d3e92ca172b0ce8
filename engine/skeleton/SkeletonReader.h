#pragma once

#include "engine/reflection/Records.h"
#include "engine/skeleton/SkeletonData.h"

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Reads SkeletonData from content:
///
///     {"bones": {"body": {"position": [0, 0.8]},
///                "arm": {"parent": "body", "position": [0.3, 0.5], "rotation": 14, "scale": [1, 1]}},
///      "slots": {"arm": {"bone": "arm", "shows": "arm", "color": "#FFFFFF"}, "shirt": {"bone": "body"}},
///      "skins": {"Ana": {"arm": {"sprite": "People/Arm", "position": [0, -0.2], "color": "#F2C09A"},
///                        "arm/bare": "People/BareArm", "shirt": "People/Shirt"},
///                "Bo": {"extends": "Ana", "colors": {"#F2C09A": "#8D5A3C"}, "shirt": null}},
///      "clips": {"wave": {"seconds": 1,
///                         "bones": {"arm": {"rotation": [[0, 0], [0.5, 90], [1, 0]]}},
///                         "slots": {"arm": {"shows": [[0.2, "bare"], [0.8, "arm"]]}},
///                         "events": [[0.5, "hello"]]}},
///      "mix": {"usual": 0.2, "between": [["walk", "wave", 0.1]]}}
///
/// Parents come before their children; slots are listed back to front. A slot's "bone" and "shows"
/// default to its own name. A skin entry is named after its slot, or "slot/name" for an alternative
/// attachment. A skin that extends an earlier one starts as a copy of it; "colors" replaces
/// attachment colours, and null removes an entry.
///
/// {"cutBy": "hat_edge"} draws a slot only within the "outline" of the attachment that the earlier slot "hat_edge"
/// shows, a convex polygon such as [[-1, 2], [1, 2], [0, -3]], and hides it if its middle lies outside. Without an
/// outline it is drawn whole.
///
/// A bone key is a time and an offset from the setup pose: degrees, or x and y, which are added to
/// the position or multiplied with the scale. Interpolation is smooth unless the key ends with
/// "Straight" or "Hold". A smooth curve with equal first and last values loops smoothly.
///
/// {"extends": "People/Person", …} starts from another skeleton and states only what differs.
///
/// {"parts": "People/Person", …} adds every NAME.part.json below that folder, so that a skeleton can
/// be split across files. Each section is read from all files, by path, before the next section.
///
/// A bone with "stretches": true scales its own sprites and the positions of its children, but not
/// the children themselves: a longer thigh does not distort the shin.
class SkeletonReader {
public:
    SkeletonReader(SkeletonData& data, const ReadOptions& options) : data(data), options(options) {}

    void Read(Node from);

private:
    struct Part {
        const TreeAsset* tree;
        std::vector<Problem> problems;
    };
    std::vector<Part> FindParts(Node folder);
    SkeletonReader ReaderOf(Part& part) const;

    void Extend(Node base);
    void ReadBones(Node from);
    void ReadSlots(Node from);
    void ReadSkins(Node from);
    void ReadSkin(Skin& skin, Node from);
    void ExtendSkin(Skin& skin, Node base, Node colors);
    void ReadClips(Node from);
    void ReadMix(Node from);

    void ReadBoneKeys(Clip& clip, Node from);
    void ReadSlotKeys(Clip& clip, Node from);

    template <class T>
    void ReadRecord(T& record, Node from)
    {
        ReadValue(ValueOf(record), from, options);
    }
    int BoneNamed(std::string_view name, Node at);
    int SlotNamed(std::string_view name, Node at);
    void CheckKeys(Node map, std::initializer_list<std::string_view> known);
    template <class Key>
    bool AreInTime(const std::vector<Key>& keys, const Clip& clip, Node from);
    void Report(Node at, std::string text);

    SkeletonData& data;
    ReadOptions options;
};

} // namespace engine
