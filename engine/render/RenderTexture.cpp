#include "engine/render/RenderTexture.h"

#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"

namespace Engine {

DESCRIBED(RenderTexture, Asset);

namespace {

// A texture without pixels in memory. If the device is lost, the next frame draws it again.
class DrawnTexture : public Texture {
public:
    explicit DrawnTexture(Vector size) : _width(int(size.x)), _height(int(size.y)) {
        _isOpaque = true;
        _canTurnGrey = false;
    }

protected:
    Pixels MakePixels() override { return nullptr; }
    SDL_Texture* Upload(bool) override {
        TakeScale(_width, _height);
        return SDL_CreateTexture(Renderer::Current()->Sdl(), SDL_PIXELFORMAT_ARGB8888,
                                 SDL_TEXTUREACCESS_TARGET, _width, _height);
    }

private:
    int _width, _height;
};

}  // namespace

// Other data assets of that name are not loaded, because they may be asking for this picture.
std::shared_ptr<RenderTexture> RenderTexture::FindAmongData(const std::string& name) {
    const ResourceFile* file = Resources::Find("data", name);
    if (!file || !Content::Parse(*file).contains("RenderTexture")) return nullptr;
    return Content::FindData<RenderTexture>(name);
}

SDL_Texture* RenderTexture::Ground() {
    if (_size.x < 1 || _size.y < 1) return nullptr;
    if (!_ground) _ground = std::make_shared<DrawnTexture>(_size);
    return _ground->OnDevice(false);
}

void RenderTexture::ShowGround() {
    _page = _ground;
    _part = {_ground.get(), {0, 0, int(_size.x), int(_size.y)}};
}

// Colours that were drawn over an empty ground have been mixed with black. This is undone here, because not
// all devices can avoid it when they blend.
void RenderTexture::ReadBack(SDL_Renderer& renderer) {
    const Pixels drawn(
        SDL_CreateRGBSurfaceWithFormat(0, int(_size.x), int(_size.y), 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_RenderReadPixels(&renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, drawn->pixels, drawn->pitch);
    TakeOutBlack(*drawn);
    const std::shared_ptr<Picture> copy = FromPixels(*drawn);
    copy->SetName(Name());
    Picture::operator=(*copy);
}

}  // namespace Engine
