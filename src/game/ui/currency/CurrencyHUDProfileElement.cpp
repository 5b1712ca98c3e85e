#include "game/ui/currency/CurrencyHUDProfileElement.h"

#include "engine/ui/Label.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/profile/SongEvents.h"
#include "logic/requirements/Requirements.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.model.h"

namespace lumaro {

void CurrencyHUDProfileElement::OnInjected() {
  EdgeScreen::OnInjected();
  profileChanged->Add({this, [this](const logic::BasicProfileInfoChangedEvent&) { Setup(); }});
  venueUnlockedSeen->Add(
      {this, [this](const logic::TransactionStepSeenEvent<logic::VenueUnlockedTransactionStep>&) { Setup(); }});
  eventBus->AddListener<SetProfileElementVisibility>(
      {this, [this](SetProfileElementVisibility wish) { SetVisible(wish.Visible, wish.SkipAnimation); }});
}

void CurrencyHUDProfileElement::OnStarted() {
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* bar) {
         currencyHUD = bar;
         EnsureCorrectTotalizerRegistered();
       }});
}

void CurrencyHUDProfileElement::EnsureCorrectTotalizerRegistered() {
  const bool isPastTutorial = requirements->IsRequirementsMet(gameConfig->FtueConfig->showProfileElementRequirement());
  const Ref<CurrencyTotalizerElement>& wanted = isPastTutorial || !ftueTotalizer ? normalTotalizer : ftueTotalizer;
  if (!currencyHUD || wanted == activeTotalizer) return;
  currencyHUD->UnregisterTotalizer(activeTotalizer.get());
  activeTotalizer = wanted;
  currencyHUD->RegisterTotalizer(activeTotalizer.get());
}

void CurrencyHUDProfileElement::SetVisible(bool value, bool instant) {
  if (value && !IsVisible()) EnsureCorrectTotalizerRegistered();
  EdgeScreen::SetVisible(value, instant);
}

void CurrencyHUDProfileElement::MarkAsTransitionedIn() {
  EdgeScreen::MarkAsTransitionedIn();
  RefreshState();
}

void CurrencyHUDProfileElement::RefreshState() {
  if (normalTotalizer) normalTotalizer->InitialiseCurrencyValue();
}

void CurrencyHUDProfileElement::ForceUpdateCurrencies() {
  if (activeTotalizer) activeTotalizer->InitialiseCurrencyValue();
  else RefreshState();
}

void CurrencyHUDProfileElement::Setup() {
  if (name) name->SetText(profile->name.empty() ? Lang::Tran("player-without-name") : profile->name);
}

Task<> CurrencyHUDProfileElement::TransitionIn() {
  Setup();
  ForceUpdateCurrencies();
  return EdgeScreen::TransitionIn();
}

}  // namespace lumaro
