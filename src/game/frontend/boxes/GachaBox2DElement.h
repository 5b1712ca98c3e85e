#pragma once
#include "game/ui/UIElement.h"
#include "logic/Names.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class DynamicContextImage;

// A closed box as a flat picture. Template: Managed/boxes/Box.
class GachaBox2DElement final : public UIElement {
 public:
  void Setup(const logic::model::GachaBoxTO& gachaBox);
  void Setup(const config::GachaBoxTemplate& gachaBoxTemplate);
  RectTransform* FlyToTarget() const;

 private:
  Ref<DynamicContextImage> recordBoxImage;

 public:
  using Authored = Fields<UIElement, &GachaBox2DElement::recordBoxImage>;
};

}  // namespace lumaro
