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

// One file of the content. What was made of it is remembered here, so it is made once and goes with its
// source.
struct ResourceFile {
    ResourceSource* source;
    std::string kind;  // the folder at the top: "templates", "pictures", "data"
    std::string name;  // without folders and ending
    std::string path;  // within its source

    std::string Read() const;
    std::string Shown() const;  // for messages

    std::weak_ptr<Asset> asset;  // as long as somebody uses it
    std::shared_ptr<void> kept;  // as long as the source is there
};

// A folder of content, or a bundle. Its files are known by kind and name, whatever their case and the folders
// between.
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

// The sources that are asked, in the order of mounting: first what the game ships with, then its bundles.
void Mount(std::shared_ptr<ResourceSource> source);
void Unmount(const ResourceSource& source);
void UnmountAll();
ResourceSource* FindSource(std::string_view name);

// The last part of a path names the file: "Audio/AES_0_Core" is "aes_0_core".
ResourceFile* Find(std::string_view kind, std::string_view path);
std::vector<ResourceFile*> All(std::string_view kind);
// The files of this name in all sources, the one that `Find` answers first.
std::vector<ResourceFile*> InOrder(std::string_view kind, std::string_view path);

// While something of a source is being made, that source is asked first: each machine has a picture "Wild".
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
