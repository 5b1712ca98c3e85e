#include "game/frontend/navigation/MenuTabButton.h"

#include "engine/scene/RectTransform.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void MenuTabButton::Setup(Callback<> onSelected, bool isOn, bool isLocked, bool isClaimable) {
  locked = isLocked;
  claimable = isClaimable;
  SetStates(isOn);
  auto* button = GetComponent<UIButton>();
  if (!button) return Logger::Warn("uiToggle in MainMenuTab is null.");
  button->ClearListener();  // Setup runs each time the menus open
  button->AddListener(std::move(onSelected));
}

void MenuTabButton::SetStates(bool isOn) {
  on = isOn;
  if (states) {
    using State = MenuTabButtonState::State;
    states->SetStateActive(State::On, on);
    states->SetStateActive(State::Off, !on);
    states->SetStateActive(State::Claimable, claimable && !on);
    states->SetStateActive(State::Locked, locked);
  }
  if (auto* tab = GetComponent<Tab>()) tab->SetChosen(on);
  auto* face = GetComponent<Face>();
  if (on || !face) return;
  if (locked) face->Paint(Ink::Faint);
  else if (claimable) face->Paint(Ink::Good);
}

void MenuTabButton::SetClaimable(bool isClaimable) {
  claimable = isClaimable;
  SetStates(on);
}

void MenuTabButton::EnableRooster(bool enabled, int count) {
  auto* tab = GetComponent<Tab>();
  if (!tab) return;
  tab->SetWaiting(!enabled ? "" : count >= 1 ? Lang::Number(count).ToString() : "!");
  SetStates(on);  // SetWaiting() has reset the colours
}

RectTransform* MenuTabButton::TabIcon() const {
  const auto* icon = GetComponentInChildren<Icon>();
  return icon ? As<RectTransform>(icon->Placement()) : nullptr;
}

}  // namespace lumaro
