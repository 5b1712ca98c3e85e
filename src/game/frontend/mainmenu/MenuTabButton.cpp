#include "game/frontend/mainmenu/MenuTabButton.h"

#include "engine/scene/RectTransform.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/Icon.h"

namespace lumaro {

void MenuTabButton::Setup(Callback<> onSelected) {
  auto* button = GetComponent<UIButton>();
  button->ClearListener();  // the menu is set up at each entry
  button->AddListener(std::move(onSelected));
}

void MenuTabButton::EnableRooster(bool enabled, int count) {
  GetComponent<Tab>()->SetWaiting(!enabled ? "" : count >= 1 ? std::to_string(count) : "!");
}

RectTransform* MenuTabButton::TabIcon() const { return As<RectTransform>(GetComponentInChildren<Icon>()->Placement()); }

}  // namespace lumaro
