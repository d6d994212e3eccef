#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Color.h"
#include "engine/render/Listed.h"
#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

namespace Engine {

// Shows what lies around its object. It sees the object layers that it names; one that names none sees all
// that no other camera in the running scenes names, whether that one is switched on or not. As long as there
// is none of that kind, the screen shows those layers by itself: so a scene without cameras is simply seen.
class Camera : public Component, Listed<Camera> {
public:
    // Half the height that it shows, in units; 0: 1280 by 720 units always fit.
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float size) { _orthographicSize = size; }
    float Depth() const { return _depth; }  // the screen by itself has 0; higher ones are drawn above
    void SetDepth(float depth) { _depth = depth; }
    const std::vector<std::string>& Layers() const { return _layers; }
    void SetLayers(std::vector<std::string> layers) { _layers = std::move(layers); }
    float Aspect() const;  // width by height of what it shows

    // From now on it draws this picture anew in each frame, and nothing on the screen.
    void DrawPicture(int width, int height);
    const std::shared_ptr<Picture>& TargetTexture() const { return _targetTexture; }  // or none

    // Pixels count from the upper left corner of the window.
    Vector WorldToScreen(Vector world) const;
    Vector ScreenToWorld(Vector pixel) const;

    static Camera* Main();  // the lowest one that is on; may be none
    static std::vector<Camera*> InRunningScenes();

private:
    friend class Renderer;
    friend class Listed<Camera>;

    float _orthographicSize = 0, _depth = 0;
    std::vector<std::string> _layers;
    std::optional<Color> _background;               // covers what lower cameras have drawn
    Vector _viewportMin{0, 0}, _viewportMax{1, 1};  // the part of the window that it fills, y upwards
    std::shared_ptr<Picture> _targetTexture;

    AUTHORED(Camera, _orthographicSize, _depth, _layers, _background, _viewportMin, _viewportMax,
             SetOrthographicSize, SetDepth)
};

}  // namespace Engine
