#include "engine/render/Material.h"

#include "engine/object/Described.h"
#include "engine/render/Painter.h"

namespace Engine {

DESCRIBED(Material, Asset);

namespace {

template <class T>
T Found(const std::map<std::string, T>& properties, const std::string& name, T otherwise) {
    const auto found = properties.find(name);
    return found == properties.end() ? otherwise : found->second;
}

}  // namespace

std::optional<Shader> Material::FindShader(const std::string& name) {
    Shader shader;
    if (!boost::describe::enum_from_string(name.c_str(), shader)) return std::nullopt;
    return shader;
}

void Material::ApplyTo(Painter& painter) const {
    if (_shader == Shader::Additive) painter.blending = Blending::Add;
    if (_shader == Shader::Grey) painter.isGrey = true;
    if (_shader == Shader::Mask) painter.alpha = 0;
    if (_colors.contains("_Color")) painter.tint = Multiplied(painter.tint, GetColor("_Color"));
    for (const char* part : {"_Visibility", "_Transparency"})
        if (_floats.contains(part)) painter.alpha *= std::clamp(GetFloat(part), 0.f, 1.f);
    if (const int value = GetInteger(kStencil)) painter.SeeOnlyThroughMasks(value);
}

bool Material::HasProperty(const std::string& name) const {
    return _floats.contains(name) || _colors.contains(name) || _textures.contains(name);
}

float Material::GetFloat(const std::string& name) const { return Found(_floats, name, 0.f); }
Color Material::GetColor(const std::string& name) const { return Found(_colors, name, Color()); }
std::shared_ptr<Picture> Material::GetTexture(const std::string& name) const {
    return Found<std::shared_ptr<Picture>>(_textures, name, nullptr);
}

}  // namespace Engine
