#include "game/frontend/options/MusicPreferenceSettingsDialogElement.h"

#include "game/frontend/options/ChangeMusicPreferenceDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

void MusicPreferenceSettingsDialogElement::OnStarted() {
  if (!featureFlags->MusicPreferenceChangeEnabled()) return Owner()->SetActive(false);
  changeButton->AddListener({this, [this] { screenManager->RequestDialog<ChangeMusicPreferenceDialog>(); }});
  Draw();
}

void MusicPreferenceSettingsDialogElement::OnEnabled() {
  if (userCurrencies) Draw();
}

void MusicPreferenceSettingsDialogElement::Draw() {
  const bool isAllowed =
      campaignSongsProfile->CanChangePreference(userCurrencies->MusicPreferenceChangeCurrencyAmount());
  changeButton->SetInteractable(isAllowed);
  changeButton->SetLocked(!isAllowed);
  sign->SetShown(isAllowed ? Sign::Next : Sign::Lock);
}

}  // namespace lumaro
