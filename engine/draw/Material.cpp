/*
 * Stores a shader with its property values by name and compares materials for the painter, which
 * joins neighbouring meshes only if paintsLike says so. setTexture and texture lead "_MainTex" to
 * a member of its own, the others to a dictionary.
 */
#include "engine/draw/Material.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr std::string_view MAIN_TEXTURE = "_MainTex";

template <class T>
T valueOr(const Dictionary<std::string, T>& values, std::string_view key, T otherwise) {
    const auto found = values.find(key);
    return found == values.end() ? otherwise : found->second;
}

template <class T>
bool sameEntries(const Dictionary<std::string, T>& a, const Dictionary<std::string, T>& b) {
    return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(), b.end());
}

}  // namespace

std::shared_ptr<Material> Material::make(std::string_view shader) {
    auto material = std::make_shared<Material>();
    return material->setShader(shader) ? material : nullptr;
}

// An unknown name keeps the former shader, so usedShader is never null and shader() can always
// follow it.
bool Material::setShader(std::string_view name) {
    const Shader* found = Shader::find(name);
    if (found) usedShader = found;
    return found != nullptr;
}

// Used when the fields are read: an unknown shader is logged, and the material keeps the one it
// has.
void Material::takeShader(const std::string& name) {
    if (!setShader(name)) logError("no shader " + name);
}

void Material::setColour(std::string_view property, const glm::vec4& value) {
    colours[std::string(property)] = value;
}

void Material::setFloat(std::string_view property, float value) {
    floats[std::string(property)] = value;
}

// No texture removes the entry instead of storing an empty one, so that a cleared property
// compares equal to one never set.
void Material::setTexture(std::string_view property, AssetPtr<Texture> value) {
    if (property == MAIN_TEXTURE)
        mainTexture = std::move(value);
    else if (value)
        textures[std::string(property)] = std::move(value);
    else
        textures.erase(std::string(property));
}

glm::vec4 Material::colour(std::string_view property) const {
    return valueOr(colours, property, glm::vec4(1));
}

float Material::number(std::string_view property) const {
    return valueOr(floats, property, 0.f);
}

AssetPtr<Texture> Material::texture(std::string_view property) const {
    return property == MAIN_TEXTURE ? mainTexture : valueOr(textures, property, AssetPtr<Texture>());
}

void Material::setKeyword(std::string_view keyword, bool on) {
    // Erased first, so that a keyword set twice stands in the list once.
    std::erase(keywords, keyword);
    if (on) keywords.emplace_back(keyword);
}

bool Material::paintsLike(const Material& other) const {
    if (this == &other) return true;
    // The order of keywords counts: the same ones set in another order make materials differ,
    // which costs a draw call but no wrong picture.
    return usedShader == other.usedShader && mainTexture == other.mainTexture &&
           textureScale == other.textureScale && textureOffset == other.textureOffset &&
           sameEntries(colours, other.colours) && sameEntries(floats, other.floats) &&
           sameEntries(textures, other.textures) && keywords == other.keywords;
}

}  // namespace engine
