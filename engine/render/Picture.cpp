#include "engine/render/Picture.h"

#include <SDL_image.h>

#include <atomic>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/render/Atlas.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {
namespace {

Pixels Decoded(std::string_view bytes);

bool decodesAhead = false;
std::atomic<int> pagesWithWorkers = 0;

// Decodes a page on a worker, because that takes as long as several frames.
class PageDecoding {
public:
    explicit PageDecoding(std::string bytes) : _bytes(std::move(bytes)) {}

    void Run() {
        std::call_once(_once, [this] {
            _pixels = Decoded(_bytes);
            _bytes = {};
            _isDone = true;
        });
    }
    bool IsDone() const { return _isDone; }
    Pixels Take() {
        Run();
        return std::move(_pixels);
    }

private:
    std::once_flag _once;
    std::atomic<bool> _isDone = false;
    std::string _bytes;
    Pixels _pixels;
};

// A page with several pictures of a content source. It is deleted with its source.
class PicturePage : public Texture {
public:
    // Only few pictures of the game's own content are used at the same time, so their pages are decoded when
    // they are first seen. Pages that are needed before the window is open are decoded meanwhile.
    PicturePage(ResourceFile& file, bool isOpaque, bool waitsToBeSeen)
        : _file(&file), _waitsToBeSeen(waitsToBeSeen) {
        _isOpaque = isOpaque;
        if (decodesAhead && !(waitsToBeSeen && Renderer::Current())) BeginDecoding();
    }

    // The answer is the same for a whole frame, so that either all pictures of the page are drawn or none.
    // The frame waits only for pages that are decoded when they are first seen. That takes a few
    // milliseconds. The decoding of other pages has begun earlier, and they are left out until it is
    // finished.
    bool IsReady() override {
        if (!decodesAhead || _isSpoilt || (!_file && _bytes.empty())) return true;
        if (!_decoding) BeginDecoding();  // may be needed again in grey, or for a new device
        const bool isMissing = _decoding && !_decoding->IsDone();
        if (isMissing && _waitsToBeSeen)
            Renderer::Current()->WaitFor([decoding = _decoding] { decoding->Run(); });
        else if (isMissing)
            _missedFrame = Time().number;
        return !isMissing && _missedFrame != Time().number;
    }

    void DoWithoutSource() { _bytes = std::exchange(_file, nullptr)->Read(); }
    void LoseSource() {
        _file = nullptr;
        _decoding = nullptr;
        LeaveDevice();
    }

protected:
    Pixels MakePixels() override try {
        if (!_file && _bytes.empty()) return nullptr;
        if (!_decoding) _decoding = std::make_shared<PageDecoding>(_file ? _file->Read() : _bytes);
        Pixels pixels = std::exchange(_decoding, nullptr)->Take();
        _isSpoilt = !pixels;
        if (!pixels && _file) LogError(_file->Shown() + " is no picture, or an oversized one");
        return pixels;
    } catch (...) {
        LogCurrentException("reading a page of pictures");
        return nullptr;
    }

private:
    void BeginDecoding() try {
        _decoding = std::make_shared<PageDecoding>(_file ? _file->Read() : _bytes);
        ++pagesWithWorkers;
        WorkerPool::Post([wanted = std::weak_ptr(_decoding)] {
            if (const auto decoding = wanted.lock()) decoding->Run();
            --pagesWithWorkers;
        });
    } catch (...) {
        _isSpoilt = true;  // drawing it reports the error
    }

    std::optional<std::uint64_t> _missedFrame;
    bool _isSpoilt = false;
    ResourceFile* _file;
    const bool _waitsToBeSeen;
    std::string _bytes;  // the content of the file, if the page outlives it
    std::shared_ptr<PageDecoding> _decoding;
};

// {"pages": {"page0": {"opaque": false}}, "pictures": {"button": {"page": "page0", "at": [x, y, w, h],
// "slice": 40, "scale": 2}}, "waitsToBeSeen": true}
struct PictureIndex {
    ~PictureIndex() {
        for (const auto& [name, known] : pages)
            if (const auto page = known.lock()) page->LoseSource();
    }
    std::shared_ptr<PicturePage> Page(const std::string& name, ResourceFile& index) {
        std::weak_ptr<PicturePage>& known = pages[name];
        if (const auto page = known.lock()) return page;
        ResourceFile* file = index.source->Find("pages", name);
        if (!file) throw std::runtime_error(index.Shown() + ": there is no page '" + name + "'");
        const auto page = std::make_shared<PicturePage>(
            *file, json.at("pages").at(name).at("opaque").as_bool(), json.contains("waitsToBeSeen"));
        known = page;
        return page;
    }

    boost::json::object json;
    std::map<std::string, std::weak_ptr<PicturePage>> pages;
    std::unordered_map<std::string, std::weak_ptr<Picture>> pictures;
};

PictureIndex& IndexOf(ResourceFile& file) {
    if (!file.kept) {
        const auto index = std::make_shared<PictureIndex>();
        index->json = Content::Parse(file);
        file.kept = index;
    }
    return *static_cast<PictureIndex*>(file.kept.get());
}

Atlas& PicturesMadeHere() {
    static Atlas atlas;
    return atlas;
}

}  // namespace

