#pragma once
#include <boost/describe/enum.hpp>
#include <string>

#include "base/data/Value.h"

// These numbers are the game's own, which the device stores; what travels is toServer(…) of them
// (base/util/ServerEnum.h).

/// Through whom the player got the game and signs in. The names are the keys that the device's side of the
/// game uses.
enum class EChannelType {
    qy = 1,  ///< the game's own account platform
    qy_android,
    visitor_android,
    visitor_ios,
    facebook_android,
    facebook_ios,
    google_play,
    app_store,
    morva_lite_z1 = 21,
    morva_lite_z2,
    morva_lite_z3,
    morva_lite_z4,
    partner = 31,
    partner_ios,
};
BOOST_DESCRIBE_ENUM(EChannelType, qy, qy_android, visitor_android, visitor_ios, facebook_android,
                    facebook_ios, google_play, app_store, morva_lite_z1, morva_lite_z2, morva_lite_z3,
                    morva_lite_z4, partner, partner_ios)
constexpr std::string_view serverTable(EChannelType) { return "channels"; }

enum class EPayChannelType {
    morva_lite_z1 = 1,
    google_play,
    google_play_v4,
    one_store,
    samsung,
    partner,
    partner_ios
};
BOOST_DESCRIBE_ENUM(EPayChannelType, morva_lite_z1, google_play, google_play_v4, one_store, samsung, partner,
                    partner_ios)
constexpr std::string_view serverTable(EPayChannelType) { return "payChannels"; }

/// The kinds of package that the area server tells apart.
enum class EPlatformType { Lite_Z1 = 1, Lite_Z2, Lite_Z3, Lite_Z4, Android1, Android2 };
BOOST_DESCRIBE_ENUM(EPlatformType, Lite_Z1, Lite_Z2, Lite_Z3, Lite_Z4, Android1, Android2)
constexpr std::string_view serverTable(EPlatformType) { return "platforms"; }

namespace qyChannelUtil {

/// The game itself keeps these channels' sign-in; the others have a kit of their own that does.
bool isSelfLoginChannel(EChannelType channel);
constexpr bool isQYChannel(EChannelType channel) { return channel == EChannelType::qy; }
constexpr bool isVisitorAccount(EChannelType channel) {
    return channel == EChannelType::visitor_android || channel == EChannelType::visitor_ios;
}
constexpr bool isChannelMorva(EChannelType channel) {
    return channel >= EChannelType::morva_lite_z1 && channel <= EChannelType::morva_lite_z4;
}
constexpr bool isPartner(EChannelType channel) {
    return channel == EChannelType::partner || channel == EChannelType::partner_ios;
}

/// "google_play" for its number or the text of it; "qy" for no channel.
std::string getChannelKeyById(const Value& id);

}  // namespace qyChannelUtil
