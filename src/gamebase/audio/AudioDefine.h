/*
 * Names the sound files that code plays, and the numbers by which a control picks its sound. The
 * paths go to playSound and playMusic of qyAudioSystem, which also tell files apart by this text;
 * the tags are turned into paths by soundOf there.
 */
#pragma once
#include <string_view>

// The sounds that code plays by name. Voices and the sounds of skills stand in tables.
namespace AudioDefine {

inline constexpr std::string_view UI_CLICK = "audio/sound/ui_click.mp3";
inline constexpr std::string_view UI_AWARD = "audio/sound/ui_award.mp3";
inline constexpr std::string_view UI_ITEM_GET = "audio/sound/ui_item_get.mp3";
inline constexpr std::string_view UI_NEWHERO = "audio/sound/ui_newhero.mp3";
inline constexpr std::string_view UI_PUB_AWARD = "audio/sound/ui_pub_award.mp3";
inline constexpr std::string_view UI_HERO_DECOMPOSE_SUCCESS = "audio/sound/ui_decompose.mp3";
inline constexpr std::string_view UI_EQUIP_UPGRADE = "audio/sound/ui_upgrade.mp3";
inline constexpr std::string_view UI_BATTLE_MPFULL = "audio/sound/ui_energy_full.mp3";
inline constexpr std::string_view UI_STAR = "sound/ui_xingji.mp3";

// playMusic compares the path with that of the current track, so asking for the same constant
// again doesn't restart it.
inline constexpr std::string_view BGM_LOGIN = "audio/music/login.mp3";
inline constexpr std::string_view BGM_CITY = "audio/music/city.mp3";
inline constexpr std::string_view BGM_PUB = "audio/music/pub.mp3";
inline constexpr std::string_view BGM_WORLD = "audio/music/world.mp3";
inline constexpr std::string_view BGM_FIRST_VIDEO = "audio/music/first_video.mp3";
inline constexpr std::string_view BGM_FIGHT_1 = "audio/music/fight_1.mp3";
inline constexpr std::string_view BGM_FIGHT_2 = "audio/music/fight_2.mp3";
inline constexpr std::string_view BGM_FIGHT_BOSS = "audio/music/fight_boss.mp3";
inline constexpr std::string_view BGM_FIGHT_WARPATH = "audio/music/fight_warpath.mp3";
// Played once
inline constexpr std::string_view BGM_FIGHT_CHEER_WIN = "audio/music/cheer_win.mp3";
// These four also stand in kPlayedOnce in qyAudioSystem.cpp. A new track that should end by itself
// has to be listed there too, or playMusic loops it.
inline constexpr std::string_view BGM_FIGHT_CHEER_LOSE = "audio/music/cheer_lose.mp3";
inline constexpr std::string_view BGM_FIGHT_BALANCE_WIN = "audio/music/balance_win.mp3";
inline constexpr std::string_view BGM_FIGHT_BALANCE_LOSE = "audio/music/balance_lose.mp3";

}  // namespace AudioDefine

/// What a control plays in place of the click: <button sound="3"/> in layouts.
enum ESoundTag {
    // Also what a number without a case in soundOf comes to.
    SOUNDTAG_CLICK = 0,
    SOUNDTAG_NOSOUND = 1,
    SOUNDTAG_GUIDE = 2,
    // Layouts write the bare number, so renumbering would change the sounds of existing ones.
    SOUNDTAG_STARTFIGHT = 3,
    SOUNDTAG_ENTERGAME = 4,
};
