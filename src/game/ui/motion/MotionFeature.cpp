#include "game/ui/motion/MotionFeature.h"

#include "game/ui/canvas/AutoUiScreenCanvasLink.h"
#include "game/ui/motion/CurveStore.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/FlowMotionStep.h"
#include "game/ui/motion/actions/CurveMoveAction.h"
#include "game/ui/motion/actions/EffectActions.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/SwingActions.h"
#include "game/ui/motion/actions/TransformActions.h"
#include "game/ui/motion/actions/UIAnimMaterialPropertyAction.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/motion/custom/FlowCustomTransformPathAction.h"
#include "game/ui/motion/custom/FlowTransformProxy.h"
#include "game/ui/motion/custom/LookCustomActions.h"
#include "game/ui/motion/custom/NumberCustomActions.h"
#include "game/ui/motion/custom/PlaceCustomActions.h"
#include "game/ui/motion/custom/SizeCustomActions.h"
#include "game/ui/motion/widgets/AnimSequencerWidgets.h"
#include "game/ui/motion/widgets/FlowTransformTracker.h"
#include "game/ui/motion/widgets/FlowTransition.h"

namespace lumaro {

void MotionFeature::RegisterTypes() {
  RegisterComponents<FlowMotion, FlowMotionStore, CurveStore, AutoUiScreenCanvasLink>();
  RegisterValues<AnimSequencerStep, FlowMotionStep>();
  RegisterValues<UIAnimMoveRelativeAction, UIAnimMoveBetweenAction, UIAnimMoveToObjectAction, UIAnimFlyAction,
                 UIAnimScaleAction, UIAnimRotateAction, UIAnimResizeAction>();
  RegisterValues<UIAnimColorAction, UIAnimColorableAction, UIAnimFadeAction, UIAnimFadeableAction,
                 UIAnimFillAmountAction, UIAnimGradientAction, UIAnimShowAction, UIAnimHideAction>();
  RegisterValues<UIAnimPunchAction, UIAnimShakeAction, CurveMoveAction, UIAnimMaterialPropertyAction,
                 UIAnimParticleAction, UIAnimAnimationAction>();
  RegisterValues<UIAnimWaitAction, UIAnimEventAction, UIAnimSequencerAction, UIAnimAudioAction, UIAnimCustomAction>();

  RegisterComponents<
      LerpPivotCustomAction, LerpScaleCustomAction, MoveTransformCustomAction, MoveToTransformCustomAction,
      MoveCurveCustomAction, MoveRelativeCustomAction, RotateCustomAction, LerpToRectTransform, SetParentCustomAction,
      ResizeRectCustomAction, ResizeLayoutElementCustomAction>();
  RegisterComponents<InterpolateNumberCustomAction, RankInterpolateNumberCustomAction, ImageFillCustomAction,
                     SetStyleValueCustomAction, StyleLevelFillCustomAction>();
  RegisterComponents<CanvasGroupFadeCustomAction, ChangeColorCustomAction, RichText_TextColorCustomAction>();
  RegisterComponents<FlowCustomTransformPathAction, FlowTransformProxy>();

  RegisterComponents<FlowChain, SequenceChain, GroupChainStep, ParallelChainStep, ProxyChainStep, ToggleProxyChainStep,
                     MotionChainStep, UIAnimChainStep, AnimationChainStep, WaitChainStep>();
  RegisterComponents<ActionChainStep, CoroutineChainStep, WaitForSecondsChainStep, WaitForRandomSecondsChainStep,
                     WaitOnButtonChainStep, WaitOnUIButtonRedundantChainStep, FtueTriggerChainStep,
                     UpdateCurrencyChainStep, FlyingElementsChainStep, SkipSongsOverride>();

  RegisterValues<FlowMultiToggleEntry>();
  RegisterComponents<FlowButton, FlowToggle, FlowMultiToggle, FlowTransition, FlowTransformTracker>();
  RegisterComponents<AnimSequencerButton, AnimSequencerToggle, AnimSequencerState>();
}

}  // namespace lumaro
