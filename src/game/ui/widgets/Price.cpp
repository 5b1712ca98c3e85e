#include "game/ui/widgets/Price.h"

#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/PressLook.h"

namespace lumaro {

void Price::SetOffer(std::string_view newOldPrice, std::string_view newSaving) {
  oldPrice = newOldPrice;
  saving = newSaving;
  Apply();
}

void Price::SetTooDear(bool value) {
  tooDear = value;
  Apply();
}

void Price::Apply() {
  if (auto* face = GetComponent<Face>()) face->SetDetail(oldPrice);
  if (badge) {
    badge->SetText(saving);
    badge->Owner()->SetActive(!saving.empty());
  }
  if (auto* look = GetComponent<PressLook>()) look->SetDimmed(tooDear);
}

}  // namespace lumaro
