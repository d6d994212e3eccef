#include "engine/render/RenderTexture.h"

#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"

namespace Engine {

DESCRIBED(RenderTexture, Asset);

namespace {

// Has no pixels of its own: whatever the device loses, the next frame draws again.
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

// Other data is not loaded: it may be the one that asks for a picture of its own name.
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

// What was drawn over nothing has been mixed with black, and no way of blending that every device has undoes
// that.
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
