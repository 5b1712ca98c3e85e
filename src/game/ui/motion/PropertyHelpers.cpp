/*
 * Builds tweens from a helper's own getter and setter, and picks the helper for an object. Because
 * the tweens go through the virtual accessors, an implementation only has to supply those. The
 * factory keeps its plugins sorted while adding, so a lookup is a plain walk that stops at the
 * first helper.
 */
#include "game/ui/motion/PropertyHelpers.h"

#include "engine/render/Gradient.h"
#include "engine/tween/Tweens.h"
#include "game/ui/motion/MaterialHelper.h"

namespace lumaro {

Tween IAlphaHelper::DOFade(float targetAlpha, float duration) {
  return ValueTo({this, &IAlphaHelper::Alpha}, {this, &IAlphaHelper::SetAlpha}, targetAlpha, duration);
}

Tween IColorHelper::DOColor(core::Color targetColour, float duration) {
  return ValueTo({this, &IColorHelper::Color}, {this, &IColorHelper::SetColor}, targetColour, duration);
}

// Tweens a share from 0 to 1 and looks up the colour for it, so the helper's current colour plays
// no part. The lambda holds a copy of the gradient, as it runs after this call has returned.
Tween IColorHelper::DOGradient(const Gradient& gradient, float duration) {
  const Ref<IColorHelper> self = this;
  return ValueTo([] { return 0.0f; },
                 {self.Whole(), [this, gradient](float share) { SetColor(gradient.Evaluate(share)); }}, 1.0f, duration);
}

Tween IFillAmountHelper::DOFillAmount(float fillAmount, float duration) {
  return ValueTo(
      {this, &IFillAmountHelper::FillAmount}, {this, &IFillAmountHelper::SetFillAmount}, fillAmount, duration);
}

void PropertyHelperFactory::AddPlugin(const Ref<IPropertyHelperPlugin>& plugin) {
  // Finds the first plugin with a higher order. Adding order 3 to 1, 3, 5 puts it before the 5, so
  // equal orders stay in the order of registration.
  auto later = std::ranges::find_if(plugins, [&](auto& each) { return each->Order() > plugin->Order(); });
  plugins.insert(later, plugin);
}

void PropertyHelperFactory::RemovePlugin(const Ref<IPropertyHelperPlugin>& plugin) { std::erase(plugins, plugin); }

template <class Helper>
Ref<Helper> PropertyHelperFactory::Create(
    SceneObject& target, Ref<Helper> (IPropertyHelperPlugin::*tryCreate)(SceneObject&)) const {
  for (auto& plugin : plugins)
    if (Ref<Helper> helper = ((*plugin).*tryCreate)(target)) return helper;
  // This line is compiled for each of the four interfaces, so MaterialHelper must implement them
  // all.
  return New<MaterialHelper>(target);
}

Ref<IMaterialHelper> PropertyHelperFactory::CreateMaterialHelper(SceneObject& target) const {
  return Create(target, &IPropertyHelperPlugin::TryCreateMaterialHelper);
}
Ref<IColorHelper> PropertyHelperFactory::CreateColorHelper(SceneObject& target) const {
  return Create(target, &IPropertyHelperPlugin::TryCreateColorHelper);
}
Ref<IAlphaHelper> PropertyHelperFactory::CreateAlphaHelper(SceneObject& target) const {
  return Create(target, &IPropertyHelperPlugin::TryCreateAlphaHelper);
}
Ref<IFillAmountHelper> PropertyHelperFactory::CreateFillAmountHelper(SceneObject& target) const {
  return Create(target, &IPropertyHelperPlugin::TryCreateFillAmountHelper);
}

}  // namespace lumaro
