/*
 * Turns a figure's JSON into `SkeletonData` and checks it on the way. `Decode` parses the bytes
 * and gives the root to a `Reader`, which reads bones, skins, slots and animations in this order,
 * because each looks up names in what was read before. Values travel as `Item`, which knows its
 * path in the file. The first fault throws a `Problem`, which `Decode` turns into its error, so a
 * half-read figure never gets out.
 */
#include "engine/draw/SkeletonData.h"

#include "engine/base/FindOrNull.h"
#include "engine/data/AssetArchive.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"

#include <fmt/format.h>

namespace orvane {
namespace {

// Every key has all bones, and every skin all pictures. The sample's figures have up to 25 bones and 60 keys.
constexpr std::size_t longestList = 256;
// A key stores a pose for every bone, so with 256 bones this allows 256,000 poses.
constexpr std::size_t mostKeys = 1000; // Of all animations.

// Thrown by `Item::Fail` and caught in `Decode`.
struct Problem {
    std::string text;
};

// A value of the file that knows where it stands, to say so when it is wrong.
class Item {
public:
    // Keeps only a pointer, so the parsed document must outlive every item made from it.
    Item(const JsonValue& value, std::string place) : value(&value), place(std::move(place)) {}

    [[noreturn]] void Fail(std::string_view what) const { throw Problem{fmt::format("{}: {}", place, what)}; }

    explicit operator bool() const { return !value->IsNull(); }
    bool IsText() const { return value->Is<std::string>(); }
    bool IsNumber() const { return value->IsNumber(); }
    // The path grows with each step, as in "bones.arm.at[0]"; the root's is empty and gets no dot.
    Item operator[](std::string_view key) const {
        return {(*value)[key], fmt::format("{}{}{}", place, place.empty() ? "" : ".", key)};
    }
    Item At(std::size_t index) const { return {(*value)[index], fmt::format("{}[{}]", place, index)}; }

    // The limit also keeps an event's number within the range of `int` when it is converted.
    float Number() const {
        if (!IsNumber() || std::abs(value->Number()) > 1e9) Fail("a number is expected");
        return float(value->Number());
    }
    // The fallback stands in only for an absent value; one of the wrong kind still fails.
    float NumberOr(float fallback) const { return *this ? Number() : fallback; }
    std::string Text() const {
        if (!IsText()) Fail("a text is expected");
        return std::string(value->Text());
    }

    // An absent list or object is an empty one.
    std::vector<Item> Elements() const {
        if (*this && !value->Is<JsonValue::List>()) Fail("a list is expected");
        // Checked before anything is built from the list.
        CheckLength(value->Elements().size());
        std::vector<Item> elements;
        for (std::size_t index = 0; index < value->Elements().size(); ++index) elements.push_back(At(index));
        return elements;
    }
    std::vector<std::pair<std::string, Item>> Members() const {
        if (*this && !value->Is<JsonValue::Object>()) Fail("an object is expected");
        CheckLength(value->Members().size());
        std::vector<std::pair<std::string, Item>> members;
        for (const auto& member : value->Members()) members.emplace_back(member.first, (*this)[member.first]);
        return members;
    }

private:
    void CheckLength(std::size_t length) const {
        if (length > longestList) Fail(fmt::format("there are more than {}", longestList));
    }

    const JsonValue* value;
    std::string place;
};

// The file counts as a drawing does, y down and degrees clockwise; the engine the other way round.
class Reader {
public:
    Reader(const Item& root, const AssetArchive& archive) : root(root), archive(archive) {}

    // Good for one call, since it moves the data out at the end. The origin comes first, because
    // `Place` subtracts it from every position.
    SkeletonData Read() {
        origin = {root["origin"].At(0).NumberOr(0), root["origin"].At(1).NumberOr(0)};
        // A bone is added only after its parent has been looked up, so the parent must be an
        // earlier one. This rules out circles and lets `Skeleton::PlaceBones` go through the bones
        // once.
        for (const auto& [name, bone] : root["bones"].Members())
            data.bones.push_back(
                {name, bone["parent"] ? BoneNamed(bone["parent"].Text(), bone) : -1, Place(bone["at"])});
        if (data.bones.empty()) root["bones"].Fail("a skeleton needs a bone");
        ReadSkins();
        for (const Item& slot : root["slots"].Elements()) data.slots.push_back(ReadSlot(slot));
        for (const auto& [name, animation] : root["animations"].Members())
            data.animations.push_back(ReadAnimation(name, animation));
        return std::move(data);
    }

private:
    using Animation = SkeletonAnimation;

