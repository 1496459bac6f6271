/*
 * Keeps who the player is and which server they enter, and carries both over a restart through the
 * settings store. The constructor reads the stored state back, then works out the channel and the
 * device. After that the fields are the working copy, and several of them reach the store only
 * when one of the save methods is called. The platform's user id and token are held by
 * g_GlobalUtil: saving reads them there, resuming puts them there. Before a login,
 * enterPickedServer notes the choice of server so that setAccountId doesn't replace it with the
 * account's own last one.
 */
#include "gamecore/login/qyLogin.h"

#include "base/data/Json.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/ownKeys.h"
#include "platform/Uuid.h"

std::unique_ptr<qyLogin> g_Login;

namespace {

constexpr std::string_view kAgreed = "agreeloginrule";

std::string stored(std::string_view key) { return qyGameCore::Instance().getConfigValue(key); }
void store(std::string_view key, const Value& value) { qyGameCore::Instance().setConfigValue(key, value); }
void storeSecret(std::string_view key, std::string_view secret) {
    qyGameCore::Instance().setSecretValue(key, secret);
}

/// As the login server told it, which knows a number from a text.
void storeAccountId(const ToldId& id) { store(CONFIG_KEY_ACCOUNTID, writeJson(id)); }
// Text that doesn't parse as JSON is taken as the id itself. So 12 comes back as a number, "12" in
// quotes as a text, and a bare abc as the text abc.
ToldId storedAccountId() {
    const std::string written = stored(CONFIG_KEY_ACCOUNTID);
    return readJson(written).value_or(written);
}

/// Earlier versions kept one for the whole device.
int lastServerOf(const ToldId& accountId) {
    // The device-wide value counts only for the account stored as the last one; anybody else would
    // inherit a stranger's server.
    const std::string own = stored(keyOf(accountId, CONFIG_KEY_LAST_SERVERID));
    const bool isLastAccount = accountId == storedAccountId();
    return Value(own.empty() && isLastAccount ? stored(CONFIG_KEY_LAST_SERVERID) : own).integer();
}

/// The field of that number, counted from 0, in a text of fields between "|".
std::string fieldOf(std::string_view text, int number) {
    // Each turn cuts one field and its "|". Without a further "|" the minimum is size - 1, so the
    // whole rest goes: from "a|b|c", number 1 gives "b" and number 3 gives "".
    for (; number > 0 && !text.empty(); --number)
        text.remove_prefix(std::min(text.find('|'), text.size() - 1) + 1);
    return std::string(trimmed(text.substr(0, text.find('|'))));
}

}  // namespace

// Members are initialised in the order in which the class declares them. There accountId must stay
// before selectServerId, which is looked up by it, and that one before lastServerId, which copies
// it.
qyLogin::qyLogin()
    : account(stored(CONFIG_KEY_ACCOUNT)),
      signInName(stored(CONFIG_KEY_SIGNIN_NAME)),
      pwd(qyGameCore::Instance().getSecretValue(CONFIG_KEY_PWD)),
      username(stored(CONFIG_KEY_USERNAME)),
      accountId(storedAccountId()),
      bAgreeLoginRule(stored(kAgreed) == "1"),
      selectServerId(lastServerOf(accountId)),
      lastServerId(selectServerId) {
    // Earlier versions kept neither.
    if (signInName.empty()) signInName = isVisitor() ? account : username;
    // Without an account id there is nobody to whom the bare keys could be given.
    if (accountId) takeOverBareKeys(accountId);
    initChannel();
    initDevice();
}

void qyLogin::initChannel() {
    using namespace qyChannelUtil;
    EChannelType package{};
    // A name that is no enumerator, or one of a self-login channel, leaves the default channel in
    // place.
    if (boost::describe::enum_from_string(g_GlobalUtil->getChannelType().c_str(), package) &&
        !isSelfLoginChannel(package))
        channel = package;
    if (channel == EChannelType::partner) pay_channel = EPayChannelType::partner;
    if (channel == EChannelType::partner_ios) pay_channel = EPayChannelType::partner_ios;
    if (isChannelMorva(channel)) {
        // The distance from the first channel of the group is carried over to the platform types,
        // so both enums must list these in the same order: the channel two after morva_lite_z1
        // gets the type two after Lite_Z1.
        const int number = static_cast<int>(channel) - static_cast<int>(EChannelType::morva_lite_z1);
        platformType = static_cast<EPlatformType>(static_cast<int>(EPlatformType::Lite_Z1) + number);
    }
}

