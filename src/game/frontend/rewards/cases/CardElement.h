#pragma once
#include "game/ui/UIElement.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

class DynamicContextImage;

// Shows one card. Template: Managed/cases/Card.
class CardElement final : public UIElement {
 public:
  void Setup(const config::CardTemplate& card);

 private:
  Ref<DynamicContextImage> icon;

 public:
  using Authored = Fields<UIElement, &CardElement::icon>;
};

}  // namespace lumaro
