#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

namespace engine {

// How a mesh is painted: a shader with its properties. Properties are named as in the shader: "_MainTex" is
// the texture and "_Color" a colour that all is multiplied by. Materials are shared: who wants to change one
// for itself alone takes a copy.
class Material {
  public:
    Material() = default;  // of the widgets' shader
    explicit Material(AssetPtr<Texture> texture) : mainTexture(std::move(texture)) {}
    static std::shared_ptr<Material> make(std::string_view shader);  // none if there is no such shader

    std::string name;
    AssetPtr<Texture> mainTexture;  // none paints plain colour
    glm::vec2 textureScale{1, 1};
    glm::vec2 textureOffset{0, 0};

    const Shader& shader() const { return *usedShader; }
    std::string shaderName() const { return std::string(usedShader->name); }
    bool setShader(std::string_view name);  // false, and nothing changes, if there is no such shader

    void setColour(std::string_view property, const glm::vec4& value);
    void setFloat(std::string_view property, float value);
    void setTexture(std::string_view property, AssetPtr<Texture> value);
    glm::vec4 colour(std::string_view property) const;  // white, 0 or none for one that is not set
    float number(std::string_view property) const;
    AssetPtr<Texture> texture(std::string_view property) const;

    void setKeyword(std::string_view keyword, bool on = true);

    // Whether both paint alike, whatever their names.
    bool paintsLike(const Material& other) const;

  private:
    friend class Painter;
    void takeShader(const std::string& name);

    const Shader* usedShader = &Shader::ofWidgets();
    Dictionary<std::string, glm::vec4> colours;
    Dictionary<std::string, float> floats;
    Dictionary<std::string, AssetPtr<Texture>> textures;
    std::vector<std::string> keywords;

    FIELDS(Material, void, name, (shader, shaderName, takeShader), (texture, mainTexture), textureScale,
           textureOffset, colours, floats, textures, keywords)
};

}  // namespace engine
