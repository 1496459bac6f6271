#pragma once

class Value;

/// What waits in the welfare window and in the gift window.
class qyGiftHandler {
public:
    // Welfare.
    bool hasWelfareGift() const;
    bool hasSignGift() const;
    bool hasAccumGift() const;
    bool hasUpgradeGift() const;
    bool hasTiliGift() const;
    enum class Meal { ToCome, Served, Missed, Eaten };
    /// Of an entry of `Tili`, by the server's clock.
    static Meal getMealState(const Value& meal);
    bool hasDesireGift() const;
    bool hasLuckCat() const;
    bool hasAnswerGift() const;
    bool hasVIPGift() const;
    bool hasRechargeTotal() const;
    bool isLoginDiamondOpen() const;
    bool isLoginVipOpen() const;
    bool hasLoginDiamondNotify() const;

    // Gifts.
    bool hasGift() const;
    bool hasCardGift() const;
    bool isSigniaCardShow() const;
    bool hasSigniaCardGift() const;
    bool hasGuanYuGift() const;
    bool hasSamllGift() const;
    bool hasPeakCardNotify() const;
    bool hasDailyDirectNotify() const;
    bool isNovicePackOpen() const;
    bool hasNovicePackGift() const;
    bool getCreateDayVisible() const;
    bool hasCreateDayGift() const;
    bool hasVipDailyGift() const;

    // Invitations.
    bool hasInviteGift() const;
    bool hasInviteBindGift() const;
    /// What so many bound codes bring; nothing where that is no step.
    const Value& getInviteBindInfo(int count) const;

    /// The player has looked at it since the login.
    bool firstSigniaCard = false;
};
