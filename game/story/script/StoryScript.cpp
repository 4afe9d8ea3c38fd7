/*
 * Turns the text of a story into nodes that point at each other. Parse reads and checks the list,
 * then Link numbers the nodes and aims their links by tag for one audience, and CutOff takes a
 * part of the list. The links are plain pointers, so the list that owns the nodes must outlive
 * their use.
 */
#include "game/story/script/StoryScript.h"

#include <algorithm>
#include <unordered_map>

#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/userdata/ClientData.h"

namespace StoryScript {
namespace {

class Tags {
  public:
    explicit Tags(const EventNodes& nodes) {
        // try_emplace leaves an existing entry alone, so the first node with a tag stays its
        // target while the count goes up.
        for (const auto& node : nodes)
            if (!node->tag.empty()) ++bearers.try_emplace(node->tag, Bearers{node.get()}).first->second.count;
    }

    EventNode* Find(const std::string& tag) const {
        const auto found = bearers.find(tag);
        if (found == bearers.end()) {
            engine::logError("Tag:" + tag + " is not exist.");
            return nullptr;
        }
        if (found->second.count > 1) engine::logError("Tag:" + tag + " has 2 or more.(use first)");
        return found->second.first;
    }

    // Without a tag, or without a node that bears it, the link stays as it is.
    void Aim(EventNode*& link, const std::string* tag) const {
        if (!tag || tag->empty()) return;
        if (EventNode* target = Find(*tag)) link = target;
    }

  private:
    struct Bearers {
        EventNode* first;
        int count = 0;
    };
    // The keys are views of the tags inside the nodes, so the nodes must outlive this map and keep
    // their tags unchanged.
    std::unordered_map<std::string_view, Bearers> bearers;
};

// Null tells the caller to fall back on a tag that doesn't depend on gender.
const std::string* TagForGender(Gender gender, const std::string& female, const std::string& male) {
    if (gender == Gender::FEMALE && !female.empty()) return &female;
    return gender == Gender::MALE && !male.empty() ? &male : nullptr;
}

const std::string* JumpOf(const EventNode& node, const Audience& audience) {
    // This field overrules the others. With "ADULT_1" an adult audience reads on in order, while
    // the other one jumps to the tag "ADULT_1".
    if (!node.adualtTo.empty())
        return node.adualtTo.starts_with(EditionWord(audience.isAdult)) ? nullptr : &node.adualtTo;
    const std::string* tag =
        audience.gender ? TagForGender(*audience.gender, node.femaleTo, node.maleTo) : nullptr;
    return tag ? tag : &node.to;
}

const std::string* JumpOf(const EventNodeOption& choice, const Audience& audience) {
    // Null here makes Link use the choice's plain "to".
    if (!audience.gender) return nullptr;
    // Outside the adult edition the "normal" tags come first, the one for the gender before the
    // general one.
    if (!audience.isAdult) {
        if (auto* tag = TagForGender(*audience.gender, choice.normalFemaleTo, choice.normalMaleTo))
            return tag;
        if (!choice.normalTo.empty()) return &choice.normalTo;
    }
    return TagForGender(*audience.gender, choice.femaleTo, choice.maleTo);
}

}  // namespace

Audience Audience::Present() {
    const auto& profile = ClientData::instance().myProfile;
    return {ProjectConfig::isAdult, profile ? std::optional(profile->gender) : std::nullopt};
}

std::string EditionWord(bool isAdult) {
    return isAdult ? "ADULT" : "NORMAL";
}

std::optional<EventNodes> Load(const std::string& name) {
    if (const auto asset = FileManager::LoadTextAsset(name, LangMaintainData::GetLangTag()))
        return Parse(asset->text, name);
    engine::logWarning("Can't find " + name + " story");
    return std::nullopt;
}

std::optional<EventNodes> Parse(std::string_view text, const std::string& name) {
    EventNodes nodes;
    const engine::JsonResult result = engine::readJson(text, nodes);
    // A null in the list would parse, but Link dereferences every node, so such a story is refused
    // as a whole.
    if (result.hasValue() && std::ranges::count(nodes, nullptr) == 0) return nodes;
    engine::logError("The story " + name + " is no list of nodes. " + result.message);
    return std::nullopt;
}

void Link(const EventNodes& nodes, const Audience& audience) {
    const Tags tags(nodes);
    for (int i = 0; i < std::ssize(nodes); ++i) {
        EventNode& node = *nodes[i];
        node.index = i;
        tags.Aim(node.next, JumpOf(node, audience));
        // A node without a jump leads to its neighbour. The last one keeps null, which ends the
        // story.
        if (!node.next && i + 1 < std::ssize(nodes)) node.SetNext(nodes[i + 1].get());
        for (EventNodeOption& choice : node.option) {
            tags.Aim(choice.next, JumpOf(choice, audience));
            if (!choice.next) tags.Aim(choice.next, &choice.to);
        }
    }
}

EventNode* Find(const EventNodes& nodes, const std::string& tag) {
    return Tags(nodes).Find(tag);
}

EventNodes CutOff(const EventNodes& nodes, int startIndex, int endIndex) {
    // Keeps the nodes before startIndex too, so index still matches the position. From 3 to 5
    // yields nodes 0 to 5 and cuts the links of 3, 4 and 5. endIndex must lie inside the list.
    EventNodes part(nodes.begin(), nodes.begin() + endIndex + 1);
    // Both lists share the nodes, so the links are cut in the original as well.
    for (int i = startIndex; i <= endIndex; ++i) part[i]->SetNext(nullptr);
    return part;
}

}  // namespace StoryScript
