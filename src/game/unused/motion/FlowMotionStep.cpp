#include "game/unused/motion/FlowMotionStep.h"

#include "game/ui/motion/UIAnimCustomAction.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/SwingActions.h"
#include "game/ui/motion/actions/TransformActions.h"
#include "game/unused/motion/CurveMoveAction.h"
#include "game/unused/motion/EffectActions.h"
#include "game/unused/motion/UIAnimMaterialPropertyAction.h"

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
