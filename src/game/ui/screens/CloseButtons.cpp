#include "game/ui/screens/CloseButtons.h"

#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void CloseAtTap(UIScreen& screen, const Ref<UIButton>& button) {
  ActAtTap(screen, button, {&screen, [&screen] { screen.Close(); }});
}

void CloseAtTap(UIScreen& screen, const std::vector<Ref<UIButton>>& buttons) {
  for (const Ref<UIButton>& button : buttons) CloseAtTap(screen, button);
}

void ActAtTap(UIScreen& screen, const Ref<UIButton>& button, Callback<> action) {
  button->AddListener({&screen, [&screen, action = std::move(action)] {
                         if (screen.CanClose()) action();
                       }});
}

}  // namespace lumaro
