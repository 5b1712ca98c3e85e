#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/motion/PropertyHelpers.h"

namespace lumaro {

struct IMaterialGetter {  // a component that supplies the material to animate
  virtual ~IMaterialGetter() = default;
  virtual Ref<engine::Material> GetMaterial() const = 0;
};

struct iColorable {  // a component that has a colour of its own
  virtual ~iColorable() = default;
  virtual core::Color Color() const = 0;
  virtual void SetColor(core::Color color) = 0;
};

// Colour, alpha and fill of whatever the engine draws. A canvas group fades before the graphic beside it does. What the
// object has is found once, here; a component that it lacks reads as white, and 0 of alpha and fill.
class MaterialHelper
    : public Object,
      public IAlphaHelper,
      public IColorHelper,
      public IFillAmountHelper,
      public IMaterialHelper {
 public:
  explicit MaterialHelper(SceneObject& target);
  float Alpha() const override;
  void SetAlpha(float alpha) override;
  core::Color Color() const override;
  void SetColor(core::Color color) override;
  float FillAmount() const override;
  void SetFillAmount(float amount) override;
  Ref<engine::Material> GetMaterial(bool createInstance) override;

 protected:
  virtual bool HasColor() const { return graphic || spriteRenderer || ColoredMaterial(); }
  bool IsFlat() const { return graphic || spriteRenderer; }

 private:
  Ref<engine::Material> ColoredMaterial() const;

  Ref<CanvasGroup> canvasGroup;
  Ref<Graphic> graphic;
  Ref<Image> image;  // the same
  Ref<Renderer> renderer;
  Ref<SpriteRenderer> spriteRenderer;  // the same
  Ref<IMaterialGetter> materialGetter;
};

// Knows components of the game with a colour of their own, too.
class MaterialHelperExtended final : public MaterialHelper {
 public:
  explicit MaterialHelperExtended(SceneObject& target)
      : MaterialHelper(target), colorable(target.GetComponent<iColorable>()) {}
  core::Color Color() const override { return colorable && !IsFlat() ? colorable->Color() : MaterialHelper::Color(); }
  void SetColor(core::Color color) override {
    colorable && !IsFlat() ? colorable->SetColor(color) : MaterialHelper::SetColor(color);
  }

 private:
  bool HasColor() const override { return colorable || MaterialHelper::HasColor(); }
  Ref<iColorable> colorable;
};

}  // namespace lumaro
