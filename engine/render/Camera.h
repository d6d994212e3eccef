#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/Color.h"
#include "engine/render/Listed.h"
#include "engine/render/RenderTexture.h"
#include "engine/scene/Component.h"

namespace Engine {

class VirtualCamera;

// Shows the part of the world around its object. A camera sees the object layers that it names. If it names
// none, it sees all layers that no other camera in the running scenes names, even if that one is switched
// off. If there is no such camera, these layers are shown without one, so a scene needs no camera.
class Camera : public Component, Listed<Camera> {
public:
    // Half the height that it shows, in units. With 0, 1280 by 720 units always fit.
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float size) { _orthographicSize = size; }
    // Cameras with a higher one are drawn above; layers without a camera have 0.
    float Depth() const { return _depth; }
    void SetDepth(float depth) { _depth = depth; }
    const std::vector<std::string>& Layers() const { return _layers; }
    void SetLayers(std::vector<std::string> layers) { _layers = std::move(layers); }
    float Aspect() const;  // width divided by height

    // From now on the camera draws to its `TargetTexture` in each frame, and not on the screen.
    void DrawPicture(int width, int height);
    void SetTargetTexture(std::shared_ptr<RenderTexture> picture) { _targetTexture = std::move(picture); }
    const std::shared_ptr<RenderTexture>& TargetTexture() const { return _targetTexture; }  // may be null

    // The virtual camera that it follows, or null. The object of the camera does not move, and may shake
    // meanwhile.
    VirtualCamera* Followed() const { return _followed; }
    bool IsGliding() const { return _glided < _glide; }

    // In pixels from the upper left corner of the window.
    Vector WorldToScreen(Vector world) const;
    Vector ScreenToWorld(Vector pixel) const;

    static Camera* Main();  // the lowest active camera, or null
    static std::vector<Camera*> InRunningScenes();

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    friend class Renderer;
    friend class Listed<Camera>;

    // How its view differs from that at its own place.
    struct Shot {
        Vector shift;
        float width = 1;
    };

    bool Sees(int layer) const;
    Shot ShotOf(const VirtualCamera& followed) const;

    Ref<VirtualCamera> _followed;
    Shot _shot, _shotBefore;
    Vector _home;                                   // the position of its object
    float _glide = 0, _glided = 0, _glideHome = 0;  // seconds
    bool _isNew = true, _isFollowing = false;

    float _orthographicSize = 0, _depth = 0;
    std::vector<std::string> _layers;
    std::optional<Color> _background;               // drawn over the pictures of lower cameras
    Vector _viewportMin{0, 0}, _viewportMax{1, 1};  // the part of the window that it fills; y grows upwards
    std::shared_ptr<RenderTexture> _targetTexture;

    AUTHORED(Camera, _orthographicSize, _depth, _layers, _background, _viewportMin, _viewportMax,
             _targetTexture, SetOrthographicSize, SetDepth)
};

}  // namespace Engine
