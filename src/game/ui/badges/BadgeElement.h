#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/config/cosmetics.fwd.h"

namespace lumaro {

class GradingClientSystem;
class SwayText;

enum class BadgeVisual { MainRing, SecondRing, SpeakerBase, Rank, InnerTop, InnerLeft, InnerRight, InnerBottom, Outer };
class BadgeElementVisualState final : public TypedFlowMultiToggle<BadgeVisual> {};

// Shows a rank of the player: its number inside coloured rings, with the ornaments of that rank.
// The template is Managed/RankBadge.
class BadgeElement final : public UIElement {
 public:
  void Setup(const config::BadgeTemplate* badge);  // shows nothing for a badge without a number

 private:
  void ShowParts(bool has, const config::BadgeVisualLayout* layout) const;

  Inject<GradingClientSystem> gradingClientSystem;
  Ref<SwayText> badgeNumberLabel;  // can be null, as can badgeTint
  Ref<Graphic> badgeTint;
  std::vector<Ref<Graphic>> badgeTints1, badgeTints2;
  Ref<BadgeElementVisualState> visualsState;  // null: the badge is only a number

 public:
  using Authored = Fields<Component, &BadgeElement::badgeNumberLabel, &BadgeElement::badgeTint,
                          &BadgeElement::badgeTints1, &BadgeElement::badgeTints2, &BadgeElement::visualsState>;
};

}  // namespace lumaro
