#include "game/ui/motion/MotionComponents.h"

#include "game/ui/canvas/AutoUiScreenCanvasLink.h"
#include "game/ui/motion/CurveStore.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/UIAnimCustomAction.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/TransformActions.h"

namespace lumaro {

void RegisterMotionComponents() {
  RegisterComponents<FlowMotion, FlowMotionStore, CurveStore, AutoUiScreenCanvasLink>();
  RegisterValues<AnimSequencerStep>();
  RegisterValues<UIAnimMoveRelativeAction, UIAnimMoveBetweenAction, UIAnimMoveToObjectAction, UIAnimFlyAction, UIAnimScaleAction, UIAnimRotateAction,
                 UIAnimResizeAction>();
  RegisterValues<UIAnimColorAction, UIAnimColorableAction, UIAnimFadeAction, UIAnimFadeableAction, UIAnimFillAmountAction, UIAnimGradientAction,
                 UIAnimShowAction, UIAnimHideAction>();
  RegisterValues<UIAnimWaitAction, UIAnimEventAction, UIAnimSequencerAction, UIAnimAudioAction, UIAnimCustomAction>();
}

}  // namespace lumaro
