#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Sizes a picture by its own proportions. It updates the size when the picture or the parent's size changes.
class TextureInParentElement : public Component {
 public:
  void UpdateTransformSize();
  void OnLateUpdate() override { UpdateTransformSize(); }

 protected:
  virtual float Choose(float widthScale, float heightScale) const = 0;

 private:
  Ref<RectTransform> target, parent;
  Ref<Graphic> image;

 public:
  using Authored = Fields<Component, &TextureInParentElement::target, &TextureInParentElement::parent,
                          &TextureInParentElement::image>;
};

class EnvelopeTextureInParentElement final : public TextureInParentElement {  // covers the whole parent
  float Choose(float widthScale, float heightScale) const override { return std::max(widthScale, heightScale); }

 public:
  using Authored = Fields<TextureInParentElement>;
};

class FitTextureInParentElement final : public TextureInParentElement {  // fits inside the parent
  float Choose(float widthScale, float heightScale) const override { return std::min(widthScale, heightScale); }

 public:
  using Authored = Fields<TextureInParentElement>;
};

}  // namespace lumaro
