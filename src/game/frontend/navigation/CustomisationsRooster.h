#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class MainMenuModel;
class Rooster;

// A badge with the number of new cosmetic items. It is shown on buttons that open the customisations screen.
class CustomisationsRooster final : public Component {
 public:
  void OnInjected() override;

 private:
  void Draw(int count);

  Inject<MainMenuModel> model{optional};  // null outside the menus

  Ref<Rooster> rooster;

 public:
  using Authored = Fields<Component, &CustomisationsRooster::rooster>;
};

}  // namespace lumaro
