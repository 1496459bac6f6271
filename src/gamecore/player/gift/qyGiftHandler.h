#pragma once
#include "protocol/records/Invitations.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/StandingActivities.h"

/// What waits in the welfare window and in the gift window.
class qyGiftHandler {
public:
    // Welfare.
    /// On how many pages of the welfare window; 0 for none.
    int hasWelfareGift() const;
    bool hasSignGift() const;
    bool hasAccumGift() const;
    bool hasUpgradeGift() const;
    bool hasTiliGift() const;
    bool hasDesireGift() const;
    bool hasLuckCat() const;
    bool hasAnswerGift() const;
    bool hasVIPGift() const;
    bool hasRechargeTotal() const;
    bool isLoginDiamondOpen() const;
    bool isLoginVipOpen() const;
    bool hasLoginDiamondNotify() const;

    // Gifts.
    /// In how many tabs of the gift window; 0 for none.
    int hasGift() const;
    /// The awards for the first month cards, one of which the player still can get.
    bool isFirstCardOpen() const;
    bool hasFirstCardGift() const;
    bool hasCardGift() const;
    bool isSigniaCardShow() const;
    bool hasSigniaCardGift() const;
    /// The offer of a hero with all that he wears, or nothing.
    std::optional<LimitedGift> getGuanYuInfo() const;
    bool isGuanYuOpen() const;
    bool hasGuanYuGift() const;
    bool hasSamllGift() const;
    bool hasPeakCardNotify() const;
    bool hasDailyDirectNotify() const;
    bool isNovicePackOpen() const;
    bool hasNovicePackGift() const;
    /// Counted from 1; nothing where there is none.
    std::optional<NovicePack> getNovicePackByIndex(int index) const;
    bool hasNovicePackNotifyByIndex(int index) const;
    bool getCreateDayVisible() const;
    bool hasCreateDayGift() const;
    /// What that day of the role brings, or nothing.
    std::optional<CreateDayAward::Day> getCreateDayAward(int day) const;
    bool hasCreateDayGiftByDay(int day) const;
    bool hasVipDailyGift() const;

    // Invitations.
    bool hasInviteGift() const;
    bool hasInviteBindGift() const;
    /// Whether what so many bound codes bring can be taken; never where that is no step.
    Invitations::Step getInviteBindInfo(int count) const;

    /// The player has looked at it since the login.
    bool firstSigniaCard = false;
};
