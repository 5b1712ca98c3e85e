#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/motion/PropertyHelpers.h"

namespace lumaro {

struct IMaterialGetter {  // implemented by components that provide a material for animations
  virtual ~IMaterialGetter() = default;
  virtual Ref<engine::Material> GetMaterial() const = 0;
};

struct iColorable {  // implemented by components with their own colour
  virtual ~iColorable() = default;
  virtual core::Color Color() const = 0;
  virtual void SetColor(core::Color color) = 0;
};

// Reads and writes the colour, alpha and fill amount of anything that the engine draws. A CanvasGroup takes the alpha
// before a Graphic does. The constructor looks the components up once. Without them, the colour reads as white, and the
// alpha and fill amount read as 0.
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
  bool HasValidColorMaterial() const;  // false for a renderer whose material has no colour

 protected:
  virtual bool HasColor() const { return graphic || spriteRenderer || ColoredMaterial(); }
  bool IsFlat() const { return graphic || spriteRenderer; }

 private:
  Ref<engine::Material> ColoredMaterial() const;

  Ref<CanvasGroup> canvasGroup;
  Ref<Graphic> graphic;
  Ref<Image> image;  // the same object as graphic
  Ref<Renderer> renderer;
  Ref<SpriteRenderer> spriteRenderer;  // the same object as renderer
  Ref<IMaterialGetter> materialGetter;
};

// Also supports components that implement iColorable.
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
