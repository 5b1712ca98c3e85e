#include "game/frontend/promos/LoginPromptDialogs.h"

#include "game/frontend/rewards/songchoice/FreeSongChoicePromoScreen.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

void ThirdPartyLoginSurfaceDialog::OnTransitionInComplete() {
  PromoInterstitialDialog::OnTransitionInComplete();
  roostersClient->SetSeenDated(logic::DatedRoosterType::ThirdPartyLoginPrompt, time->Timestamp());
}

void GkidSurfaceDialog::OnTransitionInComplete() {
  PromoInterstitialDialog::OnTransitionInComplete();
  roostersClient->SetSeenDated(logic::DatedRoosterType::GkidLoginPrompt, time->Timestamp());
}

// Close() reports the result to the caller.
void GkidSurfaceDialog::InterstitialActionComplete(int) { Close(); }

void GkidSurfaceDialog::HandleGKIDSignInComplete() { CloseAndReport(/*shouldClose=*/false); }

bool GkidSurfaceDialog::TriggerFreeSongChoicePromo(
    config::FreeSongChoicePromoTemplate* freeSongChoicePromoTemplate, Callback<> callback) {
  return freeSongChoicePromos->TriggerFreeSongChoicePromo(freeSongChoicePromoTemplate, std::move(callback));
}

}  // namespace lumaro
