#pragma once
#include "game/ui/motion/AnimSequencerStep.h"

namespace lumaro {

class CurveMoveAction;
class UIAnimAnimationAction;
class UIAnimAudioAction;
class UIAnimColorAction;
class UIAnimColorableAction;
class UIAnimCustomAction;
class UIAnimEventAction;
class UIAnimFadeAction;
class UIAnimFadeableAction;
class UIAnimFillAmountAction;
class UIAnimFlyAction;
class UIAnimGradientAction;
class UIAnimHideAction;
class UIAnimMaterialPropertyAction;
class UIAnimMoveBetweenAction;
class UIAnimMoveRelativeAction;
class UIAnimMoveToObjectAction;
class UIAnimParticleAction;
class UIAnimPunchAction;
class UIAnimResizeAction;
class UIAnimRotateAction;
class UIAnimScaleAction;
class UIAnimSequencerAction;
class UIAnimShakeAction;
class UIAnimShowAction;

// A step in the old format, which has one field for each kind of action. OnLoaded copies the enabled actions to the
// actions list, in the order of the fields.
class FlowMotionStep final : public AnimSequencerStep {
 public:
  void OnLoaded() override;

 private:
  Ref<lumaro::UIAnimAnimationAction> UIAnimAnimationAction;
  Ref<lumaro::UIAnimColorAction> UIAnimColorAction;
  Ref<lumaro::UIAnimEventAction> UIAnimEventAction;
  Ref<lumaro::UIAnimFadeAction> UIAnimFadeAction;
  Ref<lumaro::UIAnimFillAmountAction> UIAnimFillAmountAction;
  Ref<lumaro::UIAnimFlyAction> UIAnimFlyAction;
  Ref<lumaro::UIAnimHideAction> UIAnimHideAction;
  Ref<lumaro::UIAnimMoveRelativeAction> UIAnimMoveRelativeAction;
  Ref<lumaro::UIAnimMoveToObjectAction> UIAnimMoveToObjectAction;
  Ref<lumaro::UIAnimMoveBetweenAction> UIAnimMoveBetweenAction;
  Ref<lumaro::UIAnimParticleAction> UIAnimParticleAction;
  Ref<lumaro::UIAnimPunchAction> UIAnimPunchAction;
  Ref<lumaro::UIAnimResizeAction> UIAnimResizeAction;
  Ref<lumaro::UIAnimRotateAction> UIAnimRotateAction;
  Ref<lumaro::UIAnimScaleAction> UIAnimScaleAction;
  Ref<lumaro::UIAnimSequencerAction> UIAnimSequencerAction;
  Ref<lumaro::UIAnimShakeAction> UIAnimShakeAction;
  Ref<lumaro::UIAnimShowAction> UIAnimShowAction;
  Ref<lumaro::UIAnimCustomAction> UIAnimCustomAction;
  Ref<lumaro::UIAnimGradientAction> UIAnimGradientAction;
  Ref<lumaro::UIAnimMaterialPropertyAction> UIAnimMaterialPropertyAction;
  Ref<lumaro::UIAnimColorableAction> UIAnimColorableAction;
  Ref<lumaro::UIAnimFadeableAction> UIAnimFadeableAction;
  Ref<lumaro::CurveMoveAction> CurveMoveAction;
  Ref<lumaro::UIAnimAudioAction> UIAnimAudioAction;

 public:
  using Authored = Fields<
      AnimSequencerStep, &FlowMotionStep::UIAnimAnimationAction, &FlowMotionStep::UIAnimColorAction,
      &FlowMotionStep::UIAnimEventAction, &FlowMotionStep::UIAnimFadeAction, &FlowMotionStep::UIAnimFillAmountAction,
      &FlowMotionStep::UIAnimFlyAction, &FlowMotionStep::UIAnimHideAction, &FlowMotionStep::UIAnimMoveRelativeAction,
      &FlowMotionStep::UIAnimMoveToObjectAction, &FlowMotionStep::UIAnimMoveBetweenAction,
      &FlowMotionStep::UIAnimParticleAction, &FlowMotionStep::UIAnimPunchAction, &FlowMotionStep::UIAnimResizeAction,
      &FlowMotionStep::UIAnimRotateAction, &FlowMotionStep::UIAnimScaleAction, &FlowMotionStep::UIAnimSequencerAction,
      &FlowMotionStep::UIAnimShakeAction, &FlowMotionStep::UIAnimShowAction, &FlowMotionStep::UIAnimCustomAction,
      &FlowMotionStep::UIAnimGradientAction, &FlowMotionStep::UIAnimMaterialPropertyAction,
      &FlowMotionStep::UIAnimColorableAction, &FlowMotionStep::UIAnimFadeableAction, &FlowMotionStep::CurveMoveAction,
      &FlowMotionStep::UIAnimAudioAction>;
};

}  // namespace lumaro
