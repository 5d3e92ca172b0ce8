/*
 * Wraps the three text parts of an event in separate types, so that a category cannot be passed
 * where an event name or subcategory belongs. Most values are fixed text, but AREA_NAME and
 * SUB_AREA are markers that ToString replaces with the current area or scene. The intervals and
 * limits below are plain numbers for the counting methods of RuvuDiverWrapper.
 */
#pragma once

#include <string>

/// The names, categories and subcategories of events. The fixed ones are listed here; call sites may create more.
namespace RuvuDiverAnalytics {

namespace EventNames {

// Holds fixed text only, so ToString can return a reference, which is valid as long as the object
// is.
class EventName {
public:
    // Explicit, so a plain string has to be wrapped on purpose at the call site.
    explicit EventName(std::string value) : value(std::move(value)) {}
    const std::string& ToString() const { return value; }

private:
    std::string value;
};

// The text is what gets sent; the identifier may be spelled differently, as here. Changing the
// text changes the name under which events are reported.
inline const EventName PLAYER_BEHAVIOUR("Player Behavior");
inline const EventName ENGAGEMENT("Engagement");

} // namespace EventNames

namespace Categories {

// Unlike EventName it returns its text by value, since the result may be looked up at the time of
// the call.
class Category {
public:
    explicit Category(std::string value) : value(std::move(value)) {}
    /// AREA_NAME resolves to the name of the current area.
    std::string ToString() const;

private:
    std::string value;
};

// ToString compares by content, so a Category created elsewhere with this same text resolves to
// the area name as well.
inline constexpr const char* AREA_NAME_STRING = "area_name";
inline const Category AREA_NAME(AREA_NAME_STRING);
inline const Category AREAS_RESETTING("Areas Resetting");
inline const Category ANIMATIONS("Animations");
inline const Category PICNIC_AREA("Picnic Area");
inline const Category CHARACTER_CUSTOMIZATION("Character Customization");
inline const Category GENERAL("General");
inline const Category CHARACTER_CREATION("Character Creation");
// Used with subcategories that are created at the call site, one for each day cycle.
inline const Category DAYTIME("Daytime");
inline const Category CHARACTER_SELECTION("Character Selection");
inline const Category GAME_CLOSED("Game Closed");
inline const Category DROP_OFF("Drop Off");
inline const Category RATINGS_AVATAR_CREATION("Ratings (avatar creation)");
// Sent together with SUB_AREA, so the scene appears as the subcategory and the time played as the
// label.
inline const Category TOTAL_PLAY_TIME("Total Play Time");
inline const Category RATINGS_SECRETS("Ratings (secrets)");
inline const Category AREAS_VISITED("Areas Visited");
inline const Category HALLOWEE_MINI_GAME("Halloween Mini-Game");
inline const Category SCREEN_RECORDING("Screen Recording");

} // namespace Categories

namespace SubCategories {

// Works like Category, but its marker stands for the scene instead of the area.
class SubCategory {
public:
    explicit SubCategory(std::string value) : value(std::move(value)) {}
    /// SUB_AREA resolves to the name of the current scene.
    std::string ToString() const;

private:
    std::string value;
};

// This text looks like an ordinary subcategory but is replaced when the event is sent, so it
// cannot be used as a literal name.
inline constexpr const char* SUB_AREA_STRING = "Sub Area";
inline const SubCategory EMOTIONS("Emotions");
inline const SubCategory SUB_AREA(SUB_AREA_STRING);
inline const SubCategory ITEMS("Items");
inline const SubCategory HOME_AREA_REALTED("Home Area Related");
inline const SubCategory OPEN_TIMES("Open Times");
inline const SubCategory CLOTHES_RELATED("Clothes Related");
inline const SubCategory OTHERS("Others");
inline const SubCategory TOTAL_AREAS_VISITED("Total Areas Visited");
inline const SubCategory POSES("Poses");
inline const SubCategory RECORDING_TIMES("Recording Times");
inline const SubCategory OPTIONS_SELECTED("Options Selected");
inline const SubCategory AREA_CLOTHES("Area Clothes");
inline const SubCategory HEIGHT("Height");
inline const SubCategory RESET_TIMES("Reset Times");
inline const SubCategory ENTER_TIMES("Enter Times");
inline const SubCategory CLOTHES_REMOVAL("Clothes Removal");
inline const SubCategory CHARACTERS_CREATED("Characters Created");
inline const SubCategory NEWSPAPER("Newspaper");
inline const SubCategory ITEMS_PLACEMENT("Items Placement");
inline const SubCategory COLLECTIONS("Collections");
inline const SubCategory CHARACTERS_PLACEMENT("Characters Placement");
inline const SubCategory CHANGED_DAYTIME("Changed Daytime");
inline const SubCategory INTERACTIONS("Interactions");
inline const SubCategory SCENE("Scene");
inline const SubCategory GIFTS("Gifts");
inline const SubCategory SPAWN_LIMITS("Spawn Limits");
inline const SubCategory PACKING("Packing");
inline const SubCategory AFTER_CHAR_CREATION("After Char Creation");
inline const SubCategory SECRETS("Secrets");
inline const SubCategory AGE("Age");
inline const SubCategory SOUNDS("Sounds");
inline const SubCategory HALLOWEEN("Halloween");
inline const SubCategory CHARACTER_RELATED("Character Related");
inline const SubCategory GHOSTS_COLLECTED("Ghosts Collected");
inline const SubCategory OVER_TIME("Over Time");
inline const SubCategory GIFTS_RECEIVED("Gifts Received");
// Shares its name and text with the category GENERAL; the namespace and the type tell them apart.
inline const SubCategory GENERAL("General");
inline const SubCategory BY_AREA("By Area");

// Creates a new subcategory for each label: "Ghost" gives "After Ghost".
inline SubCategory GetAfterSecretCategory(const std::string& label) { return SubCategory("After " + label); }

} // namespace SubCategories

/// Number of uses between two interval events.
namespace Intervals {
// Sends each use up to the maximum, since every number is divisible by 1.
inline constexpr int INTERVAL_1 = 1;
// Sends uses 1, 5, 10, 15 and so on; the first is always included.
inline constexpr int INTERVAL_5 = 5;
} // namespace Intervals

/// Maximum number of uses that are counted.
namespace Limits {
// As the maximum of an interval event with INTERVAL_5 this allows six sends: uses 1, 5, 10, 15, 20
// and 25. For a limited event it allows 25.
inline constexpr int LIMIT_25 = 25;
inline constexpr int LIMIT_100 = 100;
inline constexpr int LIMIT_500 = 500;
} // namespace Limits

} // namespace RuvuDiverAnalytics
