/*
 * Turns the trauma into random jolts of position and rotation in each frame, while the trauma
 * falls by the decay. The jolts are added to the placement stored in OnStarted, not to the current
 * one, so they do not pile up. A decay of 0 or less would keep the trauma from running out, so the
 * content checks reject it.
 */
#include "game/effects/cameras/Shake.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"

namespace Slots {

using Engine::Asset, Engine::Component;
DESCRIBED(ShakeConfig, Asset);
DESCRIBED(Shake, Component);

void ShakeConfig::Check() const {
    if (_decay <= 0) throw std::runtime_error("without a decay it would shake for ever");
}

static const Engine::Content::Check shakeConfigs("data", [](Engine::ResourceFile& file) {
    // Data files without this type are skipped before anything is loaded.
    if (!Engine::Content::Parse(file).contains("ShakeConfig")) return;
    if (const auto config = Engine::Content::FindData<ShakeConfig>(file.name)) config->Check();
});

void Shake::CheckContent() {
    if (_config) _config->Check();
}

void Shake::ApplyTrauma(float traumaValue) { _trauma = std::clamp(_trauma + traumaValue, 0.f, 1.f); }

void Shake::SetShakeConfig(std::shared_ptr<ShakeConfig> config) {
    if (config) _config = std::move(config);
}

void Shake::OnStarted() {
    const Engine::Placement& place = Host().place;
    _startingPosition = place.position;
    _startingRotation = {place.tilt, place.turn};
}

void Shake::OnFrame() {
    if (_trauma <= 0 || !_config) return;
    // Taken before the decay. A trauma of 0.5 with a power of 2 gives 0.25, so a maximum offset of
    // 4 moves the object by at most 1 along each axis.
    const float strength = std::pow(_trauma, _config->ShakePower());
    _trauma = std::max(0.f, _trauma - _config->Decay());
    const bool isOver = _trauma == 0;
    const auto jolt = [&](float most) { return isOver ? 0 : most * strength * PerlinRandom(); };

    Engine::Placement& place = Host().place;
    // The last frame restores both parts, because a configuration that was set during the shake
    // may have switched one of them off.
    if (_config->ShakePosition() || isOver)
        place.position =
            _startingPosition + Engine::Vector{jolt(_config->MaxOffset()), jolt(_config->MaxOffset())};
    if (_config->ShakeRotation() || isOver) {
        place.tilt = {_startingRotation.x + jolt(_config->MaxPitch()),
                      _startingRotation.y + jolt(_config->MaxYaw())};
        place.turn = _startingRotation.z + jolt(_config->MaxRoll());
    }
}

// Returns random noise of either sign. Its values are rarely close to 0, so that a shaking object hardly ever
// stands still for a frame.
float Shake::PerlinRandom() {
    constexpr float kCorners[2][2] = {{0.3f, 0.85f}, {1, 0.45f}};
    const auto eased = [](float t) { return t * t * (3 - 2 * t); };
    const float a = eased(Engine::RandomNumber(0, 1)), b = eased(Engine::RandomNumber(0, 1));
    // The blend of the four corners stays between 0.3 and 1; the sign is drawn separately.
    const float noise = std::lerp(std::lerp(kCorners[0][0], kCorners[0][1], b),
                                  std::lerp(kCorners[1][0], kCorners[1][1], b), a);
    return Engine::RandomInteger(0, 2) == 1 ? -noise : noise;
}

}  // namespace Slots
