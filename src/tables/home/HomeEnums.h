/*
 * Numbers the kinds of red points and scrolling notices from 1.
 */
#pragma once

enum class ERedPointType {
    Hero = 1,
    Bag,
    Equip,
    Friend,
    Legion,
    Mail,
    Task,
    Arena,
    Chat,
    Tech,
    HeroTrial,
    Bgz,
    World,
    GameLevel,
    Pub,
    Formation,
    GodLevelUp,
    GodStarUp,
    GodSkillUp,
    Wawaji,
    Preview,
    ArtiFact,
    Shop,
    /* Repeats the last kind, so it has to follow when one is appended. */
    E_MAX = Shop,
};

enum class EScrollNotifyType { BarHero = 1, LegionHongbao };
