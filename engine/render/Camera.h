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
    void SetTargetTexture(std::shared_ptr<RenderTexture> picture) { _targetTexture = std::move(picture); }
    const std::shared_ptr<RenderTexture>& TargetTexture() const { return _targetTexture; }  // or none

    // The virtual camera that it follows, or none. Its object stays where it is, and may shake meanwhile.
    VirtualCamera* Followed() const { return _followed; }
    bool IsGliding() const { return _glided < _glide; }

    // Pixels count from the upper left corner of the window.
    Vector WorldToScreen(Vector world) const;
    Vector ScreenToWorld(Vector pixel) const;

    static Camera* Main();  // the lowest one that is on; may be none
    static std::vector<Camera*> InRunningScenes();

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    friend class Renderer;
    friend class Listed<Camera>;

    // What it shows, beside what it would show at home.
    struct Shot {
        Vector shift;
        float width = 1;
    };

    bool Sees(int layer) const;
    Shot ShotOf(const VirtualCamera& followed) const;

    Ref<VirtualCamera> _followed;
    Shot _shot, _shotBefore;
    Vector _home;                                   // its object's position
    float _glide = 0, _glided = 0, _glideHome = 0;  // seconds
    bool _isNew = true, _isFollowing = false;

    float _orthographicSize = 0, _depth = 0;
    std::vector<std::string> _layers;
    std::optional<Color> _background;               // covers what lower cameras have drawn
    Vector _viewportMin{0, 0}, _viewportMax{1, 1};  // the part of the window that it fills, y upwards
    std::shared_ptr<RenderTexture> _targetTexture;

    AUTHORED(Camera, _orthographicSize, _depth, _layers, _background, _viewportMin, _viewportMax,
             _targetTexture, SetOrthographicSize, SetDepth)
};

}  // namespace Engine