void qyLogin::initDevice() {
    os = g_GlobalUtil->getTargetPlatform();
    const std::string info = g_GlobalUtil->getPhoneIMEI();
    device = fieldOf(info, 1);
    os_vers = fieldOf(info, 2);
    device_uuid = stored(CONFIG_KEY_UUID);
    // Made once and stored at once, so that later starts find the same id.
    if (device_uuid.empty()) {
        device_uuid = platform::makeUuid();
        store(CONFIG_KEY_UUID, device_uuid);
    }
}

std::optional<GameServerInfo> qyLogin::getServerById(int serverId) const {
    for (const Value& server : areaInfo["ServerList"].items())
        if (server["ServerId"].integer() == serverId) return readAs<GameServerInfo>(server);
    return std::nullopt;
}

bool qyLogin::enterSelectedArea() {
    // ServerData goes before DefaultServer. If the one taken is no record, nothing changes.
    const Value& chosen = selAreaInfo[selAreaInfo["ServerData"].isRecord() ? "ServerData" : "DefaultServer"];
    if (!chosen.isRecord()) return false;
    curServerInfo = readAs<GameServerInfo>(chosen);
    selectServerId = lastServerId = curServerInfo->ServerId;
    return true;
}

void qyLogin::enterPickedServer() {
    // A choice made before signing in has to survive the setAccountId that follows.
    hasPickedServer = !g_GlobalUtil->getLoginState();
    curServerInfo.reset();
    // The list copies the three ids before the loop changes them. If 7 was selected but isn't
    // listed and the last one, 3, is, both fields become 3. If none is listed, both keep their
    // values and there is no current server.
    for (const int serverId : {selectServerId, lastServerId, areaInfo["DefaultSid"].integer()}) {
        curServerInfo = getServerById(serverId);
        if (!curServerInfo) continue;
        selectServerId = lastServerId = serverId;
        return;
    }
}

void qyLogin::setAccountId(const ToldId& id) {
    // The exchange stands first so that the flag is used up even when the id is the same;
    // otherwise it would hold for a later account. The comparison needs the old accountId, so it
    // comes before the assignment.
    const bool staysThere = std::exchange(hasPickedServer, false) || id == accountId;
    accountId = id;
    if (!staysThere) selectServerId = lastServerId = lastServerOf(id);
}

void qyLogin::saveLastServer() const { store(keyOf(accountId, CONFIG_KEY_LAST_SERVERID), selectServerId); }

void qyLogin::setBindInfo(const Value& data) {
    if (!data.isRecord()) return;
    bindInfo = readAs<BindInfo>(data);
    // The last name that isn't empty wins: the bound name over the phone, the phone over the
    // e-mail, and the user id if there is none of them.
    username = g_GlobalUtil->getUserId();
    for (const std::string& name : {bindInfo->bind_email, bindInfo->bind_phone, bindInfo->bind_name})
        if (!name.empty()) username = name;
    store(CONFIG_KEY_USERNAME, username);
}

void qyLogin::setAgreeLoginRule(bool agreed) {
    bAgreeLoginRule = agreed;
    store(kAgreed, agreed ? 1 : 0);
}

void qyLogin::takeAsked() {
    if (!asked) return;
    signInName = asked->account;
    pwd = asked->password;
    // Cleared so that a second call changes nothing.
    asked.reset();
    saveAccountInfo();
}

bool qyLogin::isVisitor() const {
    // Bind info decides where there is some, and an e-mail alone still leaves a visitor. Before it
    // arrives, the stored user id is compared with the stored name.
    if (bindInfo) return bindInfo->bind_name.empty() && bindInfo->bind_phone.empty();
    return !username.empty() && username == stored(CONFIG_KEY_USERID);  // as `setBindInfo` left it
}

