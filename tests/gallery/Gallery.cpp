#include "tests/gallery/Gallery.h"

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Resources.h"

namespace Gallery {

void Open() {
    using namespace Engine;
    Resources::Mount(std::make_shared<ResourceFolder>(TheApplication().ContentFolder() / "gallery"));
    TheScenes().Load("Gallery");
}

}  // namespace Gallery
