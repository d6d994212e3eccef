/*
 * Finds content files by kind and name in the mounted sources. Each source fills its own map
 * through Add while it is constructed; the functions in Resources then ask the sources in the
 * order of mounting, with a preferred one first. A source owns its ResourceFile objects, so a
 * pointer handed out is good only as long as the source exists. The list of sources and the
 * preference are shared globals without a lock.
 */
#include "engine/storage/Resources.h"

#include <fmt/format.h>

#include <boost/crc.hpp>

#include "engine/storage/Files.h"

namespace Engine {
namespace {

constexpr const char* kList = "files.txt";

std::vector<std::shared_ptr<ResourceSource>> sources;
ResourceSource* preferred = nullptr;

std::string Lower(std::string_view text) {
    // Changes only the letters A to Z. The bytes of other UTF-8 letters stay as they are, so those
    // must match exactly.
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

// Without a slash rfind answers npos, and npos + 1 wraps around to 0, which gives the whole path.
std::string_view LastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// Reads the list of files that the content build writes into each folder, below a checksum. It saves the
// search at each start. No value if the list is missing or damaged; the files are then searched.
std::optional<std::vector<std::string>> ListedIn(const std::filesystem::path& folder) try {
    const std::string read = ReadFile(folder / kList).value_or("");
    const std::size_t end = read.find('\n');
    if (end == read.npos) return std::nullopt;
    boost::crc_32_type sum;
    // The sum covers all bytes after the first line break, so even a change of line endings makes
    // the list invalid.
    sum.process_bytes(read.data() + end + 1, read.size() - end - 1);
    if (fmt::format("{:08x}", sum.checksum()) != read.substr(0, end)) return std::nullopt;
    std::vector<std::string> paths;
    // Only text that ends with a line break counts as a path: "a/x\nb/y\n" gives two.
    for (std::size_t begin = end + 1, next; (next = read.find('\n', begin)) != read.npos; begin = next + 1)
        paths.push_back(read.substr(begin, next - begin));
    return paths;
} catch (const std::filesystem::filesystem_error&) {
    return std::nullopt;
}

std::vector<std::string> FoundBelow(const std::filesystem::path& folder) {
    std::vector<std::string> paths;
    if (!std::filesystem::is_directory(folder)) return paths;
    // The generic form has forward slashes on every platform, and Add splits paths at those.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            paths.push_back(entry.path().lexically_relative(folder).generic_string());
    return paths;
}

// Calls `take` with the files of this name, in order, until it answers true.
void Search(std::string_view kind, std::string_view path, const auto& take) {
    const auto ask = [&](const ResourceSource& source) {
        ResourceFile* file = source.Find(kind, path);
        return file && take(file);
    };
    // The preferred source is asked even if it is not mounted. The loop then skips it, so that
    // InOrder does not list its file twice.
    if (preferred && ask(*preferred)) return;
    for (const auto& source : sources)
        if (source.get() != preferred && ask(*source)) return;
}

}  // namespace

std::string ResourceFile::Read() const { return source->Read(path); }
std::string ResourceFile::Shown() const { return source->Name() + "/" + path; }

ResourceFile* ResourceSource::Find(std::string_view kind, std::string_view name) const {
    // "Reels/Wild" of the kind "pictures" becomes "pictures/wild". The kind itself must match in
    // case, and a name with its ending finds nothing, because Add has cut the ending off.
    const auto found = _files.find(std::string(kind) + "/" + Lower(LastPart(name)));
    return found == _files.end() ? nullptr : found->second.get();
}

std::vector<ResourceFile*> ResourceSource::All(std::string_view kind) const {
    std::vector<ResourceFile*> all;
    for (const auto& [key, file] : _files)
        if (file->kind == kind) all.push_back(file.get());
    return all;
}

// "templates/ui/ErrorPrompt.json" gets the kind "templates", the name "ErrorPrompt" and the key
// "templates/errorprompt". If two paths lead to the same key, the later one replaces the earlier.
void ResourceSource::Add(const std::string& path) {
    const std::string kind = path.substr(0, path.find('/'));
    const std::string_view file = LastPart(path);
    const std::string name(file.substr(0, file.rfind('.')));
    _files[kind + "/" + Lower(name)] =
        std::make_unique<ResourceFile>(ResourceFile{this, kind, name, path, {}, {}, {}});
}

// The base is initialized before _folder, so the name is taken before the path is moved away.
ResourceFolder::ResourceFolder(std::filesystem::path folder)
    : ResourceSource(folder.filename().string()), _folder(std::move(folder)) {
    const auto listed = ListedIn(_folder);
    // A valid list is used without a look at the folder; a listed file that is missing shows only
    // when it is read.
    for (const std::string& path : listed ? *listed : FoundBelow(_folder)) Add(path);
}

std::string ResourceFolder::Read(const std::string& path) const {
    if (auto content = ReadFile(_folder / path)) return *std::move(content);
    throw std::system_error(std::make_error_code(std::errc::no_such_file_or_directory), Name() + "/" + path);
}

namespace Resources {

void Mount(std::shared_ptr<ResourceSource> source) { sources.push_back(std::move(source)); }
// Gives up only this list's share; the source lives on while someone else holds it.
void Unmount(const ResourceSource& source) {
    std::erase_if(sources, [&](const auto& mounted) { return mounted.get() == &source; });
}
void UnmountAll() { sources.clear(); }

ResourceSource* FindSource(std::string_view name) {
    for (const auto& source : sources)
        if (source->Name() == name) return source.get();
    return nullptr;
}

ResourceFile* Find(std::string_view kind, std::string_view path) {
    ResourceFile* first = nullptr;
    // Answering true ends the search at the first file. InOrder answers false to go through all
    // sources.
    Search(kind, path, [&](ResourceFile* file) { return first = file, true; });
    return first;
}

std::vector<ResourceFile*> InOrder(std::string_view kind, std::string_view path) {
    std::vector<ResourceFile*> files;
    Search(kind, path, [&](ResourceFile* file) { return files.push_back(file), false; });
    return files;
}

// Ignores the preference, and a name that exists in several sources appears once for each.
std::vector<ResourceFile*> All(std::string_view kind) {
    std::vector<ResourceFile*> all;
    for (const auto& source : sources) {
        const auto files = source->All(kind);
        all.insert(all.end(), files.begin(), files.end());
    }
    return all;
}

// Preferences may be nested, but must end in reverse order, because each restores the one it
// found. Null means no preference.
Preference::Preference(ResourceSource* source) : _before(std::exchange(preferred, source)) {}
Preference::~Preference() { preferred = _before; }

}  // namespace Resources
}  // namespace Engine
