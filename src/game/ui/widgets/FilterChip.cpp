#include "game/ui/widgets/FilterChip.h"

#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

void FilterChip::OnEnabled() {
  Toggle::OnEnabled();
  OnValueChanged.AddUnique(this, &FilterChip::Show);
  Show(IsOn());
}

void FilterChip::ShowSelected(const Component& chip, bool selected) {
  if (auto* surface = chip.GetComponent<Surface>()) surface->SetKind(selected ? Paper::ChosenChip : Paper::Chip);
  if (auto* words = chip.GetComponentInChildren<Words>(/*includeInactive=*/true))
    words->SetInk(selected ? Ink::Dark : Ink::Chalk);
}

}  // namespace lumaro
