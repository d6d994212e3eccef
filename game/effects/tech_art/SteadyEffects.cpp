// Effects that run all the time and change something in each frame. Used by content only.
#include "engine/animation/Curve.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/MeshRenderer.h"

namespace Slots {

using Engine::Component, Engine::MeshRenderer, Engine::Vector;

struct TechArtAnimCurve {
    enum class Wrap { once, loop, pingpong, clampForever };
    BOOST_DESCRIBE_NESTED_ENUM(Wrap, once, loop, pingpong, clampForever)

    void SetUpCurve() {
        using enum Engine::CurveEnd;
        curve.after = wrapMode == Wrap::loop ? Loop : wrapMode == Wrap::pingpong ? PingPong : Hold;
    }
    void Init() { SetUpCurve(); }
    void BuildCurve() { curve = {{0, 0}, {duration, 0}}; }

    std::string name;
    Wrap wrapMode = Wrap::once;
    float duration = 1;
    Engine::Curve curve;  // evaluated at the game's time
    Engine::Ref<Engine::SceneObject> target;
};
BOOST_DESCRIBE_STRUCT(TechArtAnimCurve, (), (name, wrapMode, duration, curve, target))

// Adds the values of its curves to the scale or position of their targets, on both axes and in each frame.
class TechArtAnimCurveController : public Component {
public:
    enum class Type { Scale, Position };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Scale, Position)

    void BuildAnimCurves() { std::ranges::for_each(AnimCurves, &TechArtAnimCurve::SetUpCurve); }

    void OnStarted() override { BuildAnimCurves(); }
    void OnFrame() override {
        for (const TechArtAnimCurve& entry : AnimCurves) {
            if (!entry.target) return;
            const float step = entry.curve.Evaluate(float(Engine::Time().game));
            Engine::Placement& place = entry.target->place;
            (type == Type::Scale ? place.scale : place.position) += {step, step};
        }
    }

private:
    std::vector<TechArtAnimCurve> AnimCurves;
    Type type = Type::Scale;
    AUTHORED(TechArtAnimCurveController, AnimCurves, type, BuildAnimCurves)
};
DESCRIBED(TechArtAnimCurveController, Component);

// Animates a picture that consists of a grid of cells. The renderer beside it shows them row by row,
// according to the game's time.
class TechArtTextureSheetAnimator : public Component {
public:
    void OnLateFrame() override {
        auto* renderer = Get<Engine::RendererComponent>();
        if (!renderer || _tileX <= 0 || u_tileY <= 0) return;
        const auto cell = std::int64_t(Engine::Time().game * std::abs(framesPerSecond));
        const Vector size{1 / float(_tileX), 1 / float(u_tileY)};
        const Vector place{float(cell % _tileX), float(u_tileY - 1 - cell / _tileX % u_tileY)};
        renderer->OwnMaterial().SetTexturePart(place * size, size);
    }

private:
    int _tileX = 4, u_tileY = 16;
    float framesPerSecond = 30;
    AUTHORED(TechArtTextureSheetAnimator, _tileX, u_tileY, framesPerSecond)
};
DESCRIBED(TechArtTextureSheetAnimator, Component);

// Blends the vertex colours of the mesh beside it towards those of other meshes. In each frame they move by
// the fraction that the two axes give. If both axes are 0, the mesh has its default colours.
class TechArtVertexColorAnimator : public Component {
public:
    enum class Type { Manual, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Manual, Trigger)

    void SetAxis(Vector axis) { _xAxis = axis.x, _yAxis = axis.y; }

    void OnStarted() override { UpdateMeshVertices(*_defaultVertexColors, 1); }
    void OnFrame() override {
        if (_xAxis == 0 && _yAxis == 0) return UpdateMeshVertices(*_defaultVertexColors, 1);
        UpdateMeshVertices(*_xAxisVertexColors.at(_xAxis >= 0), std::abs(_xAxis));
        UpdateMeshVertices(*_yAxisVertexColors.at(_yAxis >= 0), std::abs(_yAxis));
    }
    void CheckContent() override {
        if (!Get<MeshRenderer>() || _xAxisVertexColors.size() < 2 || _yAxisVertexColors.size() < 2)
            throw std::runtime_error("it needs a mesh beside it, and two for each axis");
    }

private:
    void UpdateMeshVertices(const MeshRenderer& targetMesh, float amount) {
        auto* mesh = Get<MeshRenderer>();
        if (!mesh) return;
        MeshRenderer::Corners colors = mesh->Colors();
        for (std::size_t i = 0; i < colors.size(); ++i)
            colors[i] = Lerp(colors[i], targetMesh.Colors()[i], std::min(amount, 1.f));
        mesh->SetColors(colors);
    }

    Engine::Ref<MeshRenderer> _defaultVertexColors;
    // The first is for values below 0, the second for values from 0 on.
    std::vector<Engine::Ref<MeshRenderer>> _xAxisVertexColors, _yAxisVertexColors;
    float _xAxis = 0, _yAxis = 0;
    Type type = Type::Manual;  // for authors only; the game does not use it
    AUTHORED(TechArtVertexColorAnimator, _defaultVertexColors, _xAxisVertexColors, _yAxisVertexColors, _xAxis,
             _yAxis, type, SetAxis)
};
DESCRIBED(TechArtVertexColorAnimator, Component);

// Scales a mesh with the size 1 to the size of a rectangle. The size is read when the component is enabled or
// called.
class MeshScaler2D : public Component {
public:
    enum class ScaleBehaviors { lockHeightWidth, lockHeight, lockWidth };
    BOOST_DESCRIBE_NESTED_ENUM(ScaleBehaviors, lockHeightWidth, lockHeight, lockWidth)

    void SetMeshSize() {
        if (!_transform2D || !_transform3D) return;
        Vector size = _transform2D->Area().Size();
        if (scaleBehavior == ScaleBehaviors::lockHeight) size.x = size.y;
        if (scaleBehavior == ScaleBehaviors::lockWidth) size.y = size.x;
        _transform3D->SetScale(size);
    }

    void OnEnabled() override { SetMeshSize(); }
    void OnStarted() override { SetMeshSize(); }

private:
    ScaleBehaviors scaleBehavior = ScaleBehaviors::lockHeightWidth;
    Engine::OptionalRef<Engine::SceneObject> _transform2D, _transform3D;  // the rectangle and the mesh
    AUTHORED(MeshScaler2D, scaleBehavior, _transform2D, _transform3D, SetMeshSize)
};
DESCRIBED(MeshScaler2D, Component);

}  // namespace Slots
