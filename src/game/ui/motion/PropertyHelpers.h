#pragma once
#include "core/math/Color.h"
#include "engine/EngineClasses.h"
#include "engine/tween/Tween.h"

namespace engine {
struct Gradient;
}

namespace lumaro {

// Interfaces for properties that different kinds of objects have. Animations use them to read, write and tween these
// properties. Durations are in seconds.
class IAlphaHelper {
 public:
  virtual ~IAlphaHelper() = default;
  virtual float Alpha() const = 0;
  virtual void SetAlpha(float alpha) = 0;
  virtual Tween DOFade(float targetAlpha, float duration);
};
class IColorHelper {
 public:
  virtual ~IColorHelper() = default;
  virtual core::Color Color() const = 0;
  virtual void SetColor(core::Color color) = 0;
  virtual Tween DOColor(core::Color targetColour, float duration);
  virtual Tween DOGradient(const engine::Gradient& gradient, float duration);
};
class IFillAmountHelper {
 public:
  virtual ~IFillAmountHelper() = default;
  virtual float FillAmount() const = 0;
  virtual void SetFillAmount(float amount) = 0;
  virtual Tween DOFillAmount(float fillAmount, float duration);
};
class IMaterialHelper {
 public:
  virtual ~IMaterialHelper() = default;
  // With createInstance, the target gets its own copy of the material. Changes then affect only this target.
  virtual Ref<engine::Material> GetMaterial(bool createInstance) = 0;
};

// Supports special components of a game. A function returns null when it does not support the target.
class IPropertyHelperPlugin {
 public:
  virtual ~IPropertyHelperPlugin() = default;
  virtual int Order() const = 0;  // plugins with a lower number are asked first
  virtual Ref<IMaterialHelper> TryCreateMaterialHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IColorHelper> TryCreateColorHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IAlphaHelper> TryCreateAlphaHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IFillAmountHelper> TryCreateFillAmountHelper(SceneObject& target) { return nullptr; }
};

// Creates the helper for an object's property. It asks the plugins first. If none supports the object, it returns a
// MaterialHelper.
class PropertyHelperFactory final {
 public:
  void AddPlugin(const Ref<IPropertyHelperPlugin>& plugin);
  void RemovePlugin(const Ref<IPropertyHelperPlugin>& plugin);
  Ref<IMaterialHelper> CreateMaterialHelper(SceneObject& target) const;
  Ref<IColorHelper> CreateColorHelper(SceneObject& target) const;
  Ref<IAlphaHelper> CreateAlphaHelper(SceneObject& target) const;
  Ref<IFillAmountHelper> CreateFillAmountHelper(SceneObject& target) const;

 private:
  template <class Helper>
  Ref<Helper> Create(SceneObject& target, Ref<Helper> (IPropertyHelperPlugin::*tryCreate)(SceneObject&)) const;
  std::vector<Ref<IPropertyHelperPlugin>> plugins;  // sorted by Order()

 public:
  static Static<PropertyHelperFactory> Instance;
};
inline Static<PropertyHelperFactory> PropertyHelperFactory::Instance;

}  // namespace lumaro
