/*
 * Draws each sprite, sorts the pictures by height, searches for a size that holds them all and
 * copies them into one image. The places are kept in the pieces: findSize leaves those of its
 * last, successful try, and packSprites relies on them when it pastes and writes the rectangles
 * back.
 */
#include "engine/draw/AtlasText.h"

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/draw/ShelfPacker.h"

namespace engine {

namespace {

struct Piece {
    // Points into the atlas's dictionary, which must not change while pieces exist.
    AtlasText::Sprite* sprite;
    Image image;
    glm::ivec2 at{0, 0};
};

std::optional<Image> drawSprite(const std::string& name, float pixelsPerUnit, const SpriteReader& read) {
    if (const auto svg = read(name, "svg")) return readSvg(*svg, pixelsPerUnit);
    if (const auto png = read(name, "png")) return readImage(*png);
    logError("no picture for the sprite " + name);
    return std::nullopt;
}

bool placeAll(std::vector<Piece>& pieces, glm::ivec2 size) {
    ShelfPacker packer(size);
    for (Piece& piece : pieces) {
        // One pixel more than the picture, which starts one pixel further in: a 10 by 10 picture
        // given (0, 0) covers 1 to 10, with pixel 0 left for its repeated edge.
        const auto place = packer.place(piece.image.size + 1);
        if (!place) return false;
        piece.at = *place + 1;
    }
    return true;
}

// Doubles one side after the other until everything fits, and leaves out the empty rows at the bottom.
glm::ivec2 findSize(std::vector<Piece>& pieces) {
    // The width grows first: 64 by 64, 128 by 64, 128 by 128.
    glm::ivec2 size(64, 64);
    while (!placeAll(pieces, size)) (size.x <= size.y ? size.x : size.y) *= 2;
    // Starts at 1 so that an atlas without pictures still has a row. The added row below each
    // picture is for its repeated edge.
    int bottom = 1;
    for (const Piece& piece : pieces) bottom = std::max(bottom, piece.at.y + piece.image.size.y + 1);
    return {size.x, std::min(size.y, bottom)};
}

// The edge is repeated around the sprite, so that nothing else shines in where it is drawn larger.
void paste(const Piece& piece, Image& into) {
    const glm::ivec2 size = piece.image.size;
    for (int y = -1; y <= size.y; ++y)
        for (int x = -1; x <= size.x; ++x) {
            const glm::ivec2 to = piece.at + glm::ivec2(x, y);
            if (to.x >= into.size.x || to.y >= into.size.y) continue;
            into.at(to.x, to.y) = piece.image.at(std::clamp(x, 0, size.x - 1), std::clamp(y, 0, size.y - 1));
        }
}

}  // namespace

Image packSprites(AtlasText& atlas, const SpriteReader& read) {
    std::vector<Piece> pieces;
    for (auto& [name, sprite] : atlas.sprites)
        if (auto image = drawSprite(name, atlas.pixelsPerUnit, read))
            pieces.push_back({&sprite, std::move(*image)});
    std::ranges::stable_sort(pieces, std::greater(), [](const Piece& piece) { return piece.image.size.y; });

    Image picture(findSize(pieces));
    for (const Piece& piece : pieces) {
        paste(piece, picture);
        const glm::vec2 at = piece.at, size = piece.image.size;
        piece.sprite->at = {at.x, at.y, size.x, size.y};
    }
    return picture;
}

}  // namespace engine
