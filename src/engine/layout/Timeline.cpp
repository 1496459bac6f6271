/*
 * Plays the timeline elements of a layout on the tree of controls built from it. Each usable child
 * element becomes a track with a target, a property and keys; a Player node added below the tree
 * holds the tracks, and its tween calls show, which interpolates the keys and applies the values.
 * A player is found again by its name, so a restart puts the old one's controls back and removes
 * it before new rest positions are read.
 */
#include "engine/layout/Timeline.h"

#include "engine/layout/Words.h"

namespace engine::layout {

namespace {

/// What one control does over time.
struct Track {
    struct Key {
        float time;
        Vec2 value;
    };
    using Apply = void (*)(Node& target, Vec2 value, Vec2 rest);

    // Weak, so a track doesn't keep its control alive: one that is gone is skipped while the other
    // tracks go on.
    std::weak_ptr<Node> target;
    Vec2 rest;  ///< its place in the layout
    Apply apply = nullptr;
    std::vector<Key> keys;

    // Needs at least one key, which playTimeline checks before it adds a track. Before the first
    // key and after the last the value holds still.
    Vec2 valueAt(float time) const {
        const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
        if (next == keys.begin()) return keys.front().value;
        if (next == keys.end()) return keys.back().value;
        const Key& before = *std::prev(next);
        // With keys 0:0.7 and 0.12:1.05, time 0.06 is halfway, so the value is 0.7 + 0.35 * 0.5 =
        // 0.875.
        return before.value +
               (next->value - before.value) * ((time - before.time) / (next->time - before.time));
    }
};

// Only "move" builds on the rest position; the others set absolute values. "show" is interpolated
// like the rest, so keys 0:0 1:1 make the control visible from 0.5 on.
const std::map<std::string_view, Track::Apply> kProperties = {
    {"move", [](Node& target, Vec2 value, Vec2 rest) { target.setPosition(rest + value); }},
    {"scale", [](Node& target, Vec2 value, Vec2) { target.setScale(value.x, value.y); }},
    {"turn", [](Node& target, Vec2 value, Vec2) { target.setRotation(value.x); }},
    {"opacity", [](Node& target, Vec2 value, Vec2) { target.setOpacity(static_cast<int>(value.x)); }},
    {"show", [](Node& target, Vec2 value, Vec2) { target.setVisible(value.x >= 0.5F); }},
};

/// "0:0.7 0.12:1.05 0.2:1": times and values, which may have an x and a y.
std::vector<Track::Key> readKeys(std::string_view text) {
    std::vector<Track::Key> keys;
    for (const auto word : splitWords(text, ' ')) {
        if (word.empty()) continue;
        const auto halves = splitWords(word, ':');
        // A single value is both front and back: "1.05" gives x and y 1.05, "1,2" gives x 1 and y
        // 2.
        const auto values = splitWords(halves.back());
        const auto time = readNumber(halves.front());
        const auto x = readNumber(values.front());
        const auto y = readNumber(values.back());
        // Times must strictly rise: valueAt searches the keys by time and divides by the gap
        // between neighbours.
        const bool inOrder = keys.empty() || (time && *time > keys.back().time);
        // One bad word gives up the whole list, and playTimeline then refuses the track.
        if (halves.size() != 2 || !time || !x || !y || !inOrder) return {};
        keys.push_back({*time, {*x, *y}});
    }
    return keys;
}

/// A running timeline, which lives below the tree that it moves.
class Player : public Node {
public:
    void add(Track track) { tracks_.push_back(std::move(track)); }
    void start(bool loops) {
        float length = 0;
        for (const Track& track : tracks_) length = std::max(length, track.keys.back().time);
        // Puts the controls at their first keys at once, ahead of the tween.
        show(0);
        auto play = tween(length, 0, length, [this](double time) { show(static_cast<float>(time)); });
        // A single run ends by removing the player and leaves the controls at their last values.
        run(loops ? forever(std::move(play)) : sequence(std::move(play), removeNode()));
    }
    // Without this, a restart in the middle of a "move" would take the shifted position for the
    // rest position, and the control would drift further each time.
    void putBack() {
        for (const Track& track : tracks_) {
            if (const auto target = track.target.lock()) target->setPosition(track.rest);
        }
    }

private:
    void show(float time) {
        for (const Track& track : tracks_) {
            if (const auto target = track.target.lock())
                track.apply(*target, track.valueAt(time), track.rest);
        }
    }
    std::vector<Track> tracks_;
};

}  // namespace

bool playTimeline(const Source& source, std::string_view name, Node& tree) {
    const auto timeline = source.root().find_child([&](pugi::xml_node node) {
        return std::string_view(node.name()) == "timeline" && node.attribute("name").value() == name;
    });
    if (!timeline) return false;

    const std::string playerName = fmt::format("timeline.{}", name);
    if (auto* running = tree.find<Player>(playerName)) {
        running->putBack();
        running->remove();
    }
    auto player = make<Player>();
    player->setName(playerName);
    for (const auto element : timeline.children()) {
        Node* target = tree.find(element.attribute("of").value());
        const auto property = kProperties.find(element.name());
        auto keys = readKeys(element.attribute("keys").value());
        if (target && property != kProperties.end() && !keys.empty()) {
            // The position is read here, before start moves anything, so several tracks on one
            // control share the same rest.
            player->add({target->weak(), target->position(), property->second, std::move(keys)});
        } else {
            source.complain(element, "a track needs a known property, a control and keys in order of time");
        }
    }
    tree.addChild(player);
    player->start(timeline.attribute("loop").as_bool());
    return true;
}

void playAutomaticTimelines(const Source& source, Node& tree) {
    for (const auto timeline : source.root().children("timeline")) {
        if (timeline.attribute("auto").as_bool())
            playTimeline(source, timeline.attribute("name").value(), tree);
    }
}

}  // namespace engine::layout
