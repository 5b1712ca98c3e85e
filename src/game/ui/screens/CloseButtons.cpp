#include "game/ui/screens/CloseButtons.h"

#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

void CloseAtTap(UIScreen& screen, const Ref<UIButton>& button) {
  button->AddListener({&screen, [&screen] {
                         if (screen.CanClose()) screen.Close();
                       }});
}

void CloseAtTap(UIScreen& screen, const std::vector<Ref<UIButton>>& buttons) {
  for (const Ref<UIButton>& button : buttons) CloseAtTap(screen, button);
}

}  // namespace lumaro
