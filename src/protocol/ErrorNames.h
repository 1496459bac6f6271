#pragma once
#include "base/util/ServerEnum.h"
#include "protocol/ErrorCode.h"

/// The refusals on which the client acts, whatever their numbers are elsewhere.
BOOST_DESCRIBE_ENUM(EErrorCode, SDKReqFailed, SDKTokenError, NotLoginGame, LoginTicketWrong, UserKicked,
                    EErrorCode_LS_TokenError, SDKAccountExists, NotEnoughGold, NotEnoughFood, NotEnoughTili,
                    NotEnoughDiamond, MineWarPointDataChanged)
constexpr std::string_view serverTable(EErrorCode) { return "errorCodes"; }
