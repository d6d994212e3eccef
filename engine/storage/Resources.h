#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {

class ResourceSource;

// A file of the content. Objects that were made from it are kept here, so that they are made only once, and
// are deleted with their source.
struct ResourceFile {
    ResourceSource* source;
    std::string kind;  // the first folder of its path: "templates", "pictures", "data"
    std::string name;  // the file name without its ending
    std::string path;  // in the source

    std::string Read() const;
    std::string Shown() const;  // for messages

    std::weak_ptr<Asset> asset;  // exists while it is used
    std::shared_ptr<void> kept;  // exists as long as the source
    std::string loggedFault;     // is not logged again whenever the file is asked for
};

// A folder of content, or a bundle. Files are found by kind and name, without regard to upper and lower case
// and to the folders between them.
class ResourceSource {
public:
    explicit ResourceSource(std::string name) : _name(std::move(name)) {}
    ResourceSource(const ResourceSource&) = delete;
    virtual ~ResourceSource() = default;

    const std::string& Name() const { return _name; }
    ResourceFile* Find(std::string_view kind, std::string_view name) const;
    std::vector<ResourceFile*> All(std::string_view kind) const;
    virtual std::string Read(const std::string& path) const = 0;

protected:
    void Add(const std::string& path);

private:
    std::string _name;
    std::map<std::string, std::unique_ptr<ResourceFile>, std::less<>> _files;  // "templates/errorprompt"
};

class ResourceFolder : public ResourceSource {
public:
    explicit ResourceFolder(std::filesystem::path folder);
    std::string Read(const std::string& path) const override;

private:
    std::filesystem::path _folder;
};

namespace Resources {

// Adds a source. Sources are searched in this order: first the game's own content, then its bundles.
void Mount(std::shared_ptr<ResourceSource> source);
void Unmount(const ResourceSource& source);
void UnmountAll();
ResourceSource* FindSource(std::string_view name);

// Only the last part of a path counts: "Audio/AES_0_Core" finds "aes_0_core".
ResourceFile* Find(std::string_view kind, std::string_view path);
std::vector<ResourceFile*> All(std::string_view kind);
// The files of this name in all sources. The first is the answer of `Find`.
std::vector<ResourceFile*> InOrder(std::string_view kind, std::string_view path);

// As long as it exists, `source` is searched first. Used while a template is made, because each machine has
// its own picture "Wild".
class Preference {
public:
    explicit Preference(ResourceSource* source);
    ~Preference();
    Preference(const Preference&) = delete;

private:
    ResourceSource* _before;
};

}  // namespace Resources
}  // namespace Engine
