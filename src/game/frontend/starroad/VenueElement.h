#pragma once
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class BadgeElement;
class SwayText;

// A venue's name and badge. Either may be missing.
class VenueElement final : public UIElement {
 public:
  void Setup(const config::VenueTemplate& venue);

 private:
  Ref<SwayText> nameLabel;
  Ref<BadgeElement> badgeElement;

 public:
  using Authored = Fields<UIElement, &VenueElement::nameLabel, &VenueElement::badgeElement>;
};

}  // namespace lumaro
