#include "game/ui/motion/MotionFeature.h"

#include "game/ui/motion/AutoUiScreenCanvasLink.h"
#include "game/ui/motion/CurveStore.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/SwingActions.h"
#include "game/ui/motion/actions/TransformActions.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/motion/custom/MoveCurveCustomAction.h"
#include "game/ui/motion/custom/NumberCustomActions.h"
#include "game/ui/motion/widgets/FlowTransition.h"

namespace lumaro {

void MotionFeature::RegisterTypes() {
  RegisterComponents<FlowMotion, CurveStore, AutoUiScreenCanvasLink>();
  RegisterValues<AnimSequencerStep>();
  RegisterValues<UIAnimMoveRelativeAction, UIAnimMoveBetweenAction, UIAnimMoveToObjectAction, UIAnimFlyAction,
                 UIAnimScaleAction, UIAnimRotateAction, UIAnimResizeAction>();
  RegisterValues<UIAnimColorAction, UIAnimColorableAction, UIAnimFadeAction, UIAnimFadeableAction,
                 UIAnimFillAmountAction, UIAnimGradientAction, UIAnimShowAction, UIAnimHideAction>();
  RegisterValues<UIAnimPunchAction, UIAnimShakeAction>();
  RegisterValues<UIAnimEventAction, UIAnimSequencerAction, UIAnimAudioAction, UIAnimCustomAction>();

  RegisterComponents<MoveCurveCustomAction, InterpolateNumberCustomAction, ImageFillCustomAction>();

  RegisterComponents<FlowChain, GroupChainStep, ParallelChainStep, ProxyChainStep, MotionChainStep, WaitChainStep>();
  RegisterComponents<CoroutineChainStep, FtueTriggerChainStep>();

  RegisterValues<FlowMultiToggleEntry>();
  RegisterComponents<FlowMultiToggle, FlowTransition>();
}

}  // namespace lumaro