    // With the origin at (100, 400), the file's [130, 250] becomes (30, 150).
    Vec2 Place(const Item& list, std::size_t first = 0) const {
        return {list.At(first).Number() - origin.x, origin.y - list.At(first + 1).Number()};
    }

    // Searches only what has been read up to now, hence "so far" in the message. The index is the
    // distance from the start of the vector.
    template <class Named>
    static int IndexOf(const std::vector<Named>& all, std::string_view name, std::string_view kind, const Item& where) {
        const Named* found = FindOrNull(all, name, &Named::name);
        if (!found) where.Fail(fmt::format("there is no {} \"{}\" so far", kind, name));
        return int(found - all.data());
    }
    int BoneNamed(std::string_view name, const Item& where) const { return IndexOf(data.bones, name, "bone", where); }
    // An empty name stands for no picture, so a key can hide a slot by showing "".
    int PictureNamed(std::string_view name, const Item& where) const {
        return name.empty() ? -1 : IndexOf(pictures, name, "picture", where);
    }

    // `pictures` and the default skin grow side by side, so one index serves both. Every other
    // skin starts as a copy of the default and replaces single entries, which keeps the numbers
    // the same in all of them.
    void ReadSkins() {
        data.skins.push_back({"default"});
        for (const auto& [name, picture] : root["pictures"].Members()) {
            pictures.push_back({name});
            data.skins.front().pictures.push_back(ReadPicture(picture));
        }
        for (const auto& [name, changes] : root["skins"].Members()) {
            SkeletonData::Skin skin{name, data.skins.front().pictures};
            for (const auto& [replaced, picture] : changes.Members())
                skin.pictures[IndexOf(pictures, replaced, "picture", picture)] = ReadPicture(picture);
            data.skins.push_back(std::move(skin));
        }
    }

    // A list of the sprite's name and the x and y of its corner, hence the 1 for `Place`.
    SkeletonData::Picture ReadPicture(const Item& picture) const {
        const std::string name = picture.At(0).Text();
        const SpritePtr own = archive.Get<Sprite>(name);
        return {own ? own : Sprite::Named(name), Place(picture, 1)};
    }

    // A plain text such as "arm" makes a slot of that name on the bone "arm" with the picture
    // "arm". In an object, bone and picture fall back to the slot's name in the same way, while an
    // empty picture leaves the slot bare at first.
    SkeletonData::Slot ReadSlot(const Item& slot) const {
        const std::string name = (slot.IsText() ? slot : slot["name"]).Text();
        const auto named = [&](std::string_view key) { return slot[key] ? slot[key].Text() : name; };
        return {name, BoneNamed(named("bone"), slot), PictureNamed(named("picture"), slot)};
    }

    // Absent means no movement, and a number is a rotation alone. A list holds rotation, x, y,
    // width and height, of which only the first is required; height follows width. So [10, 5, 3,
    // 2] gives rotation -10, offset (5, -3) and scale (2, 2).
    static BonePose ReadBonePose(const Item& pose) {
        if (!pose || pose.IsNumber()) return {.rotation = -pose.NumberOr(0)};
        const float width = pose.At(3).NumberOr(1);
        return {-pose.At(0).Number(),
                {pose.At(1).NumberOr(0), -pose.At(2).NumberOr(0)},
                {width, pose.At(4).NumberOr(width)}};
    }

    // Bones that the pose does not name keep what they have.
    void AddPose(Animation::Key& key, const Item& pose, float amount) const {
        for (const auto& [name, bone] : pose.Members())
            key.bones[BoneNamed(name, bone)].Add(ReadBonePose(bone), amount);
    }

