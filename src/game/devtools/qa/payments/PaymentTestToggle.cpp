/*
 * Passes each change of a switch to the setter given to Populate, and shows a hint that hides
 * itself after a few seconds.
 */
#include "game/devtools/qa/payments/PaymentTestToggle.h"

#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void PaymentTestToggle::Populate(const std::string& label, bool isOn, Callback<bool> setter, const std::string& hint) {
  // Set before the listener is added, so that showing the initial state doesn't call the setter.
  toggle->SetIsOn(isOn);
  set = std::move(setter);
  description->SetText(label);
  if (hintText) hintText->SetText(hint);
  toggle->OnValueChanged.Add(this, &PaymentTestToggle::ToggleChanged);
  if (hintButton) hintButton->AddListener({this, &PaymentTestToggle::ShowHint});
}

void PaymentTestToggle::ToggleChanged(bool isOn) { set(isOn); }

void PaymentTestToggle::Clear() {
  // A toggle that is already off reports no change, so the setter is called directly.
  if (toggle->IsOn()) toggle->SetIsOn(false);
  else ToggleChanged(/*isOn=*/false);
}

void PaymentTestToggle::ShowHint() {
  if (!hintPanel) return;
  ++hintsShown;
  hintPanel->SetActive(!hintPanel->ActiveSelf());
  if (hintPanel->ActiveSelf()) StartCoroutine(HideHintLater());
}

Task<> PaymentTestToggle::HideHintLater() {
  const int mine = hintsShown;
  co_await Wait(HintShowDurationSeconds);
  // Each tap on the hint button raises hintsShown. If the hint is shown (1), hidden (2) and shown
  // again (3), the wait that began at 1 ends without hiding the new hint.
  if (mine == hintsShown) hintPanel->SetActive(false);
}

}  // namespace lumaro
