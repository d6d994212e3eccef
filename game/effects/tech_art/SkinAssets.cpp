#include <map>

#include "engine/object/Described.h"
#include "engine/object/Value.h"
#include "engine/render/Color.h"
#include "game/effects/tech_art/StringRemap.h"

// Assets that replace the art and the texts of a machine by others. The authoring tools create and apply
// them; the game only has to load content that contains them. Fonts, pictures and materials are stored by
// name.
namespace Slots {

enum class NamingPattern { None, Prefix, Suffix, ReMap };
BOOST_DESCRIBE_ENUM(NamingPattern, None, Prefix, Suffix, ReMap)

struct TextStylePropertySet {
    std::string TargetElementName = "info_text";
    std::string Font;
    Engine::Color Color{0, 0, 0, 0};
    float FontSize = 20;
    bool AutoSize = false;
    float MinSize = 15, MaxSize = 15;
};
BOOST_DESCRIBE_STRUCT(TextStylePropertySet, (),
                      (TargetElementName, Font, Color, FontSize, AutoSize, MinSize, MaxSize))

class TechArtTextMap : public Engine::Asset {
public:
    std::vector<TextStylePropertySet> TextMap;
    AUTHORED(TechArtTextMap, TextMap)
};
DESCRIBED(TechArtTextMap, Engine::Asset);

class TechArtStringRemap : public Engine::Asset {
public:
    enum class TargerComponent { None, Image, Mesh, paytableOverlayTitle };
    BOOST_DESCRIBE_NESTED_ENUM(TargerComponent, None, Image, Mesh, paytableOverlayTitle)

    TargerComponent targetComponent = TargerComponent::None;
    std::string Description;
    std::vector<StringRemap> reMap;
    std::string material;
    AUTHORED(TechArtStringRemap, targetComponent, Description, reMap, material)
};
DESCRIBED(TechArtStringRemap, Engine::Asset);

struct SpriteArray {
    std::vector<std::string> array;
};
BOOST_DESCRIBE_STRUCT(SpriteArray, (), (array))

class TextureAtlasReMap : public Engine::Asset {
public:
    void LoadSourceSprites() {}  // implemented in the authoring tools only

    std::string sourceSprite, newSprite;  // names of atlases
    std::vector<SpriteArray> sprites;     // ordered by rows
    std::int32_t columns = 2, spriteCount = 1;
    std::map<std::string, std::string> map;
    bool LoadSource = false;
    AUTHORED(TextureAtlasReMap, sourceSprite, newSprite, sprites, columns, spriteCount, map, LoadSource)
};
DESCRIBED(TextureAtlasReMap, Engine::Asset);

class TechArtUISkin : public Engine::Asset {
public:
    NamingPattern namingPattern = NamingPattern::None;
    std::string name;
    std::shared_ptr<TextureAtlasReMap> reMap;
    std::string TextureAtlas;
    std::string TitleText, SubtitleText, InfoText, AllText;  // the names of their fonts
    AUTHORED(TechArtUISkin, namingPattern, name, reMap, TextureAtlas, TitleText, SubtitleText, InfoText,
             AllText)
};
DESCRIBED(TechArtUISkin, Engine::Asset);

}  // namespace Slots
