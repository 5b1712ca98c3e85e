#pragma once
#include "game/ui/screens/EdgeScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class VenueUnlockedTransactionStep;
struct BasicProfileInfoChangedEvent;
template <class TStep> struct TransactionStepSeenEvent;
}  // namespace lumaro::logic

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;

// Fired on the event bus.
struct SetProfileElementVisibility {
  bool Visible, SkipAnimation = false;
};

// Shows the player's name, venue and stars at the top of the menus.
class CurrencyHUDProfileElement final : public EdgeScreen {
 public:
  void Setup();
  void ForceUpdateCurrencies();  // shows the stars that the player has already seen
  void RefreshState();
  void SetVisible(bool visible, bool instant = false) override;
  void MarkAsTransitionedIn() override;
  void OnInjected() override;
  void OnStarted() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void EnsureCorrectTotalizerRegistered();

  Inject<logic::Requirements> requirements;
  Inject<Signal<logic::TransactionStepSeenEvent<logic::VenueUnlockedTransactionStep>>> venueUnlockedSeen;
  Inject<logic::MyProfileTO> profile;
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> profileChanged;
  Ref<Label> name;
  // The active one is registered in the currency bar. A template can have a second one for players who are still in the
  // tutorial.
  Ref<CurrencyTotalizerElement> normalTotalizer, ftueTotalizer, activeTotalizer;
  Ref<CurrencyHUD> currencyHUD;

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUDProfileElement::name, &CurrencyHUDProfileElement::normalTotalizer,
                          &CurrencyHUDProfileElement::ftueTotalizer>;
};

}  // namespace lumaro
