#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/object/Value.h"
#include "engine/render/Color.h"
#include "engine/render/Picture.h"

namespace Engine {

class Painter;

// The built-in ways of drawing.
//     Sprite   as the picture is, times the colours
//     Additive as light onto what is there
//     Grey     without its colours
//     Mask     not drawn; renderers with the same "_StencilRef" are seen only inside it
enum class Shader { Sprite, Additive, Grey, Mask };
BOOST_DESCRIBE_ENUM(Shader, Sprite, Additive, Grey, Mask)

// How something is drawn. Properties have names. These have an effect; the game may add others.
//     _Color                         multiplies the colours
//     _Visibility, _Transparency     how much is to be seen, from 0 to 1
//     _MainTex                       replaces the picture of a sprite; offset and scale select a part of it
//     _StencilRef                    number of the masks through which it is seen; for a mask, its own number
class Material : public Asset {
public:
    static constexpr const char* kStencil = "_StencilRef";

    Shader GetShader() const { return _shader; }
    void SetShader(Shader shader) { _shader = shader; }
    static std::optional<Shader> FindShader(const std::string& name);

    void ApplyTo(Painter& painter) const;

    // Properties that a material does not have are read as 0, white or null.
    bool HasProperty(const std::string& name) const;
    float GetFloat(const std::string& name) const;
    void SetFloat(const std::string& name, float value) { _floats[name] = value; }
    int GetInteger(const std::string& name) const { return int(GetFloat(name)); }
    void SetInteger(const std::string& name, int value) { _floats[name] = float(value); }
    Color GetColor(const std::string& name) const;
    void SetColor(const std::string& name, Color color) { _colors[name] = color; }
    std::shared_ptr<Picture> GetTexture(const std::string& name) const;
    void SetTexture(const std::string& name, std::shared_ptr<Picture> picture) {
        _textures[name] = std::move(picture);
    }

    // The part of the picture that is shown, measured from the lower left corner. 1 is the whole size;
    // pictures are not repeated.
    Vector TextureOffset() const { return _textureOffset; }
    void SetTexturePart(Vector offset, Vector scale) { _textureOffset = offset, _textureScale = scale; }

    // The picture that a renderer shows: that of the material if it has one, else `own`.
    static const Picture* PictureWith(const Material* material, const Picture* own);
    static Part PartWith(const Material* material, const Picture& picture);
    static void DrawWith(const Material* material, const Painter& painter, const Picture& picture,
                         Vector from, Vector to, Color color);

private:
    bool ShowsAPart() const { return _textureOffset != Vector() || _textureScale != Vector{1, 1}; }

    Shader _shader = Shader::Sprite;
    std::map<std::string, float> _floats;
    std::map<std::string, Color> _colors;
    std::map<std::string, std::shared_ptr<Picture>> _textures;
    Vector _textureOffset, _textureScale{1, 1};

    AUTHORED(Material, _shader, _floats, _colors, _textures, _textureOffset, _textureScale)
};

}  // namespace Engine
