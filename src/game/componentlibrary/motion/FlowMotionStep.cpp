#include "game/componentlibrary/motion/FlowMotionStep.h"

#include "game/componentlibrary/motion/CurveMoveAction.h"
#include "game/componentlibrary/motion/EffectActions.h"
#include "game/componentlibrary/motion/UIAnimMaterialPropertyAction.h"
#include "game/ui/motion/UIAnimCustomAction.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/SwingActions.h"
#include "game/ui/motion/actions/TransformActions.h"

namespace lumaro {

template <class... A>
static std::vector<Ref<UIAnimAction>> TakeAll(Ref<A>&... places) {
  std::vector<Ref<UIAnimAction>> taken;
  auto take = [&taken](auto& place) {
    if (place && place->Enabled) taken.emplace_back(place);
    place = nullptr;
  };
  (take(places), ...);
  return taken;
}

void FlowMotionStep::OnLoaded() {
  auto old = TakeAll(
      UIAnimAnimationAction, UIAnimColorAction, UIAnimEventAction, UIAnimFadeAction, UIAnimFillAmountAction,
      UIAnimFlyAction, UIAnimHideAction, UIAnimMoveRelativeAction, UIAnimMoveToObjectAction, UIAnimMoveBetweenAction,
      UIAnimParticleAction, UIAnimPunchAction, UIAnimResizeAction, UIAnimRotateAction, UIAnimScaleAction,
      UIAnimSequencerAction, UIAnimShakeAction, UIAnimShowAction, UIAnimCustomAction, UIAnimGradientAction,
      UIAnimMaterialPropertyAction, UIAnimColorableAction, UIAnimFadeableAction, CurveMoveAction, UIAnimAudioAction);
  if (actions.empty()) actions = std::move(old);
}

}  // namespace lumaro
