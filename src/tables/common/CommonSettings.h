#pragma once
#include "base/data/ByName.h"
#include "tables/common/stepAt.h"
#include "tables/friends/FriendSettings.h"
#include "tables/friends/InviteSettings.h"

/// What features have in common, and those that have no settings of their own.
struct CommonSettings {
    struct Gift {
        std::vector<Award> awardList;
    };
    /// What diamonds buy.
    struct Offer {
        /// How much of it at a time.
        int exchange = 0;
        /// By how often it was bought today.
        std::vector<int> diamond;

        int price(int bought = 0) const { return stepAt(diamond, bought); }
    };
    struct DiamondExchange {
        Offer gold, food, tili, skillBook, gemOpenHole, sweep, dollsMoney;
        // At one price in any number.
        Offer barMoney, tigerTally, goldenKey, artifactSoul, artifactMoney, artifactWheelCoin, wishTicket;
    };
    /// What a tavern card costs.
    struct BarCardExchange {
        int friendPoint = 0;
    };
    /// The seconds between two things said.
    struct ChatPauses {
        int worldCD = 0, legionCD = 0, privateCD = 0;
    };
    /// Heroes and pieces of equipment pass on what they have grown to.
    struct Inheritance {
        struct Cost {
            int minVip = 0, maxVip = 0, costNum = 0;
        };
        int needLevel = 0;
        std::vector<Cost> cost;
    };
    /// What fragments of a hero bring, by the hero's quality.
    struct SoulExchange {
        struct Quality {
            int soulNum = 0;
        };
        std::vector<Quality> qualityList;
    };
    struct SoulHalls {
        /// "Star1" …
        ByName<double> addValue;
    };
    struct Shop {
        std::vector<std::string> dailyRefreshTime;
        /// By how many renewals were bought today.
        std::vector<Award> refreshCost;
        /// The offers that it has at a time.
        int places = 0;
    };

    Gift accountBind, createRole;
    DiamondExchange diamondExchange;
    BarCardExchange barCardExchange;
    ChatPauses chat;
    Inheritance chuangong;
    FriendSettings friendsConfig;
    SoulExchange heroExchangeSoul;
    SoulHalls heroSoulHall;
    InviteSettings::Inviter inviter;
    InviteSettings::Invitee invitee;
    /// By the number of their type.
    ByName<Shop> shops;
};
BOOST_DESCRIBE_STRUCT(CommonSettings::Gift, (), (awardList))
BOOST_DESCRIBE_STRUCT(CommonSettings::Offer, (), (exchange, diamond))
BOOST_DESCRIBE_STRUCT(CommonSettings::DiamondExchange, (),
                      (gold, food, tili, skillBook, gemOpenHole, sweep, dollsMoney, barMoney, tigerTally,
                       goldenKey, artifactSoul, artifactMoney, artifactWheelCoin, wishTicket))
BOOST_DESCRIBE_STRUCT(CommonSettings::BarCardExchange, (), (friendPoint))
BOOST_DESCRIBE_STRUCT(CommonSettings::ChatPauses, (), (worldCD, legionCD, privateCD))
BOOST_DESCRIBE_STRUCT(CommonSettings::Inheritance::Cost, (), (minVip, maxVip, costNum))
BOOST_DESCRIBE_STRUCT(CommonSettings::Inheritance, (), (needLevel, cost))
BOOST_DESCRIBE_STRUCT(CommonSettings::SoulExchange::Quality, (), (soulNum))
BOOST_DESCRIBE_STRUCT(CommonSettings::SoulExchange, (), (qualityList))
BOOST_DESCRIBE_STRUCT(CommonSettings::SoulHalls, (), (addValue))
BOOST_DESCRIBE_STRUCT(CommonSettings::Shop, (), (dailyRefreshTime, refreshCost, places))
BOOST_DESCRIBE_STRUCT(CommonSettings, (),
                      (accountBind, createRole, diamondExchange, barCardExchange, chat, chuangong,
                       friendsConfig, heroExchangeSoul, heroSoulHall, inviter, invitee, shops))
