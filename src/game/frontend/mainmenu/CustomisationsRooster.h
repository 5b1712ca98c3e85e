#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class MainMenuModel;
class Rooster;

// A badge with the number of the player's new cosmetics, for the buttons that lead to the customisations screen.
class CustomisationsRooster final : public Component {
 public:
  void OnInjected() override;

 private:
  void Draw(int count);

  Inject<MainMenuModel> model{optional};  // none outside the front end

  Ref<Rooster> rooster;

 public:
  using Authored = Fields<Component, &CustomisationsRooster::rooster>;
};

}  // namespace lumaro