    Animation::Key ReadKey(const Item& item) const {
        Animation::Key key{.time = item["time"].Number(), .bones = std::vector<BonePose>(data.bones.size())};
        if (item["ease"]) {
            // In the order of `Ease`, since the position found here becomes the enum's value.
            constexpr std::string_view names[] = {"smooth", "linear", "in", "out", "step"};
            const auto* found = std::ranges::find(names, item["ease"].Text());
            if (found == std::end(names)) item["ease"].Fail("this is no known ease");
            key.ease = Animation::Ease(found - names);
        }
        if (item["pose"]) {
            // A shared pose comes first, and the key's own bones add to it instead of replacing
            // it. An arm at 40 with an amount of 0.5, and 10 of its own, ends at -30.
            const Item pose = root["poses"][item["pose"].Text()];
            if (!pose) item["pose"].Fail("there is no such pose");
            AddPose(key, pose, item["amount"].NumberOr(1));
        }
        AddPose(key, item["bones"], 1);
        for (const auto& [slot, picture] : item["show"].Members())
            key.swaps.push_back({IndexOf(data.slots, slot, "slot", picture), PictureNamed(picture.Text(), picture)});
        return key;
    }

    Animation ReadAnimation(const std::string& name, const Item& item) {
        Animation animation{name, item["duration"].Number()};
        // Playing divides by the duration. The limit also bounds the loop in `Skeleton::Advance`:
        // its longest step of 10 s makes about 1000 passes at most.
        if (animation.duration < 0.01f) item["duration"].Fail("this is too short");
        // Playback finds keys and events by binary search, so their times must not fall. Equal
        // times are allowed; of two such keys the later one counts from that moment on, which
        // makes a jump.
        const auto checkTime = [&](const Item& timed, const auto& earlier) {
            const float time = timed["time"].Number();
            if (time < (earlier.empty() ? 0 : earlier.back().time) || time > animation.duration)
                timed["time"].Fail("times must rise and lie within the duration");
        };
        for (const Item& key : item["keys"].Elements()) {
            checkTime(key, animation.keys);
            // Counted over all animations of the figure, as `keyCount` is not reset between them.
            if (++keyCount > mostKeys) key.Fail(fmt::format("there are more than {} keys", mostKeys));
            animation.keys.push_back(ReadKey(key));
        }
        for (const Item& event : item["events"].Elements()) {
            checkTime(event, animation.events);
            // An event without a name goes by its text.
            const std::string text = event["string"] ? event["string"].Text() : "";
            animation.events.push_back({event["name"] ? event["name"].Text() : text, event["time"].Number(), text,
                                        int(event["int"].NumberOr(0)), event["float"].NumberOr(0)});
        }
        // The spin changes its sign like every angle of the file; the swing has already been
        // turned by `ReadBonePose`.
        for (const auto& [bone, wave] : item["waves"].Members())
            animation.waves.push_back({BoneNamed(bone, wave), ReadBonePose(wave["swing"]), wave["cycles"].NumberOr(1),
                                       wave["lag"].NumberOr(0), -wave["spin"].NumberOr(0)});
        return animation;
    }

    // Gives the names a `name` member, which `IndexOf` needs.
    struct PictureName {
        std::string name;
    };

    const Item root;
    const AssetArchive& archive;
    Vec2 origin;
    std::vector<PictureName> pictures;
    SkeletonData data;
    std::size_t keyCount = 0;
};

} // namespace

// `json` stays alive until the reader is done, as the items point into it. Only a `Problem`
// becomes an error here; other exceptions pass through.
std::expected<std::shared_ptr<const SkeletonData>, std::string> SkeletonData::Decode(const AssetFile& file) {
    const auto json = FromJson<JsonValue>(file.bytes);
    if (!json) return std::unexpected(fmt::format("{}: {}", file.path, json.error()));
    try {
        return std::make_shared<const SkeletonData>(Reader(Item(*json, ""), *file.archive).Read());
    } catch (const Problem& problem) {
        return std::unexpected(fmt::format("{}: {}", file.path, problem.text));
    }
}

// The result points into this object, so whoever keeps it must keep the data as well.
const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
    return FindOrNull(animations, name, &SkeletonAnimation::name);
}

const SkeletonData::Skin* SkeletonData::FindSkin(std::string_view name) const {
    return FindOrNull(skins, name, &Skin::name);
}

} // namespace orvane
