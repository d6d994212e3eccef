/*
 * Changes the painter's state to suit a material, and picks which picture, and which part of it, a
 * renderer shows. Properties are looked up by name in separate maps for numbers, colours and
 * textures, with a default for missing names. The static functions accept a null material, which
 * leaves the renderer's own picture whole.
 */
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
    // A missing property would read as 0 and hide everything, so only those present count. Both
    // multiply: 0.5 and 0.5 leave a quarter.
    for (const char* part : {"_Visibility", "_Transparency"})
        if (_floats.contains(part)) painter.alpha *= std::clamp(GetFloat(part), 0.f, 1.f);
    // 0, which a missing property also gives, means that no masks are needed.
    if (const int value = GetInteger(kStencil)) painter.SeeOnlyThroughMasks(value);
}

const Picture* Material::PictureWith(const Material* material, const Picture* own) {
    if (!material || material->_textures.empty()) return own;
    // The map still holds the picture, so the raw pointer outlives this temporary shared_ptr.
    const Picture* other = material->GetTexture("_MainTex").get();
    return other ? other : own;
}

// The part never leaves the picture, because other pictures are beside it on the page.
Part Material::PartWith(const Material* material, const Picture& picture) {
    Part part = picture.GetPart();
    if (!material || !material->ShowsAPart()) return part;
    const auto inside = [](Vector v) { return Vector{std::clamp(v.x, 0.f, 1.f), std::clamp(v.y, 0.f, 1.f)}; };
    const Vector low = inside(material->_textureOffset);
    // Offset 0.75 with scale 0.5 would end at 1.25; it is cut to 1, so a quarter is left.
    const Vector high = inside(low + inside(material->_textureScale));
    const SDL_FRect whole = part.rect;
    // The offset counts upwards from the bottom, but the rectangle's y downwards from the top.
    part.rect = {whole.x + low.x * whole.w, whole.y + (1 - high.y) * whole.h, (high.x - low.x) * whole.w,
                 (high.y - low.y) * whole.h};
    return part;
}

void Material::DrawWith(const Material* material, const Painter& painter, const Picture& picture, Vector from,
                        Vector to, Color color) {
    // A selected part is stretched evenly, without the fixed borders that Draw keeps.
    if (material && material->ShowsAPart())
        painter.Quad(PartWith(material, picture), from, to, color);
    else
        painter.Draw(picture, from, to, color);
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
