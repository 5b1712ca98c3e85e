#pragma once
#include "core/geometry/Color.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// The same few properties of very different objects. Animations read and write them without knowing what shows them.
class IAlphaHelper {
 public:
  virtual ~IAlphaHelper() = default;
  virtual float Alpha() const = 0;
  virtual void SetAlpha(float alpha) = 0;
};
class IColorHelper {
 public:
  virtual ~IColorHelper() = default;
  virtual core::Color Color() const = 0;
  virtual void SetColor(core::Color color) = 0;
};
class IFillAmountHelper {
 public:
  virtual ~IFillAmountHelper() = default;
  virtual float FillAmount() const = 0;
  virtual void SetFillAmount(float amount) = 0;
};
class IMaterialHelper {
 public:
  virtual ~IMaterialHelper() = default;
  // With an instance it belongs to the target alone, and may be changed.
  virtual Ref<engine::Material> GetMaterial(bool createInstance) = 0;
};

// Knows special components of a game. None: it does not know this target.
class IPropertyHelperPlugin {
 public:
  virtual ~IPropertyHelperPlugin() = default;
  virtual int Order() const = 0;  // lower ones are asked first
  virtual Ref<IMaterialHelper> TryCreateMaterialHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IColorHelper> TryCreateColorHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IAlphaHelper> TryCreateAlphaHelper(SceneObject& target) { return nullptr; }
  virtual Ref<IFillAmountHelper> TryCreateFillAmountHelper(SceneObject& target) { return nullptr; }
};

// Finds who can read and write the properties of an object: a plug-in, else a MaterialHelper, which knows what the
// engine draws.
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
  std::vector<Ref<IPropertyHelperPlugin>> plugins;  // by order

 public:
  static Static<PropertyHelperFactory> Instance;
};
inline Static<PropertyHelperFactory> PropertyHelperFactory::Instance;

}  // namespace lumaro
