#include "game/ui/currency/CurrencyHUDProfileElement.h"

#include "engine/ui/Label.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/song/SongEvents.h"
#include "model/config/campaign.h"
#include "model/vantor.model.h"

namespace lumaro {

void CurrencyHUDProfileElement::OnInjected() {
  EdgeScreen::OnInjected();
  profileChanged->Add({this, [this](const logic::BasicProfileInfoChangedEvent&) { Setup(); }});
  eventBus->AddListener<SetProfileElementVisibility>(
      {this, [this](SetProfileElementVisibility wish) { SetVisible(wish.Visible, wish.SkipAnimation); }});
}

void CurrencyHUDProfileElement::OnStarted() {
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* bar) {
         if (bar) bar->RegisterTotalizer(normalTotalizer.get());
       }});
}

void CurrencyHUDProfileElement::ForceUpdateCurrencies() { normalTotalizer->InitialiseCurrencyValue(); }

// Who has no name yet sees where he is.
void CurrencyHUDProfileElement::Setup() {
  const config::VenueTemplate* venue = milestones->CurrentVenue();
  name->SetText(!profile->name.empty() || !venue ? profile->name : Lang::Tran(venue->nameLoc()));
}

Task<> CurrencyHUDProfileElement::TransitionIn() {
  Setup();
  ForceUpdateCurrencies();
  return EdgeScreen::TransitionIn();
}

}  // namespace lumaro
