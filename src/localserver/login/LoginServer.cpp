/*
 * Answers sign-ins and the area server's requests as JSON envelopes. A sign-in exchanges the
 * account's token for a fresh ticket, whose hash is saved with the account. Work on accounts and
 * players runs in a database transaction that yields a `Reply`; a refusal in it becomes an error
 * envelope, and anything else is wrapped as the message asked for. The server list, notices and
 * phrases need no database.
 */
#include "localserver/login/LoginServer.h"

#include "base/data/Json.h"
#include "base/data/loadJson.h"
#include "platform/Url.h"
#include "protocol/Envelope.h"
#include "protocol/ErrorNames.h"
#include "protocol/WireIds.h"
#include "protocol/login/Messages.h"
#include "protocol/records/GameServerInfo.h"

namespace {

// The server list, the default choice and the player's roles all bear this id, so they agree on
// which server is meant.
constexpr int kServerId = 1;
constexpr int kServerRuns = 1;

std::string refuse(MessageId answer, EErrorCode reason) {
    return writeEnvelope(answer, Value::record({{"RetCode", toServer(reason)}}));
}

/// It knows a few phrases in Chinese, as a stand-in for a translating service.
std::string translate(const Value& wanted) {
    // Read at the first translation and then kept, so a change to the file shows only after a
    // restart.
    static const Value phrases = loadJson("config/localserver/phrases.json").value_or(Value());
    // The client sends the phrase percent-encoded: "good%20day" is looked up as "good day".
    const Value& known = phrases[platform::percentDecode(wanted["Query"].text())];
    if (known.isNothing() || wanted["To"].text() != "zh")
        return refuse(MSG_ID::AS_ErrorCode_Ack, EErrorCode::NotOffered);
    return writeEnvelope(MSG_ID::AS_CommonTranslate_Ack, Value::record({{"Ret", known}}));
}

}  // namespace

// Both fields must be there before the database is touched. The caller picks the answer's message
// id, but errors always go out as `LS_ErrorCode_Ack`.
std::string LoginServer::signIn(const platform::Form& query, MessageId answer) {
    const auto token = query.find("Token"), channel = query.find("ChannelId");
    if (token == query.end() || channel == query.end()) {
        return refuse(MSG_ID::LS_ErrorCode_Ack, EErrorCode::IllegalRequest);
    }
    Reply reply = database_.transaction([&] { return issueTicket(token->second); });
    if (reply.refusal) return refuse(MSG_ID::LS_ErrorCode_Ack, *reply.refusal);
    // The channel is only echoed, as a number: "3" comes back as 3. It has no part in finding the
    // account.
    reply.data.set("ChannelId", toNumber(channel->second));
    return writeEnvelope(answer, reply.data);
}

std::string LoginServer::addVisitor() {
    const Reply reply = database_.transaction([&]() -> Reply {
        // This already stores the account, but the token's hash is set afterwards and takes the
        // second `save`. The token in the clear exists only in this answer.
        Account visitor = accounts_.addVisitor();
        const std::string token = issueSecret(visitor.Token);
        accounts_.save(visitor);
        return Value::record({{"AccountId", visitor.UserId}, {"Token", token}});
    });
    if (reply.refusal) return refuse(MSG_ID::LS_ErrorCode_Ack, *reply.refusal);
    return writeEnvelope(MSG_ID::LS_VisitorInit_Ack, reply.data);
}

Reply LoginServer::issueTicket(std::string_view proof) {
    // Splits at the first semicolon: "12;ab34" is user id 12 with the token "ab34". A missing
    // semicolon, an unknown id and a wrong token all get the same error.
    const std::size_t end = proof.find(';');
    if (end == proof.npos) return EErrorCode::SDKTokenError;
    auto account = accounts_.withUserId(proof.substr(0, end));
    if (!account || !isSecret(proof.substr(end + 1), account->Token)) return EErrorCode::SDKTokenError;
    // Overwrites the hash of the ticket before, which therefore stops fitting. The token stays as
    // it is, so it can fetch another ticket later.
    const std::string ticket = issueSecret(account->Ticket);
    accounts_.save(*account);
    return Value::record({{"AccountId", account->UserId},
                          {"Account", account->Name},
                          {"Ticket", ticket},
                          {"Guid", account->Guid}});
}

std::string LoginServer::answer(std::string_view envelope) {
    const auto request = readJson(envelope);
    // An envelope that is no JSON counts as `None` and ends in the default branch. The cases may
    // therefore dereference `request` without a check.
    switch (request ? readMessageId((*request)["Header"]["MsgID"]) : MessageId::None) {
        case MSG_ID::AS_ServerSelect_Req:
            return writeEnvelope(MSG_ID::AS_ServerSelect_Ack, Value::record({{"ServerData", gameServer()}}));
        case MSG_ID::AS_AreaList_Req:
            return writeEnvelope(
                MSG_ID::AS_AreaList_Ack,
                Value::record({{"ServerList", Value::list({gameServer()})}, {"DefaultSid", kServerId}}));
        case MSG_ID::AS_RoleInfo_Req:
            return tellRoles((*request)["Msg"]["Guid"].text());
        case MSG_ID::AS_NoticeList_Req:
            return writeEnvelope(MSG_ID::AS_NoticeList_Ack, notices());
        case MSG_ID::AS_CommonTranslate_Req:
            return translate((*request)["Msg"]);
        default:
            return refuse(MSG_ID::AS_ErrorCode_Ack, EErrorCode::NotOffered);
    }
}

std::string LoginServer::tellRoles(const std::string& guid) {
    const Reply reply = database_.transaction([&]() -> Reply {
        // The guid leads to the account, and its user id to the player. Without a player there is
        // no row, and the answer is an empty list rather than an error.
        const auto role = database_.run(
            "SELECT base_info ->> 'RoleName', base_info ->> 'Level' "
            "FROM players JOIN accounts USING (user_id) WHERE guid = ?1",
            {guid});
        Value roles = Value::list();
        // One that stands at the beginning of its story has no name yet.
        if (role && !role->front().empty())
            roles.push(Value::record(
                {{"ServerId", kServerId}, {"RoleName", role->front()}, {"Level", toNumber(role->back())}}));
        return roles;
    });
    if (reply.refusal) return refuse(MSG_ID::AS_ErrorCode_Ack, *reply.refusal);
    return writeEnvelope(MSG_ID::AS_RoleInfo_Ack, Value::record({{"RoleList", reply.data}}));
}

Value LoginServer::gameServer() const {
    // The address is this very machine, so only a client running on it gets through. `gamePort`
    // has to be set before anyone asks, as it starts at 0.
    return toValue(GameServerInfo{kServerId, "桃园结义", kServerRuns, "127.0.0.1", gamePort});
}

// Read anew for each request, unlike the phrases, so edited notices show without a restart.
Value LoginServer::notices() const { return loadJson("config/localserver/notices.json").value_or(Value()); }
