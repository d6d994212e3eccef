#include "game/identity/LoginViewController.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(LoginViewController, Engine::Component);

}  // namespace Slots
