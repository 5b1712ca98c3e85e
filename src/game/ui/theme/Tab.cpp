/*
 * Colours a tab by whether it is chosen: its Face and the Words of its direct children get Lamp,
 * otherwise Soft.
 */
#include "game/ui/theme/Tab.h"

#include "game/ui/theme/Face.h"
#include "game/ui/theme/Words.h"

namespace lumaro {

void Tab::SetChosen(bool value) {
  chosen = value;
  Apply();
}

void Tab::Apply() {
  const Ink ink = chosen ? Ink::Lamp : Ink::Soft;
  if (auto* face = GetComponent<Face>()) face->SetInk(ink);
  for (Transform* child : Placement()->Children())  // not the badge's number
    if (auto* words = child->GetComponent<Words>()) words->SetInk(ink);
}

}  // namespace lumaro
