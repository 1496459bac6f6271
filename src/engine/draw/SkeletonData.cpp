#include "engine/draw/SkeletonData.h"

#include <fnmatch.h>

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>
#include <sstream>
#include <unordered_map>

#include "engine/draw/StandIns.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace engine {

namespace json = boost::json;

namespace {

const std::string kFolder = "ui/skeleton/";

std::string readFile(const std::string& path) { return platform::readFile(path).value_or(""); }

json::value parse(std::string_view text, std::string_view name) {
    boost::system::error_code failed;
    json::value file = json::parse({text.data(), text.size()}, failed);
    if (!failed) return file;
    platform::logError("Skeleton {}: {}", name, failed.message());
    return json::object();
}

/// A file of ui/skeleton, read once, for many figures are made of the same few; null when there is none.
const json::value& fileNamed(const std::string& name) {
    // References into this map survive later insertions, which matters because reading one file
    // can fetch others while the first is still in use.
    static std::unordered_map<std::string, json::value> files;
    const auto [place, isNew] = files.try_emplace(name);
    if (isNew)
        if (const std::string text = readFile(kFolder + name + ".json"); !text.empty())
            place->second = parse(text, name);
    return place->second;
}

// Eases in and out: 0, 0.5 and 1 stay as they are, while 0.25 becomes 0.0625 * 2.5 = 0.156.
float smooth(float share) { return share * share * (3 - 2 * share); }
Vec2 mix(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }
float mix(float from, float to, float share) { return from + (to - from) * share; }

// --- reading: whatever is missing or of another type counts as 0 ------------------------------------------

const json::array& listIn(const json::value& value) {
    // Static, because a reference to it is handed out.
    static const json::array none;
    const auto* list = value.if_array();
    return list ? *list : none;
}
const json::object& membersIn(const json::value& value) {
    static const json::object none;
    const auto* members = value.if_object();
    return members ? *members : none;
}
const json::value& memberOf(const json::value& record, std::string_view name) {
    static const json::value none;
    const auto* member = membersIn(record).if_contains(name);
    return member ? *member : none;
}
float numberIn(const json::value& value, float otherwise = 0) {
    boost::system::error_code failed;
    const auto number = value.to_number<double>(failed);
    return failed ? otherwise : static_cast<float>(number);
}
float numberAt(const json::array& list, std::size_t place) {
    return place < list.size() ? numberIn(list[place]) : 0;
}
Vec2 pointIn(const json::value& value) { return {numberAt(listIn(value), 0), numberAt(listIn(value), 1)}; }
std::string textIn(const json::value& value) {
    const auto* text = value.if_string();
    return text ? std::string(*text) : std::string();
}

// A key is a list of share and one or two numbers: [0.5, 10, 20] means (10, 20) halfway through.
// Turns and fades use just the first number, so the second may be missing.
KeyTrack readKeys(const json::value& value) {
    KeyTrack track;
    for (const auto& key : listIn(value))
        track.keys.push_back(
            {numberAt(listIn(key), 0), {numberAt(listIn(key), 1), numberAt(listIn(key), 2)}});
    // Stable, since two keys with the same share make a jump, and their order in the file tells
    // which value comes before it and which after.
    std::ranges::stable_sort(track.keys, {}, &KeyTrack::Key::share);
    return track;
}

// Fills one SkeletonData from one file. Bones are referred to by their index, so they are only
// ever appended, and each has to be read before whatever names it.
class Reader {
public:
    Reader(SkeletonData& data, std::string_view name, int depth = 0)
        : data_(data), name_(name), depth_(depth) {}

