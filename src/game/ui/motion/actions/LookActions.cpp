#include "game/ui/motion/actions/LookActions.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace lumaro {

float UIAnimFadeAction::Away() const {
  if (FadeMode == ChangeModes::Absolute || Direction == StepDirections::FromCurrent) return Alpha;
  return std::clamp(Changed(FadeMode, Alpha, original), 0.0f, 1.0f);
}

bool UIAnimFadeAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  if (!UIAnimPropertyAction::ValidateAction(validationResults)) return false;
  if (As<RectTransform>(Target()->Transform()) && Target()->GetComponent<Graphic>() && !Target()->GetComponent<CanvasGroup>())
    validationResults.push_back({Target(), "Missing Canvas Group", "This action may not function correctly without a CanvasGroup component."});
  return true;
}

bool UIAnimFillAmountAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  if (!UIAnimPropertyAction::ValidateAction(validationResults)) return false;
  if (!Target()->GetComponent<Image>()) validationResults.push_back({Target(), "No Image!", "This action requires an Image Component."});
  return true;
}

void UIAnimGradientAction::Cache(ObjectActionMap& resetMap) {
  if (!Target()) return;
  helper = PropertyHelperFactory::Instance->CreateColorHelper(*Target());
  Register(resetMap, ColorTag, {this, [this, original = helper->Color()] { helper->SetColor(original); }});
}

void UIAnimGradientAction::Prepare(ObjectActionMap& preparationMap) {
  if (helper) Register(preparationMap, ColorTag, {this, [this] { Show(0); }});
}

void UIAnimGradientAction::Perform(float time, Sequence& sequence) {
  if (!Target() || !helper) return;
  Tween tween = Progress({this, &UIAnimGradientAction::Show});
  sequence.Insert(time, SetStepSettings(tween, Ease));
}

}  // namespace lumaro
