/*
 * Defines the names of clip events as compile-time text constants, along with kAll, an array of
 * the names in the macro table. A row of that table gives a constant and its text, so adding or
 * removing a row changes the constants and the array together. The constants written out by hand
 * at the end stay outside the table and are therefore absent from kAll.
 */
#pragma once

#include <string_view>

/// The names of the events in avatars' clips. They match whole and case-sensitively.
namespace VidorudIvode::AnimationEvents {

// clang-format off
/// Expanded twice: into the constants, and into the list that the content builder checks clips against.
#define ANIMATION_EVENT_NAMES(X) \
    X(POUR_LIQUID, "pour_liquid") \
    X(ENABLE_EMOTION, "enable_emotion") \
    X(RESET_TIME_SCALE, "reset_time_scale") \
    X(SET_TIME_ANIMATION_SCALE_BY_ALPHA_VALUE, "set_time_scale") \
    X(SWITCH_CLICK_STATE, "switch_click_state") \
    X(REPLACE_ITEM, "replace_item") \
    X(TAKE_OFF_DRESSUP_ITEM, "take_off_dressup_item") \
    X(PAN_ITEMS_FLIP, "pan_items_flip_start") \
    X(CLICK_ACTION_SPAWN, "click_action_spawn") \
    X(SHOOT_BASKETBALL, "shoot_basketball") \
    X(DUNK, "dunk") \
    X(DESTROY_SPAWNED_ITEM, "destroy_spawned_item") \
    X(CHARACTER_PARTICLES_ON, "character_particles_on") \
    X(CHARACTER_PARTICLES_OFF, "character_particles_off") \
    X(PARTICLES_ON, "particles_on") \
    X(PARTICLES_OFF, "particles_off") \
    X(OPEN_BOX, "open_box") \
    X(CLOSE_BOX, "close_box") \
    X(PLACE_DOWN_BABY, "place_down") \
    X(SPAWN_ITEM_LEFT, "spawn_item_left") \
    X(SPAWN_ITEM_WORLDSPACE, "spawn_item_worldspace") \
    X(TAKE_ITEM_FROM_CONTAINER, "take_item_from_container") \
    X(ITEM_THROW, "throw") \
    X(JUMP_START, "jump_start") \
    X(KICK_SOCCER_BALL, "kick_soccerball") \
    X(SPAWN_LINKED_ITEMS, "spawn_linked_items") \
    X(RESET_LINKED_ITEMS, "reset_linked_items") \
    X(ROTATE_ITEM, "rotate_item") \
    X(PLAY_MUSIC_INSTRUMENT, "play_music_instrument") \
    X(STOP_MUSIC_INSTRUMENT, "stop_music_instrument") \
    X(CROWN_SECRET, "crown_secret") \
    X(START_SOUND_0, "start_sound_0") \
    X(START_SOUND_1, "start_sound_1") \
    X(STOP_SOUND_0, "stop_sound_0") \
    X(STOP_SOUND_1, "stop_sound_1") \
    X(LAYER_CHANGE_0, "layer_change_0") \
    X(LAYER_CHANGE_1, "layer_change_1") \
    X(RESET_LAYERS, "reset_layers") \
    X(PLAY_ITEM_ANIMATION, "play_item_anim") \
    X(STOP_SPAWNED_ITEM, "stop_item_anim") \
    X(BALLOON_INFLATE, "balloon_inflate") \
    X(BALLOON_SETUP, "balloon_setup") \
    X(SCAN_ITEM, "scan_item") \
    X(TAKE_LEFT, "item_take_left") \
    X(TAKE_RIGHT, "item_take_right") \
    X(DROP_LEFT, "item_drop_left") \
    X(ADD_DRESSUP_ITEM, "add_dressup_item") \
    X(APPLY_DRESSUP_ITEM, "apply_dressup_item") \
    X(REMOVE_DRESSUP_ITEM, "remove_dressup_item") \
    X(APPLY_COLOR, "apply_color") \
    X(SET_BRUSH_COLOR, "set_brush_color") \
    X(DESTROY, "destroy") \
    X(DOUGH, "dough") \
    X(ITEM_IN_FRONT_EVENT, "item_top") \
    X(ITEM_BETWEEN_ARM_AND_BODY, "item_mid") \
    X(ITEM_IN_BACK, "item_bottom") \
    X(SET_TOP_PIVOT, "set_top_pivot") \
    X(SET_CENTER_PIVOT, "set_center_pivot") \
    X(SET_BOTTOM_PIVOT, "set_bottom_pivot") \
    X(BLINK_DISABLE, "blink_disable") \
    X(SWITCH_HAND, "switch_hand") \
    X(PET_ANIMATION, "pet_animation") \
    X(EVENT_JUMP_START_EVENT, "slide_jump_start") \
    X(EVENT_SLIDE_START, "slide_start") \
    X(EVENT_SLIDE_END, "slide_end")

// Turns one row into a constant: X(DUNK, "dunk") declares DUNK with the text "dunk". The semicolon
// has to be part of the macro, because the table puts nothing between its rows.
#define DECLARE_EVENT(CONSTANT, name) inline constexpr std::string_view CONSTANT = name;
// Must come before kAll, whose entries are the constants declared here. Two rows with the same
// constant fail to compile at this point, while two rows with the same text compile and put that
// text into kAll twice.
ANIMATION_EVENT_NAMES(DECLARE_EVENT)
#undef DECLARE_EVENT

#define LIST_EVENT(CONSTANT, name) CONSTANT,
inline constexpr std::string_view kAll[] = {ANIMATION_EVENT_NAMES(LIST_EVENT)};
#undef LIST_EVENT
// clang-format on

// Nothing handles these, so the content builder refuses them.
inline constexpr std::string_view MOUTH_DISABLE = "mouth_disable";
// Its counterpart JUMP_START has a row in the table; this one does not.
inline constexpr std::string_view JUMP_END = "jump_end";
// ROTATE_ITEM is in the table, so a clip can start a rotation by a listed name, but this name is
// not listed.
inline constexpr std::string_view STOP_ROTATE_ITEM = "stop_rotate_item";
// Unlike the other names it has capitals, which count in a case-sensitive match: "persist_on_drag"
// would be a different event.
inline constexpr std::string_view PERSIST_ON_DRAG = "PersistOnDrag";

/// In walk clips. The walk controller hears it, not the dispatcher.
inline constexpr std::string_view kFootstep = "step";

} // namespace VidorudIvode::AnimationEvents
