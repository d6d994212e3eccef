#pragma once

#include <cstdint>
#include <fstream>
#include <mutex>

#include "engine/storage/Resources.h"

namespace Engine {

// A folder of content that is packed into one file by tools/build_content.py. The file has a first line
// "LQBUNDLE 1 SIZE", an index of that size with a line "SIZE PATH" for each file, and then the files in this
// order.
class ResourceBundle : public ResourceSource {
public:
    ResourceBundle(std::string id, const std::filesystem::path& file);  // throws if the file is damaged
    std::string Read(const std::string& path) const override;           // may be called on any thread

private:
    struct Place {
        std::uint64_t from, size;
    };
    [[noreturn]] void ThrowDamaged() const;

    std::map<std::string, Place> _places;
    mutable std::ifstream _file;  // stays open, so the bundle can be read after it has left the cache
    mutable std::mutex _reading;
};

}  // namespace Engine
