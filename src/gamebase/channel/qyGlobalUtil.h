#pragma once
#include <map>
#include <memory>
#include <string>

#include "tables/role/RoleEnums.h"

/// Which sign-in the channel's kit is to start: its own, or that of the platform's store (Google on Android,
/// Apple on iOS) or of Facebook; or that it is to sign the player out.
enum class ESdkLogin { Store = 1, Facebook = 2, Channel, Logout };

/// The game's bridge to the device and to the kit of its distribution channel, which signs players in and
/// takes payments. This one serves desktops, which have no kit; a phone's port overrides what is virtual.
class qyGlobalUtil {
public:
    virtual ~qyGlobalUtil() = default;

    /// "android", "ios" or "win32", which stands for every desktop.
    virtual std::string getTargetPlatform() const { return "win32"; }
    /// The name of the package's channel (`EChannelType`); "" without a kit.
    virtual std::string getChannelType() const { return ""; }
    /// Fields between "|": the second is the device's model, the third the version of its system.
    virtual std::string getPhoneIMEI() const;

    /// Whether a sign-in is complete. The kit sets it when one that it was asked for succeeds, and takes it
    /// back when the player signs out there.
    bool getLoginState() const { return signedIn_; }
    void setLoginState(bool signedIn) { signedIn_ = signedIn; }
    /// The account that is signed in, with the name of its channel.
    void setLoginUserData(std::string token, std::string userId, std::string channelKey);
    const std::string& getUserToken() const { return token_; }
    const std::string& getUserId() const { return userId_; }
    const std::string& getUserIdEx() const { return channelKey_; }
    /// Starts a sign-in and returns at once.
    virtual void loginGame(ESdkLogin kind);

    /// A text that the device left for the game under "LOGIN_ERROR", "permmision_ret" or "SMS_APPKEY"; ""
    /// when there is none. Who acts on it deletes it.
    std::string getStringValueByKey(std::string_view key) const;
    void delStringValueByKey(std::string_view key);
    void setStringValueByKey(std::string_view key, std::string text);

    /// "openurl" with a web address; "gameoption" with "clipboard" and a text, with "req_permmisions" or with
    /// "gotoappsetting"; "appreview"; "hideNavigation"; "getVrify" with the phone that gets a code by SMS.
    virtual void GameCallSDKFunction(std::string_view command, const std::string& first = {},
                                     const std::string& second = {});
    /// Whether there is a store that takes money.
    virtual bool hasStore() const { return false; }
    /// Starts the channel's payment; the game server learns how it ended.
    virtual void payOrderInfoSend(const std::string& order, const std::string& role);
    virtual void submitRoleData(ESubRoleInfoType /*moment*/, const std::string& /*role*/) {}
    /// Opens the device's own way of sharing.
    virtual void shareTxtAndImage(const std::string& text, const std::string& image);
    virtual void exitGame();

private:
    bool signedIn_ = false;
    std::string token_;
    std::string userId_;
    std::string channelKey_;
    std::map<std::string, std::string, std::less<>> left_;
};

extern std::unique_ptr<qyGlobalUtil> g_GlobalUtil;
