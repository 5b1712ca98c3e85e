#include "game/componentlibrary/widgets/MainMenuOptionElement.h"

#include "game/ui/widgets/Rooster.h"

namespace lumaro {

void MainMenuOptionElement::Setup(const Ref<Sprite>& optionSprite, Callback<> onChosen, bool toggled,
                                  Func<bool> hasNews) {
  toggle->SetIsOnSilently(toggled);
  if (img) img->SetPicture(optionSprite);
  onToggled = std::move(onChosen);
  checkRooster = std::move(hasNews);
  SetRooster();
}

void MainMenuOptionElement::SetRooster() {
  if (rooster) rooster->SetAlertRooster(checkRooster && checkRooster() && !toggle->IsOn());
}

void MainMenuOptionElement::OnToggle(bool enabled) {
  SetRooster();
  if (enabled && onToggled) onToggled();
}

}  // namespace lumaro
