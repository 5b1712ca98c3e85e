#pragma once
#include "game/ui/screens/EdgeScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct BasicProfileInfoChangedEvent;
}

namespace lumaro {

class CurrencyTotalizerElement;

// on the event bus
struct SetProfileElementVisibility {
  bool Visible, SkipAnimation = false;
};

// Who plays, where, and with how many stars: at the top of the menus.
class CurrencyHUDProfileElement final : public EdgeScreen {
 public:
  void Setup();
  void ForceUpdateCurrencies();  // its stars, as far as the player has been shown them
  void OnInjected() override;
  void OnStarted() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<logic::MyProfileTO> profile;
  Inject<logic::UserStarMilestones> milestones;
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> profileChanged;
  Ref<Label> name;
  Ref<CurrencyTotalizerElement> normalTotalizer;  // lent to the currency bar

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUDProfileElement::name, &CurrencyHUDProfileElement::normalTotalizer>;
};

}  // namespace lumaro
