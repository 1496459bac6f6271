#pragma once
#include <string>

#include "base/data/Value.h"

// Battles are computed on the client. So that neither side can be fooled on the way, the battle record and
// the result bear an MD5 over their values and a salt that only client and server know: the setting
// "battleSalt".
namespace qyUtil {

/// The signature of a battle record: every value of both sides' treasures and hero attributes. "" for no
/// record.
std::string fightReqAckSign(const Value& battleInfo);

/// The signature of a battle's result request: every field, and who sends it. "" for no record.
std::string fightResultReqSign(const Value& request, const Value& playerId, const Value& loginTicket);

}  // namespace qyUtil
