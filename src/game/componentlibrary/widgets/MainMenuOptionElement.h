#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

namespace lumaro {

class Rooster;

// A picture that the player can choose, one of several. It has a badge while it has news and is not chosen.
class MainMenuOptionElement final : public Component {
 public:
  void Setup(const Ref<Sprite>& optionSprite, Callback<> onChosen, bool toggled, Func<bool> hasNews = {});
  void SetRooster();
  bool Toggled() const { return toggle->IsOn(); }
  void SetToggled(bool toggled) { toggle->SetIsOn(toggled); }
  void OnCreated() override { toggle->OnValueChanged.Add(this, &MainMenuOptionElement::OnToggle); }

 private:
  void OnToggle(bool enabled);
  Ref<Image> img;
  Ref<Toggle> toggle;
  Ref<Rooster> rooster;
  Callback<> onToggled;
  Func<bool> checkRooster;

 public:
  using Authored =
      Fields<Component, &MainMenuOptionElement::img, &MainMenuOptionElement::toggle, &MainMenuOptionElement::rooster>;
};

}  // namespace lumaro
