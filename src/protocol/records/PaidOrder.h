#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// What a store needs to take money for something.
struct PaidOrder {
    ToldId GameOrderId;
    int GoodsId = 0;
    double Price = 0;
    std::string Verify;
    /// As JSON, what partners ask for.
    std::string Extra;
    /// The server is there for trying the game, and takes the player's word for the payment.
    bool IsTrial = false;
};
BOOST_DESCRIBE_STRUCT(PaidOrder, (), (GameOrderId, GoodsId, Price, Verify, Extra, IsTrial))
