#pragma once
#include <string_view>

// The keys of the settings that `qyGameCore` stores. They stay what they are from version to version. What
// one of several players of a device has chosen goes under a key that names them (gamecore/login/ownKeys.h).

// Sign-in
constexpr std::string_view CONFIG_KEY_UUID = "device_uuid";
constexpr std::string_view CONFIG_KEY_USERNAME = "username";
constexpr std::string_view CONFIG_KEY_ACCOUNT = "account";
constexpr std::string_view CONFIG_KEY_SIGNIN_NAME = "signin_name";
constexpr std::string_view CONFIG_KEY_ACCOUNTID = "accountid";
constexpr std::string_view CONFIG_KEY_PWD = "pwd";
constexpr std::string_view CONFIG_KEY_USERID = "userid";
constexpr std::string_view CONFIG_KEY_TOKEN = "token";
constexpr std::string_view CONFIG_KEY_CHANNEL = "channel";
constexpr std::string_view CONFIG_KEY_TICKET = "ticket";
constexpr std::string_view CONFIG_KEY_GUID = "guid";

// What has happened on this device: "" before, "false" after
constexpr std::string_view CONFIG_KEY_FIRST_START_GAME = "first_start_game";
constexpr std::string_view CONFIG_KEY_FIRST_LOGIN_ACK = "first_login_ack";
constexpr std::string_view CONFIG_KEY_FIRST_APPCOMMENT = "first_appcomment";

// The device's switches, "1" and "0"
constexpr std::string_view CONFIG_KEY_SETTING_MUSICMUTE = "music_mute";
constexpr std::string_view CONFIG_KEY_SETTING_SOUNDMUTE = "sound_mute";

// Each account's
constexpr std::string_view CONFIG_KEY_LAST_SERVERID = "last_serverid";
constexpr std::string_view CONFIG_KEY_SETTING_CHOUKA_EFFECT = "chouka_effectstate";
constexpr std::string_view CONFIG_KEY_SETTING_CHOUKA_NOTIFY = "chouka_notify";
constexpr std::string_view CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY = "secompose_notify";
constexpr std::string_view CONFIG_KEY_SETTING_XILIAN_NOTIFY = "xilian_notify";
constexpr std::string_view CONFIG_KEY_KINGROAD_UNASKED = "KingRoadLevelUp";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_GEM_NOTIFY = "decompose_gem_notify";
constexpr std::string_view CONFIG_KEY_DESIRE_EFFECT_STATE = "desire_effectstate";
constexpr std::string_view CONFIG_KEY_SETTING_ROBBER_EFFECT = "robber_effectstate";
constexpr std::string_view CONFIG_KEY_SETTING_PRIVILEGE_EFFECT = "privilege_effectstate";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_GREEN = "decompose_set_green";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_BLUE = "decompose_set_blue";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_PURPLE = "decompose_set_purple";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_GOLDEN = "decompose_set_golden";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_RED = "decompose_set_red";
constexpr std::string_view CONFIG_KEY_DECOMPOSE_SET_BLACK = "decompose_set_black";
