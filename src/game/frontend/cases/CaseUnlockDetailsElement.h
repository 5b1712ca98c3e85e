#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class BadgeElement;
class Face;
namespace logic {
struct VenueUnlockInfo;
}

// From where on the star road a case or a song can be won: the venue, or else the stars that it takes.
class CaseUnlockDetailsElement final : public UIElement {
 public:
  void Setup(const std::optional<logic::VenueUnlockInfo>& unlockData);  // none: it says nothing

 private:
  Ref<Face> unlocksAtText, unlocksAtStars;
  Ref<SceneObject> unlocksAtBadgeContainer;
  Ref<BadgeElement> unlocksAtBadge;

 public:
  using Authored =
      Fields<UIElement, &CaseUnlockDetailsElement::unlocksAtText, &CaseUnlockDetailsElement::unlocksAtStars,
             &CaseUnlockDetailsElement::unlocksAtBadgeContainer, &CaseUnlockDetailsElement::unlocksAtBadge>;
};

}  // namespace lumaro
