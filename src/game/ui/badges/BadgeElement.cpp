#include "game/ui/badges/BadgeElement.h"

#include "game/config/values/Colours.h"
#include "game/config/values/GradingClientSystem.h"
#include "game/text/SwayText.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"

namespace lumaro {

static void ApplyTint(const std::vector<Ref<Graphic>>& tintables, int packed) {
  for (const Ref<Graphic>& graphic : tintables)
    if (graphic) graphic->SetTint(GetColorFromInt(packed));
}

void BadgeElement::ShowParts(bool has, const config::BadgeVisualLayout* layout) const {
  using enum BadgeVisual;
  for (BadgeVisual part : {MainRing, SecondRing, SpeakerBase, Rank}) visualsState->SetStateActive(part, has);
  visualsState->SetStateActive(InnerTop, layout && layout->innerTop);
  visualsState->SetStateActive(InnerBottom, layout && layout->innerBottom);
  visualsState->SetStateActive(InnerLeft, layout && layout->innerLeft);
  visualsState->SetStateActive(InnerRight, layout && layout->innerRight);
  visualsState->SetStateActive(Outer, layout && layout->outer);
}

void BadgeElement::Setup(const config::BadgeTemplate* badge) {
  if (!badge) return;
  const bool has = badge->BadgeNumber >= 1;
  if (visualsState) ShowParts(has, has ? badge->VisualLayout() : nullptr);
  if (!has) return;
  if (badgeNumberLabel) badgeNumberLabel->SetLoc(badge->BadgeNumber);
  if (badgeTint) badgeTint->SetTint(gradingClientSystem->GetBadgeColorTint(badge));
  if (const config::BadgeColourScheme* scheme = badge->ColourScheme()) {
    ApplyTint(badgeTints1, scheme->tint1);
    ApplyTint(badgeTints2, scheme->tint2);
  }
}

}  // namespace lumaro
