#pragma once
#include "gamebase/channel/qyChannelUtil.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "protocol/records/GameServerInfo.h"
#include "protocol/records/SignIn.h"

/// What the player does with a phone number: several panels of the account window work for each.
enum class E_AccountCheckType {
    E_NONE,
    E_NORMAL_BIND,     ///< binds one to the account just registered by name
    E_MOBILE_REG,      ///< registers with one, coming from the registration panel
    E_NORMAL_MOB_REG,  ///< the same, coming from the sign-in panel
    E_FINDBACK_PWD,    ///< gets the password back
    E_MOBILE_UP,       ///< binds one to the signed-in account
};

/// Whose account gets the phone number.
enum class E_AccountUpPhone { E_NAME, E_Visitor };

/// What kind of account name it is.
enum class E_AccountType { E_USER_NAME = 1, E_PHONE };
BOOST_DESCRIBE_ENUM(E_AccountType, E_USER_NAME, E_PHONE)
constexpr std::string_view serverTable(E_AccountType) { return "accountTypes"; }

/// A name that the account platform knows, with the password.
struct Credentials {
    std::string account;
    std::string password;
};

/// With this the player comes back without a password, until the platform gives a new token elsewhere.
struct StoredSignIn {
    std::string userId;
    std::string token;
};

/// Who the player is and where they are going. It outlives every sign-in; what must survive the application
/// is in the settings store.
class qyLogin {
public:
    qyLogin();

    // --- the account at the account platform -------------------------------------------------------------
    /// By this name the login server knows the account, and by the other the platform lets it in.
    std::string account;
    std::string signInName;
    std::string pwd;
    /// What the platform is being asked to take for right or new. It is nobody's until the platform agrees.
    std::optional<Credentials> asked;
    E_AccountType account_type = E_AccountType::E_USER_NAME;
    /// How the account is shown: its bound name, phone or e-mail.
    std::string username;
    /// Nothing until the platform has told.
    std::optional<BindInfo> bindInfo;
    std::string expire;
    /// The latest refresh of the stored token succeeded.
    bool tokenRefresh_ret = false;

    // --- the account window's errands --------------------------------------------------------------------
    E_AccountCheckType accountCheckType = E_AccountCheckType::E_NONE;
    E_AccountUpPhone accountUp_type = E_AccountUpPhone::E_NAME;
    std::string phoneregAc;
    std::string check_code;
    /// The account handed out to a visitor who has yet to give it a password.
    std::string userId;
    std::string fast_name;
    /// Proves that it was; "" where the platform hands out none.
    std::string fast_token;
    bool visitor_use = false;

    // --- the sign-in at the login server -----------------------------------------------------------------
    /// A number or a text, whichever the login server has.
    ToldId accountId;
    std::string ticket;
    std::string Guid;
    EChannelType channel = EChannelType::qy;
    EPayChannelType pay_channel = EPayChannelType::morva_lite_z1;
    EPlatformType platformType = EPlatformType::Lite_Z1;
    /// The login server has been asked for the present sign-in.
    bool bSendLoginServer = false;
    /// The game server has been asked to let the player go, who has signed out of the channel.
    bool bLeavingGame = false;
    /// A visitor's account is being bound to one of the store or of Facebook, whose sign-in is still to
    /// start.
    bool bCurBindSdkAccount = false;
    std::optional<ESdkLogin> bindAccountType;
    bool bAgreeLoginRule = false;
    /// Why the game server last refused something.
    int lastErrorCode = -1;

    // --- the device --------------------------------------------------------------------------------------
    std::string device;
    std::string device_uuid;
    std::string os;
    std::string os_vers;
    std::string resVersion = "1.1";

    // --- the game server ---------------------------------------------------------------------------------
    /// The area server's latest answers.
    Value areaInfo;
    Value selAreaInfo;
    Value areaRoleInfo;
    Value noticeData;
    int selectServerId = 0;
    int lastServerId = 0;
    /// By whoever is about to sign in.
    bool hasPickedServer = false;
    std::optional<GameServerInfo> curServerInfo;

    const std::optional<GameServerInfo>& getCurServer() const { return curServerInfo; }
    std::optional<GameServerInfo> getServerById(int serverId) const;
    /// Makes the server that the area server chose the one to enter. False when it chose none.
    bool enterSelectedArea();
    /// Makes the server that the player picked the one to enter, else the last one, else the default one.
    void enterPickedServer();
    /// The login server has told whose sign-in it is: each account comes back to its own last server.
    void setAccountId(const ToldId& id);
    void saveLastServer() const;

    // --- what outlives the application -------------------------------------------------------------------
    /// Takes what the account platform tells of the account.
    void setBindInfo(const Value& data);
    /// The platform has agreed to what was asked: from now on the player signs in with it.
    void takeAsked();
    /// A visitor has neither name nor phone, and no list has the account: who signs in as somebody else needs
    /// the name to come back.
    bool isVisitor() const;
    /// What the account is called before its owner: visitors know it by the name that was handed out to them.
    const std::string& shownName() const { return isVisitor() ? signInName : username; }
    void setAgreeLoginRule(bool agreed);
    /// With the token that belongs to it.
    void saveAccountInfo() const;
    /// The device no longer offers the account. True if it was the last one, which no longer signs in by
    /// itself either.
    bool forgetAccount(std::string_view name);
    /// After one at the login server.
    void saveLoginAckInfo() const;
    void saveSdkLocalAccountInfo() const;
    std::optional<StoredSignIn> storedSignIn() const;
    /// Hands the stored sign-in to the device's bridge. False when there is none.
    bool setAccountInfo2Local() const;
    /// The same, and takes it for signed in.
    bool resumeStoredSignIn() const;
    /// Takes back what `saveLoginAckInfo` stored. False, and nothing changes, without a ticket.
    bool restoreTicket();

private:
    void initChannel();
    void initDevice();
};

extern std::unique_ptr<qyLogin> g_Login;

/// While a store reviews the game: registering takes no phone, and leads straight into it.
inline bool g_IOSTSCheck = false;
