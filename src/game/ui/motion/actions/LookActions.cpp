/*
 * Checks whether targets suit the look actions, works out the value for a fade, and runs the
 * gradient action. The checks add their findings to a list, and a finding alone does not make an
 * action fail: the return value is separate. The gradient action makes its helper in Cache, and
 * Prepare and Perform depend on it.
 */
#include "game/ui/motion/actions/LookActions.h"

#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace lumaro {

// Reports a problem if the target has nothing with a colour. That can be a graphic, an iColorable, or a renderer whose
// material has a colour.
static void ValidateColor(SceneObject* target, std::vector<UIAnimAction::ValidationResult>& validationResults) {
  // A missing target is not reported here. For the three component types, no material is examined.
  if (!target || target->GetComponent<Graphic>() || target->GetComponent<iColorable>() ||
      target->GetComponent<IMaterialGetter>())
    return;
  auto* renderer = target->GetComponent<Renderer>();
  if (!renderer)
    return validationResults.push_back({nullptr, "No Renderer or Graphic!", "Missing renderer or graphic."});
  // A sprite renderer is accepted without a look at its material.
  if (As<SpriteRenderer>(renderer)) return;
  const Ref<Material> material = renderer->SharedMaterial();
  if (!material)
    validationResults.push_back({renderer, "No Material!", "You need to add a material to this renderer."});
  else if (!New<MaterialHelper>(*target)->HasValidColorMaterial())
    validationResults.push_back({material, "No Color Property!", "This material has no '_Color' property."});
}

bool UIAnimColorAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  ValidateColor(Target(), validationResults);
  // The colour findings do not affect the result, which comes from the base class alone.
  return UIAnimPropertyAction::ValidateAction(validationResults);
}

bool UIAnimGradientAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  ValidateColor(Target(), validationResults);
  return true;
}

float UIAnimFadeAction::Away() const {
  // Alpha is used as it stands, without the clamp below.
  if (FadeMode == ChangeModes::Absolute || Direction == StepDirections::FromCurrent) return Alpha;
  // The change is relative to the original alpha, so it can leave the valid range; 1.3 becomes 1.
  return std::clamp(Changed(FadeMode, Alpha, original), 0.0f, 1.0f);
}

bool UIAnimFadeAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  // The lines below dereference Target(), so a missing target must be refused here.
  if (!UIAnimPropertyAction::ValidateAction(validationResults)) return false;
  // A CanvasGroup is enough for a fade, so the colour checks are skipped.
  if (Target()->GetComponent<CanvasGroup>()) return true;
  ValidateColor(Target(), validationResults);
  if (As<RectTransform>(Target()->Transform()) && Target()->GetComponent<Graphic>())
    validationResults.push_back(
        {Target(), "Missing Canvas Group", "This action may not function correctly without a CanvasGroup component."});
  return true;
}

bool UIAnimFillAmountAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  if (!UIAnimPropertyAction::ValidateAction(validationResults)) return false;
  if (!Target()->GetComponent<Image>())
    validationResults.push_back({Target(), "No Image!", "This action requires an Image Component."});
  return true;
}

void UIAnimGradientAction::Cache(ObjectActionMap& resetMap) {
  if (!Target()) return;
  helper = PropertyHelperFactory::Instance->CreateColorHelper(*Target());
  // The colour is read now and stored in the lambda, so a reset restores it even after the tween
  // has changed the helper's colour.
  Register(resetMap, ColorTag, {this, [this, original = helper->Color()] { helper->SetColor(original); }});
}

void UIAnimGradientAction::Prepare(ObjectActionMap& preparationMap) {
  // The same colour as the tween's at share 0, so the target does not jump when the step starts.
  if (helper) Register(preparationMap, ColorTag, {this, [this] { helper->SetColor(Gradient.Evaluate(0)); }});
}

void UIAnimGradientAction::Perform(float time, Sequence& sequence) {
  if (!Target() || !helper) return;
  Tween tween = helper->DOGradient(Gradient, Step().Duration);
  sequence.Insert(time, SetStepSettings(tween, Ease));
}

}  // namespace lumaro
