#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"

namespace Slots {

// Fills a bar according to a parameter of an animator.
class AnimatorFill : public Engine::Component {
public:
    void OnFrame() override { _image->SetFillAmount(_animator->GetFloat(_parameter)); }

private:
    std::string _parameter;
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::Image> _image;
    AUTHORED(AnimatorFill, _parameter, _animator, _image)
};
DESCRIBED(AnimatorFill, Engine::Component);

}  // namespace Slots
