/*
 * Gives names to the numbers with which servers refuse, so that code compares names and not bare
 * numbers. The values are written out because they travel between programs: changing one changes
 * what the other side reads.
 */
#pragma once

/// Why a server refuses: the RetCode of its error answers. config/language/chinese/errors.csv holds a text
/// for each.
enum class EErrorCode {
    Unknown = 4000,
    IllegalRequest = 4001,
    SDKReqFailed = 4007,
    SDKTokenError = 4009,
    NotLoginGame = 4021,
    LoginTicketWrong = 4027,
    UserKicked = 4031,
    EErrorCode_LS_TokenError = 4063,
    SDKAccountExists = 4065,
    WrongPassword = 4067,
    WrongSmsCode = 4069,
    PhoneNotBound = 4071,
    SaveUnreadable = 4073,
    SaveFailed = 4075,

    NotOffered = 4101,
    NotEnoughGold = 4103,
    NotEnoughFood = 4105,
    NotEnoughTili = 4107,
    NotEnoughDiamond = 4109,
    NotEnoughItems = 4111,
    NotOwned = 4113,
    LevelLocked = 4115,
    NoFightsLeft = 4117,
    WrongBattleResult = 4119,
    HeroLevelLimit = 4121,
    HeroAwakeStarLimit = 4123,
    // These four leave the 4000 range and the entry after them returns to it.
    HeroLevelTooLow = 23001,
    HeroAtItsHeight = 23002,
    HeroInLineUp = 23003,
    EquipDoesNotFit = 23004,
    MineWarPointDataChanged = 4125,
};
