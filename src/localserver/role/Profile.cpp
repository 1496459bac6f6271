/*
 * Changes what others see of a player: name, head, border, sex and signature. A handler checks the
 * request against what the player owns or may write, changes BaseInfo and answers with the whole
 * of it. The first name and later ones both go through takeName, while rename adds the pause and
 * the price, which are kept in CDInfo.
 */
#include "base/text/TextCheck.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/friends/Friendships.h"
#include "localserver/tower/Climb.h"
#include "protocol/records/CDInfo.h"
#include "protocol/role/Messages.h"
#include "protocol/role/headBorders.h"
#include "tables/role/RoleEnums.h"
#include "tables/role/qyHeadBorderTable.h"

// Who the player is to others.
namespace {

// Counted in bytes, not characters: in UTF-8 a Chinese character takes three, so 66 of them fit.
constexpr std::size_t kLongestSignature = 200;

Reply newBaseInfo(const Role& role) { return Value::record({{"BaseInfo", toValue(role.game.BaseInfo)}}); }

bool isLord(int avatar) { return avatar == FEMALE_LORD || avatar == MALE_LORD; }

// --- the name -------------------------------------------------------------------------------------------

/// Others know a player by the name alone. The own one is taken too: nobody pays for what they have.
bool isTaken(const Request& request, const std::string& name) {
    return request.players.isNameTaken(name) || std::ranges::any_of(cast(), [&](const GameData& other) {
               return other.BaseInfo.RoleName == name;
           });
}

Reply takeName(const Request& request) {
    // Trimmed before the checks, so that blanks around a name can't make a second one that looks
    // the same.
    const std::string name(trimmed(request.body["RoleName"].text()));
    if (!qyUtil::isName(name)) return EErrorCode::IllegalRequest;
    if (isTaken(request, name)) return EErrorCode::NameTaken;
    request.role.game.BaseInfo.RoleName = name;
    Reply reply = newBaseInfo(request.role);
    // Told along with the name, so rename has to store its new terms before it calls takeName.
    reply.data.set("CDInfo", request.role.game["CDInfo"]);
    return reply;
}

Reply createRole(const Request& request) {
    const int avatar = request.body["AvatarId"].integer();
    if (!isLord(avatar)) return EErrorCode::IllegalRequest;
    BaseInfo& player = request.role.game.BaseInfo;
    // An empty name is the sign of a role that is still to be created. Once a name is stored, this
    // request is refused and only rename can change it.
    if (!player.RoleName.empty()) return EErrorCode::IllegalRequest;
    player.AvatarId = player.HeadId = avatar;
    // 1 for the male lord, 0 for the female one.
    player.Sex = avatar == MALE_LORD;
    return takeName(request);
}

// A pause begun while the clock was ahead would outlast its day, since rename compares its end
// with the server's time.
const OnSetBack renamable{[](Role& role) {
    auto terms = readAs<CDInfo>(role.game[CDInfo::kToldAs]);
    endPause(terms.LastChangeTm, kSecondsADay);
    role.game.store(CDInfo::kToldAs, toValue(terms));
}};

/// The first change is free.
Reply rename(const Request& request) {
    Role& role = request.role;
    auto terms = readAs<CDInfo>(role.game[CDInfo::kToldAs]);
    // LastChangeTm holds the end of the pause, not the time of the change. A change at 1000000
    // stores 1086400, with 86400 seconds a day, and the next one is refused before that.
    if (terms.LastChangeTm > serverTime()) return EErrorCode::NameChangedLately;
    // 0 until the first change, which is how the free one is told from those that cost diamonds.
    if (terms.ChangeName != 0) {
        if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, CHANGE_NAME_COST_DIAMOND}}))
            return *lack;
    }
    terms.ChangeName = 1;
    terms.LastChangeTm = serverTime() + kSecondsADay;
    role.game.store(CDInfo::kToldAs, toValue(terms));
    return takeName(request);
}

// --- the head -------------------------------------------------------------------------------------------

Reply showHead(const Request& request) {
    Role& role = request.role;
    const int head = request.body["HeadId"].integer();
    // The two lords are open to everybody. Any other head has to be found among the player's
    // heroes.
    if (!isLord(head) && !role.game.HeroList.find(head)) return EErrorCode::NotOwned;
    role.game.BaseInfo.HeadId = head;
    return newBaseInfo(role);
}

// Border 0 counts as owned without being in the list, so it can always be worn.
bool ownsBorder(const Role& role, int border) {
    return border == 0 || std::ranges::count(role.game.BaseInfo.HeadBorderInfo, border) > 0;
}

Reply wearBorder(const Request& request) {
    Role& role = request.role;
    const int border = request.body["HeadBorderId"].integer();
    if (!ownsBorder(role, border)) return EErrorCode::NotOwned;
    role.game.BaseInfo.HeadBorderId = border;
    return newBaseInfo(role);
}

Reply activateBorder(const Request& request) {
    Role& role = request.role;
    // The numbers that a border may ask for and that the notes and the clock hold;
    // isHeadBorderEarned gets the game data beside them.
    const BorderDeeds deeds{static_cast<int>(kFriends.of(role).List.size()),
                            kTower.of(role).BaseInfo.BestLayer, static_cast<double>(serverTime())};
    const auto* border = g_HeadBorderTable.getRecord(request.body["HeadBorderId"].integer());
    // Refusing an owned border also keeps HeadBorderInfo free of duplicates.
    if (!border || !border->active || ownsBorder(role, border->borderId)) return EErrorCode::IllegalRequest;
    if (!isHeadBorderEarned(border->borderId, role.game, deeds)) return EErrorCode::TaskNotDone;
    role.game.BaseInfo.HeadBorderInfo.push_back(border->borderId);
    return newBaseInfo(role);
}

// --- the rest -------------------------------------------------------------------------------------------

Reply switchSex(const Request& request) {
    BaseInfo& player = request.role.game.BaseInfo;
    // Turns the present value over and reads nothing from the request, so sending it twice
    // restores the old one.
    player.Sex = player.Sex == 0 ? 1 : 0;
    return newBaseInfo(request.role);
}

Reply sign(const Request& request) {
    const Value& signature = request.body["Signature"];
    // The length is that of the text as sent, before repValidText works on it.
    if (signature.isTable() || signature.text().size() > kLongestSignature) return EErrorCode::IllegalRequest;
    request.role.game.BaseInfo.Signature = qyUtil::repValidText(signature.text());
    return newBaseInfo(request.role);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Common_SetFirst_Req, createRole},
    {MSG_ID::WS_Common_SetRoleName_Req, rename},
    {MSG_ID::WS_Common_SetHeadId_Req, showHead},
    {MSG_ID::WS_Common_SetHeadBorderId_Req, wearBorder},
    {MSG_ID::WS_Common_ActHeadBorderId_Req, activateBorder},
    {MSG_ID::WS_Common_SetSex_Req, switchSex},
    {MSG_ID::WS_Common_SetSignature_Req, sign},
};

}  // namespace
