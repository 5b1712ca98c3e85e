#include "game/ui/motion/PropertyHelpers.h"

#include "game/ui/motion/MaterialHelper.h"

namespace lumaro {

void PropertyHelperFactory::AddPlugin(const Ref<IPropertyHelperPlugin>& plugin) {
  auto later = std::ranges::find_if(plugins, [&](auto& each) { return each->Order() > plugin->Order(); });
  plugins.insert(later, plugin);
}

void PropertyHelperFactory::RemovePlugin(const Ref<IPropertyHelperPlugin>& plugin) { std::erase(plugins, plugin); }

template <class Helper>
Ref<Helper> PropertyHelperFactory::Create(
    SceneObject& target, Ref<Helper> (IPropertyHelperPlugin::*tryCreate)(SceneObject&)) const {
  for (auto& plugin : plugins)
    if (Ref<Helper> helper = ((*plugin).*tryCreate)(target)) return helper;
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