std::shared_ptr<Picture> Picture::Find(const std::string& name) {
    for (ResourceFile* file : Resources::InOrder("index", "pictures")) {
        PictureIndex& index = IndexOf(*file);
        const auto* entry = index.json.at("pictures").as_object().if_contains(name);
        if (!entry) continue;
        std::weak_ptr<Picture>& known = index.pictures[name];
        if (const auto picture = known.lock()) return picture;

        const auto at = boost::json::value_to<std::vector<int>>(entry->at("at"));
        const auto number = [&](const char* key, float otherwise) {
            const auto* value = entry->as_object().if_contains(key);
            return value ? value->to_number<float>() : otherwise;
        };
        const auto picture = std::make_shared<Picture>();
        picture->SetName(name);
        picture->_page = index.Page(std::string(entry->at("page").as_string()), *file);
        picture->_part = {picture->_page.get(), {at.at(0), at.at(1), at.at(2), at.at(3)}, number("scale", 1)};
        picture->_size = {picture->_part.rect.w, picture->_part.rect.h};
        picture->_slice = number("slice", 0);
        known = picture;
        return picture;
    }
    return RenderTexture::FindAmongData(name);
}

void Picture::DecodeAhead(bool ahead) {
    if (ahead) IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // must be done before workers decode
    decodesAhead = ahead;
}
bool Picture::AreAllReady() { return pagesWithWorkers == 0; }

void Picture::KeepThoseInUse(const ResourceSource& source) {
    ResourceFile* file = source.Find("index", "pictures");
    if (!file || !file->kept) return;
    for (const auto& [name, known] : std::exchange(IndexOf(*file).pages, {}))
        if (const auto page = known.lock()) page->DoWithoutSource();
}

std::shared_ptr<Picture> Picture::FromPixels(SDL_Surface& pixels) {
    const auto picture = std::make_shared<Picture>();
    const Atlas::Place place = PicturesMadeHere().Add(pixels);
    picture->_page = place.page;
    picture->_part = {place.page.get(), place.pixels};
    picture->_size = {float(pixels.w), float(pixels.h)};
    return picture;
}

// ---- Pictures that are missing ----

std::shared_ptr<Picture> Picture::FindOrMissing(const std::string& name) {
    if (auto picture = Find(name)) return picture;
    static std::set<std::string> told;
    if (told.insert(name).second) LogWarning("There is no picture \"" + name + "\"");

    static std::weak_ptr<Picture> known;
    if (auto picture = known.lock()) return picture;
    constexpr int kSize = 64, kCheck = 8;
    const Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, kSize, kSize, 32, SDL_PIXELFORMAT_ARGB8888));
    for (int y = 0; y < kSize; y += kCheck)
        for (int x = 0; x < kSize; x += kCheck) {
            const SDL_Rect check{x, y, kCheck, kCheck};
            SDL_FillRect(pixels.get(), &check, (x + y) / kCheck % 2 ? 0xffff00ff : 0xff202020);
        }
    auto missing = FromPixels(*pixels);
    missing->SetName("missing");
    known = missing;
    return missing;
}

// ---- Pictures from outside ----

namespace {

constexpr int kLargestTaken = 4096, kLargestKept = 512;

// Reads the size from the head of the file. A small file may unpack to gigabytes, so the size is checked
// first.
SDL_Point PromisedSize(std::string_view bytes) {
    const auto number = [&](std::size_t at, int count) {
        int value = 0;
        for (std::size_t i = at; i < at + std::size_t(count) && i < bytes.size(); ++i)
            value = value << 8 | std::uint8_t(bytes[i]);
        return value;
    };
    if (bytes.starts_with("\x89PNG")) return {number(16, 4), number(20, 4)};
    // Goes through the segments of a JPEG file.
    for (std::size_t at = 2; at + 9 < bytes.size() && bytes[at] == '\xff';) {
        const int kind = number(at + 1, 1);
        if (kind == 0xff) {  // a padding byte
            ++at;
            continue;
        }
        const bool isFrame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (isFrame) return {number(at + 7, 2), number(at + 5, 2)};
        at += 2 + std::size_t(number(at + 2, 2));
    }
    return {};
}

// Null if the picture is too large or damaged.
Pixels Decoded(std::string_view bytes) {
    const SDL_Point size = PromisedSize(bytes);
    if (size.x <= 0 || size.y <= 0 || size.x > kLargestTaken || size.y > kLargestTaken) return nullptr;
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* surface = bytes.starts_with("\x89PNG") ? IMG_LoadPNG_RW(stream) : IMG_LoadJPG_RW(stream);
    SDL_RWclose(stream);
    return Converted(surface);
}

Pixels Halved(const Pixels& pixels) {
    Pixels half(SDL_CreateRGBSurfaceWithFormat(0, std::max(1, pixels->w / 2), std::max(1, pixels->h / 2), 32,
                                               SDL_PIXELFORMAT_ARGB8888));
    SDL_SoftStretchLinear(pixels.get(), nullptr, half.get(), nullptr);
    return half;
}

}  // namespace

std::shared_ptr<Picture> Picture::FromBytes(std::string_view bytes) {
    Pixels pixels = Decoded(bytes);
    if (!pixels) return nullptr;
    while (std::max(pixels->w, pixels->h) > kLargestKept) pixels = Halved(pixels);
    return FromPixels(*pixels);
}

}  // namespace Engine
