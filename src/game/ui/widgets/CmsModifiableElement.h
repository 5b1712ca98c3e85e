#pragma once
#include "game/ui/UIElement.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

class GradientCore;

// A part of a widget whose colours the content can change. The content refers to its tag. So a new design needs no new
// template.
class CmsModifiableElement : public UIElement {
 public:
  // Does nothing when the modifier has another tag or type.
  void TryApplyModification(const config::CmsVisualModifier& modifier);

 protected:
  virtual void ApplyModification(const config::CmsVisualModifier& modifier) = 0;

 private:
  std::string elementTag;

 public:
  using Authored = Fields<Component, &CmsModifiableElement::elementTag>;
};

class CmsModifiableGraphicElement final : public CmsModifiableElement {
  void ApplyModification(const config::CmsVisualModifier& modifier) override;
  Ref<Graphic> graphic;

 public:
  using Authored = Fields<CmsModifiableElement, &CmsModifiableGraphicElement::graphic>;
};

class CmsModifiableGradientElement final : public CmsModifiableElement {
  void ApplyModification(const config::CmsVisualModifier& modifier) override;
  Ref<GradientCore> backgroundGradient;

 public:
  using Authored = Fields<CmsModifiableElement, &CmsModifiableGradientElement::backgroundGradient>;
};

}  // namespace lumaro
