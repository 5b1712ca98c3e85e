#include "game/frontend/options/SettingsMenuButtonElement.h"

#include "game/frontend/options/OptionsDialog.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void SettingsMenuButtonElement::OnInjected() {
  if (auto* button = GetComponent<UIButton>())
    button->AddListener({this, [this] { screenManager->RequestDialog<OptionsDialog>(); }});
}

}  // namespace lumaro
