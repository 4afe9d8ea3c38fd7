/*
 * Handles tagged passages by plain text search, with marks composed from a configured format and
 * the tag. KeepContent deletes both marks, while RemoveContent replaces whole passages from the
 * front. Nesting isn't tracked: the first end mark is paired with the first start mark.
 */
#include "game/masterdata/language/HTMLlikeParser.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigStringData.h"

namespace HTMLlikeParser {

namespace {

std::string Mark(const std::string& configKey, const std::string& tag) {
    return engine::compose(ConfigStringData::GetConfig(configKey), tag);
}

std::string StartMark(const std::string& tag) {
    return Mark("x_HTMLlike_tagStart", tag);
}

std::string EndMark(const std::string& tag) {
    return Mark("x_HTMLlike_tagEnd", tag);
}

}  // namespace

std::string KeepContent(const std::string& content, const std::string& tag) {
    return engine::replaceAll(engine::replaceAll(content, StartMark(tag), ""), EndMark(tag), "");
}

std::string RemoveContent(const std::string& content, const std::string& tag, const std::string& replaceTo) {
    const std::string start = StartMark(tag);
    const std::string end = EndMark(tag);
    // An empty mark would be found at position 0 and mark off no real passage.
    if (start.empty() || end.empty()) return content;

    std::string text = content;
    constexpr int mostPassages = 100;  // a replacement may hold the passage again
    for (int i = 0; i < mostPassages; ++i) {
        const size_t from = text.find(start);
        const size_t to = text.find(end);
        if (from == std::string::npos || to == std::string::npos || to < from) break;
        // The end mark goes too: in "a<b>x</b>c" from is 1, to is 5 and the end mark has 4
        // characters, so 8 are replaced.
        text.replace(from, to + end.size() - from, replaceTo);
    }
    return text;
}

}  // namespace HTMLlikeParser
