#include "localserver/Services.h"

// Who the player is to others.
namespace {

constexpr std::size_t kLongestText = 200;

/// Writes one field of the base info, if the player sent something sensible.
template <auto Field>
Reply change(const Request& request, std::string_view field) {
    BaseInfo& player = request.role.game.BaseInfo;
    const Value& wanted = request.body[field];
    if (wanted.isTable() || wanted.text().size() > kLongestText) return EErrorCode::IllegalRequest;
    readInto(player.*Field, wanted);
    return Value::record({{"BaseInfo", toValue(player)}});
}

Reply rename(const Request& request) {
    if (request.body["RoleName"].text().empty()) return EErrorCode::IllegalRequest;
    Reply reply = change<&BaseInfo::RoleName>(request, "RoleName");
    if (!reply.refusal) reply.data.set("CDInfo", request.role.game["CDInfo"]);
    return reply;
}

Reply createRole(const Request& request) {
    const Reply avatar = change<&BaseInfo::AvatarId>(request, "AvatarId");
    return avatar.refusal ? avatar : rename(request);
}

Reply switchSex(const Request& request) {
    BaseInfo& player = request.role.game.BaseInfo;
    player.Sex = player.Sex == 0 ? 1 : 0;
    return Value::record({{"BaseInfo", toValue(player)}});
}

const RegisterServices services{
    {MSG_ID::WS_Common_SetFirst_Req, createRole},
    {MSG_ID::WS_Common_SetRoleName_Req, rename},
    {MSG_ID::WS_Common_SetSex_Req, switchSex},
    {MSG_ID::WS_Common_SetHeadId_Req,
     [](const Request& request) { return change<&BaseInfo::HeadId>(request, "HeadId"); }},
    {MSG_ID::WS_Common_SetSignature_Req,
     [](const Request& request) { return change<&BaseInfo::Signature>(request, "Signature"); }},
};

}  // namespace
