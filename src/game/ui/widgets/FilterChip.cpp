#include "game/ui/widgets/FilterChip.h"

#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

void FilterChip::OnEnabled() {
  Toggle::OnEnabled();
  OnValueChanged.AddUnique(this, &FilterChip::Show);
  Show(IsOn());
}

void FilterChip::Show(bool on) {
  if (auto* surface = GetComponent<Surface>()) surface->SetKind(on ? Paper::ChosenChip : Paper::Chip);
  if (auto* words = GetComponentInChildren<Words>(/*includeInactive=*/true)) words->SetInk(on ? Ink::Dark : Ink::Chalk);
}

}  // namespace lumaro
