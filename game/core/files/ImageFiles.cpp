/*
 * Converts pictures to and from PNG and JPEG bytes in memory, and packs several into one text.
 * Both encoders run through Written, and both ways of loading end in Read. Unpacking moves a view
 * forward through the data with Take, so its reads must follow the order in which PackImagesJPG
 * wrote.
 */
#include "game/core/files/ImageFiles.h"

#include <SDL_image.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "engine/storage/Files.h"

namespace Slots::GameUtils {
namespace {

constexpr int kQuality = 75;

// Lets SDL's encoders write into a text.
std::string Written(const std::function<int(SDL_RWops*)>& encode) {
    char* bytes = nullptr;
    std::size_t size = 0;
    SDL_RWops* const target = SDL_RWFromFP(open_memstream(&bytes, &size), SDL_TRUE);
    const int failure = encode(target);
    // Closing comes before the check for failure, so that the buffer is complete and gets its
    // owner in either case. The encoders are called with 0 for their own closing flag, or the
    // stream would be closed twice.
    SDL_RWclose(target);  // sets `bytes` and `size`
    const std::unique_ptr<char, decltype(&std::free)> owner(bytes, &std::free);
    if (failure != 0) throw std::runtime_error(std::string("a picture cannot be written: ") + SDL_GetError());
    return {bytes, size};
}

// The bytes are not copied for decoding, so they must stay alive during the call. The 1 makes the
// loader close the stream.
Engine::Pixels Read(std::string_view bytes) {
    return Engine::Pixels(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
}

std::string Packed(std::size_t number) {
    std::string bytes;
    // The number 300 becomes the bytes 44, 1, 0, 0. Bits above the lowest 32 are dropped.
    for (int i = 0; i < 4; ++i) bytes += static_cast<char>(number >> (8 * i));
    return bytes;
}

// Returns a view into the caller's bytes, not a copy, and shortens `data` by the same amount. If
// too little is left, it throws and `data` stays as it was.
std::string_view Take(std::string_view& data, std::size_t size) {
    if (size > data.size()) throw std::runtime_error("the packed pictures end too early");
    const std::string_view taken = data.substr(0, size);
    data.remove_prefix(size);
    return taken;
}

std::size_t TakeNumber(std::string_view& data) {
    const std::string_view bytes = Take(data, 4);
    std::size_t number = 0;
    for (std::size_t i = 0; i < 4; ++i)
        number |= std::size_t(static_cast<unsigned char>(bytes[i])) << (8 * i);
    return number;
}

}  // namespace

void SaveTextureToDisk(const std::filesystem::path& filePath, SDL_Surface& texture) {
    Engine::ReplaceFile(filePath, Written([&](SDL_RWops* to) { return IMG_SavePNG_RW(&texture, to, 0); }));
}

Engine::Pixels LoadTextureFromDisk(const std::filesystem::path& filePath) {
    const auto bytes = Engine::ReadFile(filePath);
    return bytes ? Read(*bytes) : nullptr;
}

std::string EncodeJPG(SDL_Surface& texture, int quality) {
    return Written([&](SDL_RWops* to) { return IMG_SaveJPG_RW(&texture, to, 0, quality); });
}

// Each entry must hold a picture, as it is dereferenced. Two files of 300 and 500 bytes make a
// text of 4 + 304 + 504 = 812 bytes.
std::string PackImagesJPG(const std::vector<Engine::Pixels>& args) {
    std::string packed = Packed(args.size());
    for (const Engine::Pixels& image : args) {
        const std::string bytes = EncodeJPG(*image, kQuality);
        packed += Packed(bytes.size()) + bytes;
    }
    return packed;
}

std::vector<Engine::Pixels> UnpackImagesJPG(std::string_view data) {
    std::vector<Engine::Pixels> images;
    // The count is not used to reserve memory, so one that is too high ends with an exception at
    // the first missing entry. Bytes after the last picture are ignored.
    for (std::size_t count = TakeNumber(data); count > 0; --count) {
        const std::size_t length = TakeNumber(data);
        images.push_back(Read(Take(data, length)));
        if (!images.back()) throw std::runtime_error("a packed picture cannot be read");
    }
    return images;
}

}  // namespace Slots::GameUtils
