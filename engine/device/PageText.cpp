/*
 * Pulls readable text out of HTML without building a tree. The page is cut at each "<", the text
 * behind the tags is gathered while a block is open, and the blocks are cleaned and joined at the
 * end. Inline tags vanish, but their text stays in the block.
 */
#include "engine/device/PageText.h"

#include <algorithm>
#include <vector>

#include "engine/base/Text.h"

namespace engine {

namespace {

bool isBlock(std::string_view tag) {
    constexpr std::string_view blocks[] = {"h1", "h2", "h3", "p", "li"};
    return std::ranges::count(blocks, toLowerAscii(tag)) > 0;
}

std::string plain(std::string_view written) {
    // "&amp;" comes last, so that "&amp;lt;" ends as "&lt;" and not as "<".
    constexpr std::pair<const char*, const char*> signs[] = {
        {"\n", " "}, {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&nbsp;", " "}, {"&amp;", "&"}};
    std::string text(trim(written));
    for (const auto& [sign, meaning] : signs) text = replaceAll(text, sign, meaning);
    return text;
}

}  // namespace

std::string pageText(std::string_view html) {
    std::vector<std::string> blocks;
    bool isInBlock = false;
    for (const std::string& piece : split(html, "<")) {  // a tag and the text behind it
        const size_t tagEnd = piece.find('>');
        if (tagEnd == std::string::npos) continue;
        const bool closes = piece.starts_with('/');
        // closes counts as 1 and skips the slash: both "p class=..." and "/p>" give "p".
        if (isBlock(piece.substr(closes, piece.find_first_of(" \n>") - closes))) {
            isInBlock = !closes;
            if (isInBlock) blocks.emplace_back();
        }
        if (isInBlock) blocks.back() += piece.substr(tagEnd + 1);
    }
    std::ranges::transform(blocks, blocks.begin(), plain);
    return join(blocks, "\n\n");
}

}  // namespace engine
