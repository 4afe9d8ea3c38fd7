/*
 * Turns the text form of a skeleton into SkeletonData, with names replaced by numbers.
 * `readSkeleton` parses the file, fetches its atlas and hands both to `makeSkeletonData`, which
 * adds bones, slots, skins and animations in an order that lets each find what it names. Whatever
 * doesn't fit throws std::runtime_error; `readSkeleton` logs it and returns nullptr, while other
 * callers of `makeSkeletonData` get the exception.
 */
#include "engine/motion/skeleton/SkeletonText.h"

#include <algorithm>
#include <stdexcept>

#include "engine/assets/AssetSource.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"

namespace engine {

namespace {

using Moves = SkeletonAnimation::Moves;

// In the order of Moves.
constexpr std::array<std::string_view, 10> CHANNELS{"x",   "y",     "turn", "scaleX", "scaleY",
                                                    "red", "green", "blue", "alpha",  "shows"};

// Turns the -1 of the find methods into an error that names what was looked for.
int known(int place, const std::string& what) {
    if (place < 0) throw std::runtime_error("there is no " + what);
    return place;
}

glm::vec2 pointOf(const std::array<float, 2>& pair) {
    return {pair[0], pair[1]};
}

float numberOf(const JsonValue& value) {
    const auto number = parseDouble(value.text());
    if (!number) throw std::runtime_error("a number expected, not " + writeJson(value));
    return static_cast<float>(*number);
}

// Pictures get their numbers as they come up.
int pictureOf(SkeletonData& data, const std::string& slotAndName) {
    // A text such as "hat/" has no picture behind the slash and stands for showing nothing.
    if (slotAndName.ends_with('/')) return -1;
    const auto place = std::ranges::find(data.pictures, slotAndName) - data.pictures.begin();
    // A new picture goes to the end, so numbers already given out stay right: with three known,
    // the next gets 3.
    if (place == std::ssize(data.pictures)) data.pictures.push_back(slotAndName);
    return static_cast<int>(place);
}

void addBone(SkeletonData& data, const std::string& name, const SkeletonText::Bone& bone) {
    const int parent =
        bone.parent.empty() ? -1 : known(data.findBone(bone.parent), "earlier bone " + bone.parent);
    data.bones.push_back({name, parent, {pointOf(bone.at), bone.turn, pointOf(bone.scale)}, bone.lag});
}

void addSlot(SkeletonData& data, const std::string& name, const SkeletonText::Slot& slot) {
    const auto [red, green, blue, alpha] = slot.colour;
    data.slots.push_back({name,
                          known(data.findBone(slot.bone), "bone " + slot.bone),
                          {red, green, blue, alpha},
                          pictureOf(data, name + "/" + slot.shows)});
}

Attachment attachmentOf(const SkeletonText::Picture& picture, const Atlas& atlas) {
    const AtlasFrame* frame = atlas.find(picture.sprite);
    if (!frame) throw std::runtime_error("there is no sprite " + picture.sprite);
    const glm::vec2 middle = pointOf(picture.at), half = frame->size / 2.f;
    // The picture's point is the middle of the sprite: one of 4 by 6 at (10, 0) reaches from (8,
    // -3) to (12, 3).
    return {middle - half, middle + half, frame->uvMin, frame->uvMax};
}

SkeletonAnimation::Channel channelOf(SkeletonData& data, const std::string& name,
                                     const SkeletonText::Keys& keys) {
    // Splits at the last dot, so names may hold dots themselves: "arm.left.turn" is the turn of
    // "arm.left".
    const size_t dot = name.rfind('.');
    const std::string target = name.substr(0, dot);
    const auto kind = std::ranges::find(CHANNELS, name.substr(dot + 1));
    // A channel without keys is refused because Channel::at and addAnimation read its first and
    // last key unasked.
    if (kind == CHANNELS.end() || keys.empty()) throw std::runtime_error(name + " can't be moved");

    // The place in CHANNELS is the value in Moves, "scaleX" being 3 in both, so the two lists must
    // change together.
    const auto moves = static_cast<Moves>(kind - CHANNELS.begin());
    // What comes before Red belongs to bones; colours and pictures belong to slots.
    const int place = moves < Moves::Red ? known(data.findBone(target), "bone " + target)
                                         : known(data.findSlot(target), "slot " + target);
    SkeletonAnimation::Channel channel{moves, place, {}};
    // A picture's number is kept as a float like any other value, and is turned back into an int
    // when it is written to the pose.
    for (const auto& [time, value] : keys)
        channel.keys.push_back({numberOf(time), moves == Moves::Picture
                                                    ? pictureOf(data, target + "/" + value.text())
                                                    : numberOf(value)});
    // Channel::at needs this order. Keys of equal time stay as they were in the text, and from
    // that time on the last of them counts.
    std::ranges::stable_sort(channel.keys, {}, &SkeletonAnimation::Key::time);
    return channel;
}

void addAnimation(SkeletonData& data, const std::string& name, const SkeletonText::Animation& text) {
    SkeletonAnimation animation{name, text.duration, {}, text.events};
    // AnimationState goes through the events with a single index, so one out of order would hold
    // up those behind it.
    std::ranges::stable_sort(animation.events, {}, &SkeletonEvent::time);
    float last = animation.events.empty() ? 0 : animation.events.back().time;
    for (const auto& [channel, keys] : text.keys)
        last =
            std::max(last, animation.channels.emplace_back(channelOf(data, channel, keys)).keys.back().time);
    // Without a duration of its own, the animation lasts until its latest key or event: with an
    // event at 0.4 and a last key at 1.2 it gets 1.2.
    if (animation.duration <= 0) animation.duration = last;
    data.animations.push_back(std::move(animation));
}

std::shared_ptr<SkeletonData> readSkeleton(const AssetFile& file) try {
    SkeletonText text;
    const JsonResult result = readJson(file.bytes, text);
    if (!result.hasValue()) throw std::runtime_error(result.message);
    // The atlas is named relative to the folder of the skeleton. Without a slash in the file name,
    // npos + 1 wraps to 0 and the folder is empty.
    const auto atlas = file.source.get<Atlas>(file.name.substr(0, file.name.rfind('/') + 1) + text.atlas);
    if (!atlas) throw std::runtime_error("there is no atlas " + text.atlas);
    return makeSkeletonData(text, *atlas);
} catch (const std::runtime_error& error) {
    logError(file.address + ": " + error.what());
    return nullptr;
}

const AssetKind<SkeletonData> skeletons({"skeleton"}, readSkeleton);

}  // namespace

std::shared_ptr<SkeletonData> makeSkeletonData(const SkeletonText& text, const Atlas& atlas) {
    auto data = std::make_shared<SkeletonData>();
    data->scale = text.scale;
    data->material = std::make_shared<Material>(atlas.texture);
    data->material->name = text.atlas;
    for (const auto& [name, bone] : text.bones) addBone(*data, name, bone);
    for (const auto& [name, slot] : text.slots) addSlot(*data, name, slot);
    for (const auto& [name, pictures] : text.skins) {
        // The reference holds through the inner loop, which adds to `pictures` but not to `skins`.
        Skin& skin = data->skins.emplace_back(name);
        for (const auto& [place, picture] : pictures)
            skin.attachments[pictureOf(*data, place)] = attachmentOf(picture, atlas);
    }
    // Comes last because channels look up bones and slots. Their keys may still add pictures that
    // no skin has, and a pose shows nothing for those.
    for (const auto& [name, animation] : text.animations) addAnimation(*data, name, animation);
    return data;
}

}  // namespace engine
