#pragma once

#include <SDL.h>

#include <memory>

#include "engine/object/Vector.h"
#include "engine/render/Listed.h"

namespace Engine {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Pixels = std::unique_ptr<SDL_Surface, FreeSurface>;

// Pixels that quads are drawn from. The graphics device gets them when they are first drawn, and once more
// after it was lost; until then nobody needs a device.
class Texture : Listed<Texture> {
public:
    Texture() = default;
    virtual ~Texture();

    SDL_Texture* OnDevice(bool isGrey);  // none: there is no device, or there are no pixels
    bool IsOnDevice() const { return _made[0] || _made[1]; }
    virtual bool IsReady() { return true; }  // until it is, what lies on it is not drawn
    bool IsOpaque() const { return _isOpaque; }
    // From pixels to the coordinates of a vertex; 0 if there are none.
    Vector Scale() {
        if (_scale.x == 0) OnDevice(false);
        return _scale;
    }

    static void AllLeaveDevice();

protected:
    void LeaveDevice();
    // Asked whenever a device needs them; none if they cannot be had.
    virtual Pixels MakePixels() = 0;
    virtual void Update(SDL_Texture*, bool /*isGrey*/) {}  // what has changed since then
    virtual SDL_Texture* Upload(bool isGrey);

    bool _isOpaque = false;
    bool _canTurnGrey = true;
    void TakeScale(int width, int height);

private:
    friend class Listed<Texture>;

    SDL_Texture* _made[2] = {};  // in colour, in grey
    bool _hasFailed = false;
    Vector _scale;
};

Pixels Converted(SDL_Surface* surface);  // takes it over; 32 bits a pixel, alpha first
void TurnGrey(SDL_Surface& pixels);
void TakeOutBlack(SDL_Surface& pixels);  // that has come in where something was drawn over an empty ground

// Scaling mixes neighbours: black under the transparent ground of a picture would show as a dark seam.
void SpreadColors(SDL_Surface& pixels);

}  // namespace Engine