void qyLogin::saveAccountInfo() const {
    // Id and token come from the bridge, so it must hold the present sign-in before this is
    // called.
    const std::string& token = g_GlobalUtil->getUserToken();
    store(CONFIG_KEY_USERID, g_GlobalUtil->getUserId());
    store(CONFIG_KEY_ACCOUNT, account);
    store(CONFIG_KEY_SIGNIN_NAME, signInName);
    storeSecret(CONFIG_KEY_TOKEN, token);
    storeSecret(CONFIG_KEY_PWD, pwd);
    if (!bindInfo || isVisitor()) return;
    saveLocalAccount({username, pwd, token},
                     {bindInfo->bind_name, bindInfo->bind_phone, bindInfo->bind_email});
}

bool qyLogin::forgetAccount(std::string_view name) {
    delLocalAccount(name);
    // Another account only leaves the list; the present sign-in stays as it is.
    if (name != signInName && name != username) return false;
    for (const std::string_view key :
         {CONFIG_KEY_USERNAME, CONFIG_KEY_ACCOUNT, CONFIG_KEY_SIGNIN_NAME, CONFIG_KEY_USERID,
          CONFIG_KEY_TOKEN, CONFIG_KEY_PWD, CONFIG_KEY_TICKET, CONFIG_KEY_GUID})
        store(key, "");
    username = account = signInName = pwd = ticket = Guid = "";
    bindInfo.reset();
    g_GlobalUtil->setLoginUserData("", "", "");
    return true;
}

void qyLogin::saveLoginAckInfo() const {
    // From now on lastServerOf takes this account for the last one.
    storeAccountId(accountId);
    store(CONFIG_KEY_ACCOUNT, account);
    storeSecret(CONFIG_KEY_TICKET, ticket);
    store(CONFIG_KEY_GUID, Guid);
    store(CONFIG_KEY_CHANNEL, channel);
}

void qyLogin::saveSdkLocalAccountInfo() const {
    store(CONFIG_KEY_USERID, g_GlobalUtil->getUserId());
    storeSecret(CONFIG_KEY_TOKEN, g_GlobalUtil->getUserToken());
    store(CONFIG_KEY_CHANNEL, channel);
}

std::optional<StoredSignIn> qyLogin::storedSignIn() const {
    const StoredSignIn signIn{stored(CONFIG_KEY_USERID),
                              qyGameCore::Instance().getSecretValue(CONFIG_KEY_TOKEN)};
    if (signIn.userId.empty() || signIn.token.empty()) return std::nullopt;
    return signIn;
}

bool qyLogin::setAccountInfo2Local() const {
    const std::string storedChannel = stored(CONFIG_KEY_CHANNEL);
    // Only the channel is checked here, not the id or the token.
    if (storedChannel.empty()) return false;
    g_GlobalUtil->setLoginUserData(qyGameCore::Instance().getSecretValue(CONFIG_KEY_TOKEN),
                                   stored(CONFIG_KEY_USERID),
                                   qyChannelUtil::getChannelKeyById(storedChannel));
    return true;
}

bool qyLogin::resumeStoredSignIn() const {
    // storedSignIn goes first because setAccountInfo2Local would also hand over an empty id or
    // token.
    if (!storedSignIn() || !setAccountInfo2Local()) return false;
    g_GlobalUtil->setLoginState(true);
    return true;
}

bool qyLogin::restoreTicket() {
    const std::string storedTicket = qyGameCore::Instance().getSecretValue(CONFIG_KEY_TICKET);
    if (storedTicket.empty()) return false;
    ticket = storedTicket;
    // Set directly and not through setAccountId, so the selected server and a noted pick stay
    // untouched.
    accountId = storedAccountId();
    account = stored(CONFIG_KEY_ACCOUNT);
    Guid = stored(CONFIG_KEY_GUID);
    channel = static_cast<EChannelType>(Value(stored(CONFIG_KEY_CHANNEL)).integer());
    return true;
}
