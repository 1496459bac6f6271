/*
 * Fills a street with two groups of five walkers and keeps them going. Each call of onSecond sorts
 * the figures by depth and sets whether they take touches; every third call also runs refreshHero,
 * which sends out at most one walker from each group. A separate repeating action decides ten
 * times a second whose name shows. The state lies in the avatars themselves: a hidden one is free
 * to walk, and one that holds a player keeps its place taken.
 */
#include "gamelogic/city/Strollers.h"

#include "base/util/qyUtil.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/guide/qyGuide.h"

namespace {

constexpr int kDoors = 5;
constexpr int kPlacesOfAKind = 5;
constexpr int kSecondsBetweenWalks = 3;
constexpr int kMostDraws = 9;
constexpr double kSecondsBetweenLooks = 0.1;
/// What a name needs to either side, and a figure with its name upwards.
constexpr Vec2 kRoom{115, 115};
/// Nearer to the screen's sides a name would lie under the home screen's buttons.
constexpr float kLeftmostName = 150, kRightmostName = 1250;

using Avatars = std::span<qyMainScene_Hero* const>;

// A tag without a child is skipped, so the list may be shorter than five or empty.
std::vector<Vec2> doorsOf(const Node& street) {
    std::vector<Vec2> doors;
    for (int tag = 1; tag <= kDoors; ++tag) {
        if (const Node* door = street.child(tag)) doors.push_back(door->position());
    }
    return doors;
}

bool isOutside(const StrollingPlayer& player, Avatars avatars) {
    return std::ranges::any_of(avatars, [&](const qyMainScene_Hero* avatar) {
        // The hidden test has to come first: a hidden avatar may hold no player, and reading the
        // id would then go through an empty optional.
        return !avatar->isHide() && avatar->playerDetail()->id() == player.id();
    });
}

std::optional<StrollingPlayer> drawPlayer(const std::vector<PlayerInfo>& list, EFormationTip kind,
                                          Avatars avatars) {
    // The number of tries is limited because everybody on the list may already be outside. After
    // nine hits on such players, or with an empty list, the answer is nothing and nobody new sets
    // out this time.
    for (int draw = 0; draw < kMostDraws && !list.empty(); ++draw) {
        const int place = qyUtil::random(0, static_cast<int>(list.size()) - 1);
        const StrollingPlayer player{kind, list[static_cast<std::size_t>(place)]};
        if (!isOutside(player, avatars)) return player;
    }
    return {};
}

void sendOneOut(const std::vector<PlayerInfo>& list, EFormationTip kind, Avatars avatars) {
    const auto resting = std::ranges::find_if(avatars, &qyMainScene_Hero::isHide);
    if (resting == avatars.end()) return;
    qyMainScene_Hero& avatar = **resting;
    // A place that already holds a player sends that one out again; the list is drawn from only
    // for an empty place.
    const auto player = avatar.playerDetail() ? avatar.playerDetail() : drawPlayer(list, kind, avatars);
    if (player) avatar.refresh(*player);
}

bool isBetweenTheButtons(const Node& avatar) {
    // Taken in world coordinates, since the street itself moves when the city is scrolled.
    const float x = avatar.toWorld({}).x;
    return x > kLeftmostName && x < kRightmostName;
}

/// Who stands lower is nearer; at equal height, who stands further right.
void orderInDepth(Node& avatar) {
    const Vec2 place = avatar.position();
    // One point of height weighs as much as 64 points sideways. At x 300 and y 100 the order is
    // 540 * 64 + 300 = 34860; at y 101 it is 34796, further back.
    avatar.setZOrder(static_cast<int>(std::ceil((640 - place.y) * 64 + place.x)));
}

}  // namespace

Strollers::Strollers(Node& street) {
    const std::vector<Vec2> doors = doorsOf(street);
    for (int place = 0; place < kPlacesOfAKind; ++place) {
        friendAvatar_.push_back(addNew<qyMainScene_Hero>(street, doors));
        recommendAvatar_.push_back(addNew<qyMainScene_Hero>(street, doors));
    }
    refreshHero();
    // The action holds a pointer to this object, which must therefore stay at its address for as
    // long as the street runs the action.
    addNew<Node>(street)->run(engine::forever(
        sequence(engine::wait(kSecondsBetweenLooks), engine::call([this] { keepNamesApart(); }))));
}

void Strollers::keepNamesApart() {
    std::vector<qyMainScene_Hero*> outside;
    for (const Places& places : {friendAvatar_, recommendAvatar_})
        std::ranges::copy_if(places, std::back_inserter(outside), &Node::isVisible);
    for (qyMainScene_Hero* own : outside) {
        const auto liesOn = [own](const qyMainScene_Hero* other) {
            const Vec2 way = other->position() - own->position();
            // Pairs compare height first, then x, so of two at equal height the one further right
            // counts as higher and just one of them gives way. An avatar compared with itself
            // yields (0, 0), which is not greater, and so never hides its own name.
            const bool isHigher = std::pair(way.y, way.x) > std::pair(0.0F, 0.0F);
            return isHigher && way.y < kRoom.y && std::abs(way.x) < kRoom.x;
        };
        // With one avatar at (500, 100) and another at (560, 150), the way is (60, 50), within 115
        // both ways: the first loses its name. Seen from the second it is (-60, -50), not higher,
        // so that name stays.
        own->setShown("lbName", isBetweenTheButtons(*own) && std::ranges::none_of(outside, liesOn));
    }
}

void Strollers::onSecond() {
    if (--secondsToNextWalk_ <= 0) {
        secondsToNextWalk_ = kSecondsBetweenWalks;
        refreshHero();
    }
    for (const Places& places : {friendAvatar_, recommendAvatar_}) {
        for (qyMainScene_Hero* avatar : places) {
            orderInDepth(*avatar);
            avatar->setTouchable(!g_Guide.isGuiding());
        }
    }
}

void Strollers::refreshHero() {
    const qyFriendHandler& friends = *g_Self->kFriendHandler;
    for (qyMainScene_Hero* avatar : friendAvatar_) {
        const auto& player = avatar->playerDetail();
        // Done before anybody is sent out, so that a place freed here can be filled in the same
        // pass.
        if (player && !friends.isFriendByRoleId(player->id())) avatar->leave();
    }
    std::vector<PlayerInfo> known;
    for (const FriendEntry& entry : friends.friends()) known.push_back(entry.PlayerBaseInfo);
    sendOneOut(known, EFormationTip::Friend, friendAvatar_);
    // While there are no recommendations the list is empty: no new stranger is drawn, but one who
    // already has a place still walks.
    sendOneOut(friends.FriendsRecommendAckData.value_or(std::vector<PlayerInfo>()), EFormationTip::Stranger,
               recommendAvatar_);
}
