#include "engine/render/Picture.h"

#include <SDL_image.h>

#include "engine/object/Log.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"

namespace Engine {

// One texture that many pictures share: what a source brings lies together and leaves with it.
class PicturePage {
public:
    PicturePage(ResourceFile& file, bool isOpaque) : _file(file), _isOpaque(isOpaque) {}
    ~PicturePage() {
        if (_texture && Renderer::Current()) SDL_DestroyTexture(_texture);
    }

    SDL_Texture* Texture() {
        if (_texture || !Renderer::Current()) return _texture;
        const std::string bytes = _file.Read();
        SDL_Surface* surface = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
        if (!surface) throw std::runtime_error(_file.Shown() + " is no picture: " + SDL_GetError());
        return _texture = Renderer::Current()->Upload(surface, _isOpaque);
    }

private:
    ResourceFile& _file;
    const bool _isOpaque;
    SDL_Texture* _texture = nullptr;
};

namespace {

// {"pages": {"page0": {"opaque": false}}, "pictures": {"button": {"page": "page0", "at": [x, y, w, h],
// "slice": 40}}}
struct PictureIndex {
    boost::json::object json;
    std::map<std::string, std::weak_ptr<PicturePage>> pages;
};

PictureIndex& IndexOf(ResourceFile& file) {
    if (!file.kept) {
        const auto index = std::make_shared<PictureIndex>();
        index->json = Content::Parse(file);
        file.kept = index;
    }
    return *static_cast<PictureIndex*>(file.kept.get());
}

}  // namespace

std::shared_ptr<Picture> Picture::Find(const std::string& name) {
    for (ResourceFile* file : Resources::InOrder("index", "pictures")) {
        PictureIndex& index = IndexOf(*file);
        const auto* entry = index.json.at("pictures").as_object().if_contains(name);
        if (!entry) continue;

        const std::string pageName(entry->at("page").as_string());
        std::shared_ptr<PicturePage> page = index.pages[pageName].lock();
        if (!page) {
            ResourceFile* pageFile = file->source->Find("pages", pageName);
            if (!pageFile) throw std::runtime_error(file->Shown() + ": there is no page '" + pageName + "'");
            page = std::make_shared<PicturePage>(*pageFile,
                                                 index.json.at("pages").at(pageName).at("opaque").as_bool());
            index.pages[pageName] = page;
        }
        auto picture = std::make_shared<Picture>();
        const auto at = boost::json::value_to<std::vector<int>>(entry->at("at"));
        const auto* scale = entry->as_object().if_contains("scale");
        const auto* slice = entry->as_object().if_contains("slice");
        picture->SetName(name);
        picture->_page = std::move(page);
        picture->_part.rect = {at.at(0), at.at(1), at.at(2), at.at(3)};
        picture->_size = Vector{float(at[2]), float(at[3])} * (scale ? 1 / scale->to_number<float>() : 1);
        picture->_slice = slice ? slice->to_number<float>() : 0;
        return picture;
    }
    return nullptr;
}

const Part& Picture::GetPart() const {
    if (!_part.texture) _part.texture = _page->Texture();
    return _part;
}

}  // namespace Engine