    void read(const json::value& file) {
        // Replaces everything, so it has to come first. The bones and parts below are then added
        // to those taken over, and motions of the same name replace them.
        if (const std::string like = textIn(memberOf(file, "like")); !like.empty()) data_ = other(like);
        for (const auto& bone : listIn(memberOf(file, "bones"))) readBone(bone);
        for (const auto& part : listIn(memberOf(file, "parts"))) readPart(part);
        for (const auto& [animation, motion] : membersIn(memberOf(file, "animations")))
            readMotion(animation, motion);
        // Waits until all motions are read, so an animation may name one that stands further down
        // in the file. The motion is copied; a name that isn't found is passed over.
        for (const auto& [animation, same] : same_)
            if (const auto found = data_.motions.find(same); found != data_.motions.end())
                data_.motions.insert_or_assign(animation, found->second);
        // Last, because pieces are added to a motion, which has to be there by now.
        for (const auto& piece : listIn(memberOf(file, "pieces"))) readPiece(piece);
    }

private:
    /// Another file, with the pictures of this one's owner.
    SkeletonData other(const std::string& file) const {
        // The first file has depth 0, so files nest up to four deep below it. A file that leads
        // back to itself ends here with a log line and an empty skeleton.
        constexpr int kDeepest = 4;
        SkeletonData data;
        if (fileNamed(file).is_null())
            platform::logError("Skeleton {}: there is no file {}", name_, file);
        else if (depth_ < kDeepest)
            Reader(data, name_, depth_ + 1).read(fileNamed(file));
        else
            platform::logError("Skeleton {}: {} is made of itself", name_, file);
        return data;
    }

    void readPiece(const json::value& value) {
        const SkeletonData piece = other(textIn(memberOf(value, "file")));
        // A file that couldn't be read comes back without motions and ends here, too.
        if (data_.bones.empty() || data_.motions.empty() || piece.motions.empty()) return;
        // Each entry is start in seconds, x, y and, if wanted, size: [0.5, 10, 0, 2] plays the
        // piece after half a second, twice as large. One piece can play several times, each time
        // with bones of its own.
        for (const auto& time : listIn(memberOf(value, "plays"))) {
            const json::array& numbers = listIn(time);
            const float size = numbers.size() > 3 ? numberAt(numbers, 3) : 1;
            addPiece(piece, numberAt(numbers, 0), {numberAt(numbers, 1), numberAt(numbers, 2)}, size);
        }
    }

    /// Hangs the piece on a bone of its own, which shows only while the piece plays.
    void addPiece(const SkeletonData& piece, float start, Vec2 at, float size) {
        Motion& whole = data_.motions.begin()->second;
        const Motion& played = piece.motions.begin()->second;
        // Turns a share of the piece into one of the whole motion: a piece of 0.5 seconds that
        // starts at 1 in a motion of 2 seconds runs from 0.5 to 0.75. A piece that outlasts the
        // motion gets shares above 1, which pose never reaches.
        const auto shareOf = [&](float own) {
            return static_cast<float>((start + own * played.seconds) / whole.seconds);
        };
        const std::size_t holder = data_.bones.size(), first = holder + 1;
        data_.bones.push_back({"", 0, at});
        BoneMotion held{holder, {}, {}, {}, {}};
        // A negative size mirrors the piece from side to side without turning it upside down: -2
        // gives (-2, 2).
        held.scale.keys = {{0, {size, std::abs(size)}}};
        // Two jumps made of keys with equal shares. With 0.5 and 0.75 the bone is hidden before
        // 0.5, shown from 0.5 on, and hidden again from 0.75, as the later of two equal keys
        // counts. The order of these four must stay.
        held.fade.keys = {
            {shareOf(0), {0, 0}}, {shareOf(0), {1, 0}}, {shareOf(1), {1, 0}}, {shareOf(1), {0, 0}}};
        whole.bones.push_back(std::move(held));

        for (std::size_t i = 0; i < piece.bones.size(); ++i) {
            SkeletonData::Bone& bone = data_.bones.emplace_back(piece.bones[i]);
            // A bone that is its own parent is a root and goes onto the holder; the others keep
            // their parent, moved by as many places as the bones were. With the holder at 5, a
            // root gets parent 5, and a child of the piece's bone 0 gets parent 6.
            bone.parent = bone.parent == i ? holder : first + bone.parent;
        }
        for (const SkeletonData::Part& part : piece.parts) data_.parts.emplace_back(part).bone += first;
        // A copy, as its bone and shares are changed for this one play.
        for (BoneMotion moved : played.bones) {
            moved.bone += first;
            for (KeyTrack* track : {&moved.move, &moved.turn, &moved.scale, &moved.fade})
                for (KeyTrack::Key& key : track->keys) key.share = shareOf(key.share);
            whole.bones.push_back(std::move(moved));
        }
    }

