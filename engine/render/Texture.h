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

// The pixels from which quads are drawn. They are sent to the graphics device when they are first drawn, and
// again if the device was lost.
class Texture : Listed<Texture> {
public:
    Texture() = default;
    virtual ~Texture();

    SDL_Texture* OnDevice(bool isGrey);  // null without a device or without pixels
    bool IsOnDevice() const { return _made[0] || _made[1]; }
    virtual bool IsReady() { return true; }  // if false, its pictures are left out of the frame
    bool IsOpaque() const { return _isOpaque; }
    // The factor from pixels to the coordinates of a vertex. 0 if there are no pixels.
    Vector Scale() {
        if (_scale.x == 0) OnDevice(false);
        return _scale;
    }

    static void AllLeaveDevice();

protected:
    void LeaveDevice();
    // Called whenever a device needs the pixels. Answers null if there are none.
    virtual Pixels MakePixels() = 0;
    virtual void Update(SDL_Texture*, bool /*isGrey*/) {}  // sends changed pixels to the device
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

Pixels Converted(SDL_Surface* surface);  // to 32 bits a pixel, with alpha first; deletes `surface`
void TurnGrey(SDL_Surface& pixels);
// Removes the black that was mixed in by drawing over an empty ground.
void TakeOutBlack(SDL_Surface& pixels);

// Gives transparent pixels the colour of their neighbours. Scaling mixes them in, and black ones would show
// as a dark edge.
void SpreadColors(SDL_Surface& pixels);

}  // namespace Engine
