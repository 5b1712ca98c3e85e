#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class BadgeElement;
class Face;
namespace logic {
struct VenueUnlockInfo;
}

// Shows at which venue a case or a song becomes available, or else how many stars it needs.
class CaseUnlockDetailsElement final : public UIElement {
 public:
  void Setup(const std::optional<logic::VenueUnlockInfo>& unlockData);  // nullopt: shows nothing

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