    /// The last bone for a name that no bone bears, after a warning.
    std::size_t boneNamed(std::string_view bone) const {
        const auto found = std::ranges::find(data_.bones, bone, &SkeletonData::Bone::name);
        if (found == data_.bones.end())
            platform::logWarning("Skeleton {}: no bone {} above its use", name_, bone);
        // Needs at least one bone, or the subtraction would wrap around; the callers check that
        // first.
        return std::min<std::size_t>(found - data_.bones.begin(), data_.bones.size() - 1);
    }

    void readBone(const json::value& value) {
        // Its own index as parent marks a root, and stays if the file names no parent.
        SkeletonData::Bone bone{textIn(memberOf(value, "name")), data_.bones.size(),
                                pointIn(memberOf(value, "at")), numberIn(memberOf(value, "turn")),
                                memberOf(value, "free") == json::value(true)};
        const std::string parent = textIn(memberOf(value, "parent"));
        // The bone itself isn't in the list yet, so a parent found here has a lower index than its
        // child.
        if (!parent.empty() && !data_.bones.empty()) bone.parent = boneNamed(parent);
        data_.bones.push_back(std::move(bone));
    }

    void readPart(const json::value& value) {
        if (data_.bones.empty()) return;
        std::string picture = textIn(memberOf(value, "picture"));
        if (const auto star = picture.find('*'); star != picture.npos)
            picture.replace(star, 1, picture.starts_with("effect/") ? standIns().effectHue(name_) : name_);
        data_.parts.push_back({boneNamed(textIn(memberOf(value, "bone"))),
                               TextureCache::instance().get(picture), pointIn(memberOf(value, "joint")),
                               memberOf(value, "light") == json::value(true)});
    }

    void readMotion(std::string_view animation, const json::value& value) {
        // Text in place of an object names the animation that this one equals; read resolves it
        // once all are known.
        if (value.is_string()) {
            same_[std::string(animation)] = textIn(value);
            return;
        }
        Motion motion;
        // Never 0, because pose and addPiece divide by it.
        motion.seconds = std::max(0.01f, numberIn(memberOf(value, "seconds"), 1));
        motion.strike = numberIn(memberOf(value, "strike"));
        for (const auto& [bone, tracks] : membersIn(value))
            if (tracks.is_object() && !data_.bones.empty())
                motion.bones.push_back(
                    {boneNamed(bone), readKeys(memberOf(tracks, "move")), readKeys(memberOf(tracks, "turn")),
                     readKeys(memberOf(tracks, "scale")), readKeys(memberOf(tracks, "fade"))});
        data_.motions.insert_or_assign(std::string(animation), std::move(motion));
    }

    SkeletonData& data_;
    std::string_view name_;
    int depth_;                                ///< of files within files
    std::map<std::string, std::string> same_;  ///< animations that are others under another name
};

// --- stand-ins --------------------------------------------------------------------------------------------

/// The rows of a small table without quotes: pattern first, the heading left out.
std::vector<std::vector<std::string>> readRows(const std::string& file) {
    std::vector<std::vector<std::string>> rows;
    std::istringstream lines(readFile(file));
    for (std::string line; std::getline(lines, line);) {
        std::vector<std::string> cells;
        std::istringstream row(line);
        for (std::string cell; std::getline(row, cell, ',');) cells.push_back(cell);
        // Blank lines and lines with a single cell don't count, so the heading is the first line
        // with two cells or more.
        if (cells.size() > 1) rows.push_back(std::move(cells));
    }
    if (!rows.empty()) rows.erase(rows.begin());
    return rows;
}

bool matches(const std::string& pattern, const std::string& path) {
    return fnmatch(pattern.c_str(), path.c_str(), 0) == 0;
}

/// Effects of a kind look alike but not the same: a path without a row of its own gets one of these.
std::string standInFor(const std::string& basePath, const std::string& name) {
    static const auto rows = readRows(kFolder + "standins.csv");
    // The first row that fits wins, so narrow patterns have to stand above wide ones. A third cell
    // limits the row to names of that stance.
    for (const auto& row : rows)
        if (matches(row[0], basePath) && (row.size() < 3 || row[2] == standIns().stance(name))) return row[1];
    static constexpr const char* kEffects[] = {"burst", "ring", "slash", "aura"};
    // The hash gives a path the same effect each time it is asked for while the program runs.
    return kEffects[std::hash<std::string>()(basePath) % std::size(kEffects)];
}

void applyLengths(SkeletonData& data, const std::string& basePath) {
    static const auto rows = readRows(kFolder + "lengths.csv");
    for (const auto& row : rows) {
        if (row.size() < 3 || !matches(row[0], basePath)) continue;
        const Motion* alike = data.motion(row[1]);
        if (!alike) continue;
        // Copied before the change, since the motion found may be shared by other names.
        Motion motion = *alike;
        // A cell that isn't a number reads as 0 and ends up as 0.01, so the length can be divided
        // by.
        motion.seconds = std::max(0.01, std::atof(row[2].c_str()));
        data.motions.insert_or_assign(row[1], std::move(motion));
    }
}

std::unordered_map<std::string, std::shared_ptr<const SkeletonData>> g_skeletons;

}  // namespace

