#include "game/ui/currency/CurrencyHUDProfileElement.h"

#include "art/LightBox.h"
#include "core/text/Utf16.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Label.h"
#include "game/text/Lang.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/theme/Cover.h"
#include "logic/milestones/UserStarMilestones.h"
#include "model/config/campaign.h"
#include "model/vantor.model.h"

namespace lumaro {

static constexpr int kAvatarSide = 128;  // pixels

void CurrencyHUDProfileElement::OnInjected() {
  EdgeScreen::OnInjected();
  eventBus->AddListener<SetProfileElementVisibility>({this, [this](SetProfileElementVisibility wish) { SetVisible(wish.Visible, wish.SkipAnimation); }});
}

void CurrencyHUDProfileElement::OnStarted() {
  screenManager->RequestScreen<CurrencyHUD>({this, [this](CurrencyHUD* bar) { if (bar) bar->RegisterTotalizer(normalTotalizer.get()); }});
}

void CurrencyHUDProfileElement::ForceUpdateCurrencies() { normalTotalizer->InitialiseCurrencyValue(); }

// Until players can choose a picture, each has a box of light of his own. Who has no name yet sees where he is.
void CurrencyHUDProfileElement::Setup() {
  const int seed = static_cast<int>(StringHash32(profile->vexorData ? profile->vexorData->clide : "") % 1000);
  const LightBox box = LightBox::FromSeed(seed, PapersNamed("dusk"));
  Ref<Texture2D> picture = Texture2D::Create(kAvatarSide, kAvatarSide);
  std::ranges::copy(box.Paint(kAvatarSide, kAvatarSide), picture->Pixels().begin());
  picture->Apply();
  avatar->SetPicture(picture);
  const config::VenueTemplate* venue = milestones->CurrentVenue();
  name->SetText(!profile->name.empty() || !venue ? profile->name : Lang::Tran(venue->nameLoc()));
}

Task<> CurrencyHUDProfileElement::TransitionIn() {
  Setup();
  ForceUpdateCurrencies();
  return EdgeScreen::TransitionIn();
}

}  // namespace lumaro
