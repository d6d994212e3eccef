/*
 * Reads the index of a bundle once, checks it against the size of the file, and registers each
 * path with the base class, which then finds it by kind and name. Only positions are kept in
 * memory; Read fetches the bytes later from the stream that the constructor opened.
 */
#include "engine/storage/ResourceBundle.h"

#include <charconv>

namespace Engine {
namespace {

constexpr std::string_view kSignature = "LQBUNDLE 1 ";
// Leaves 29 characters after the 11 of the signature, enough for the 20 digits of the largest
// 64-bit number and the line break.
constexpr std::size_t kLongestFirstLine = 40;

// Takes a number off the beginning of the text.
bool TakeNumber(std::string_view& text, std::uint64_t& number) {
    // Without digits the text stays as it is. A number too large for 64 bits is taken off, but the
    // answer is still false.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(std::size_t(end - text.data()));
    return error == std::errc();
}

}  // namespace

ResourceBundle::ResourceBundle(std::string id, const std::filesystem::path& file)
    : ResourceSource(std::move(id)), _file(file, std::ios::binary) {
    if (!_file) throw std::runtime_error("cannot read the bundle " + file.string());
    const std::uint64_t size = std::filesystem::file_size(file);

    std::string start(std::min<std::uint64_t>(size, kLongestFirstLine), '\0');
    _file.read(start.data(), std::streamsize(start.size()));
    std::string_view line(start);
    std::uint64_t indexSize = 0;
    if (!line.starts_with(kSignature)) ThrowDamaged();
    line.remove_prefix(kSignature.size());
    if (!TakeNumber(line, indexSize) || !line.starts_with('\n')) ThrowDamaged();

    // What is left of the line begins at its line break. For "LQBUNDLE 1 25" in a long file, 27 of
    // 40 characters are left, so the index starts at 40 - 27 + 1 = 14.
    std::uint64_t from = start.size() - line.size() + 1;
    if (indexSize > size - from) ThrowDamaged();
    std::string index(indexSize, '\0');
    _file.seekg(std::streamoff(from)).read(index.data(), std::streamsize(indexSize));
    from += indexSize;

    for (std::string_view rest = index; !rest.empty();) {
        Place place{from, 0};
        const bool hasSize = TakeNumber(rest, place.size);
        const std::size_t end = rest.find('\n');
        // `from` never exceeds `size`, so the subtraction cannot wrap around, while from +
        // place.size could.
        if (!hasSize || !rest.starts_with(' ') || end == rest.npos || place.size > size - from)
            ThrowDamaged();
        const std::string path(rest.substr(1, end - 1));
        _places[path] = place;
        Add(path);
        from += place.size;
        rest.remove_prefix(end + 1);
    }
    // The files must fill the bundle exactly; surplus bytes at the end count as damage.
    if (from != size) ThrowDamaged();
}

void ResourceBundle::ThrowDamaged() const {
    throw std::runtime_error("the bundle " + Name() + " is damaged");
}

std::string ResourceBundle::Read(const std::string& path) const {
    const Place& place = _places.at(path);
    std::string bytes(place.size, '\0');
    // The stream has a single position, so seeking and reading must not mix with another thread.
    // The flags are cleared because after a failed read the next seek would fail too.
    const std::lock_guard lock(_reading);
    _file.clear();
    _file.seekg(std::streamoff(place.from)).read(bytes.data(), std::streamsize(place.size));
    if (!_file) throw std::runtime_error("cannot read " + Name() + "/" + path);
    return bytes;
}

}  // namespace Engine