Pose mix(const Pose& from, const Pose& to, float share) {
    // Bones that `from` doesn't have stay as they are in `to`. Turns are mixed as plain numbers,
    // without looking for the shorter way round.
    Pose mixed = to;
    for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i)
        mixed[i] = {mix(from[i].move, to[i].move, share), mix(from[i].turn, to[i].turn, share),
                    mix(from[i].scale, to[i].scale, share), mix(from[i].shown, to[i].shown, share)};
    return mixed;
}

Vec2 KeyTrack::at(float share) const {
    // Needs at least one key. Finds the first key after the share, so the two keys used below
    // differ in share and the division can't be by 0. Between 0 at share 0 and 10 at share 0.5, a
    // share of 0.125 is a quarter of the way and gives 1.56.
    const auto next = std::ranges::upper_bound(keys, share, {}, &Key::share);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& last = next[-1];
    return mix(last.value, next->value, smooth((share - last.share) / (next->share - last.share)));
}

const Motion* SkeletonData::motion(std::string_view animation) const {
    const auto found = motions.find(animation);
    if (found != motions.end()) return &found->second;
    if (!isStandIn || motions.empty()) return nullptr;
    const Motion* longest = &motions.begin()->second;
    std::size_t length = 0;
    for (const auto& [name, motion] : motions)
        if (name.size() > length && animation.starts_with(name)) longest = &motion, length = name.size();
    return longest;
}

Pose SkeletonData::pose(const Motion& motion, double time) const {
    Pose pose(bones.size());
    // Time before the start or past the end holds the first or last pose; whoever wants a loop has
    // to wrap the time beforehand.
    const float share = static_cast<float>(std::clamp(time / motion.seconds, 0.0, 1.0));
    for (const BoneMotion& moved : motion.bones) {
        BonePose& bone = pose[moved.bone];
        // A track without keys leaves the bone's default, and `at` couldn't read an empty one.
        if (!moved.move.keys.empty()) bone.move = moved.move.at(share);
        if (!moved.turn.keys.empty()) bone.turn = moved.turn.at(share).x;
        if (!moved.scale.keys.empty()) bone.scale = moved.scale.at(share);
        if (!moved.fade.keys.empty()) bone.shown = moved.fade.at(share).x;
    }
    return pose;
}

void dropUnusedSkeletons() {
    // A count of 1 means that nothing but this store holds the skeleton.
    std::erase_if(g_skeletons, [](const auto& skeleton) { return skeleton.second.use_count() == 1; });
}

SkeletonData readSkeleton(std::string_view text, std::string_view name) {
    SkeletonData data;
    // Empty text gives an empty skeleton without an error in the log. The result isn't stored.
    if (!text.empty()) Reader(data, name).read(parse(text, name));
    return data;
}

std::shared_ptr<const SkeletonData> loadSkeleton(const std::string& basePath) {
    auto& data = g_skeletons[basePath];
    if (data) return data;
    // Without a slash rfind gives npos, and adding 1 makes that 0, so the whole path is the name.
    const std::string name = basePath.substr(basePath.rfind('/') + 1);
    const bool isStandIn = fileNamed(name).is_null();
    SkeletonData read;
    Reader(read, name).read(fileNamed(isStandIn ? standInFor(basePath, name) : name));
    read.isStandIn = isStandIn;
    if (isStandIn) applyLengths(read, basePath);
    return data = std::make_shared<const SkeletonData>(std::move(read));
}

}  // namespace engine
