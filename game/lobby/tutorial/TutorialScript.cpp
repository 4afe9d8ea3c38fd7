/*
 * Keeps a step's nodes in a list and walks through them by index. The constructor works out the
 * successors once, so Advance is a mere lookup and bad jump tags are logged when the script is
 * built. A place equal to the number of nodes means the end.
 */
#include "game/lobby/tutorial/TutorialScript.h"

#include <algorithm>

#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/LangMaintainData.h"

TutorialScript::TutorialScript(std::vector<TutorialNode> list) : nodes(std::move(list)) {
    for (size_t index = 0; index < nodes.size(); ++index) successors.push_back(SuccessorOf(index));
}

std::optional<TutorialScript> TutorialScript::Load(const std::string& name) {
    const auto asset = FileManager::LoadTextAsset(name, LangMaintainData::GetLangTag());
    if (!asset) return std::nullopt;
    std::vector<TutorialNode> list;
    const engine::JsonResult read = engine::readJson(asset->text, list);
    if (!read.failed()) return TutorialScript(std::move(list));
    engine::logError("Tutorial script " + name + ": " + read.message);
    return std::nullopt;
}

const TutorialNode* TutorialScript::currentNode() const {
    return place < nodes.size() ? &nodes[place] : nullptr;
}

void TutorialScript::Advance() {
    if (place < nodes.size()) place = successors[place];
}

size_t TutorialScript::SuccessorOf(size_t index) const {
    const std::string& target = nodes[index].adualtTo;
    // In the adult edition "ADULT_x" goes on to the next node, while "NORMAL_x" jumps to the node
    // with that tag; in the other edition it is the reverse. The whole text is the tag, prefix
    // included.
    if (target.empty() || target.starts_with(ProjectConfig::isAdult ? "ADULT" : "NORMAL")) return index + 1;
    // An unknown tag falls back to the next node, so the script still reaches its end.
    return FindTag(target).value_or(index + 1);
}

std::optional<size_t> TutorialScript::FindTag(const std::string& tag) const {
    const auto count = std::ranges::count(nodes, tag, &TutorialNode::tag);
    if (count == 0) {
        engine::logError("Tag:" + tag + " is not exist.");
        return std::nullopt;
    }
    if (count > 1) engine::logError("Tag:" + tag + " has 2 or more.(use first)");
    return std::ranges::find(nodes, tag, &TutorialNode::tag) - nodes.begin();
}
