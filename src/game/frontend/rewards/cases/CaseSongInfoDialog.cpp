/*
 * One dialog serves all cases: Setup names the case before the dialog enters and starts its first
 * song, if it has one. Closing hands the music back to the home screen.
 */
#include "game/frontend/rewards/cases/CaseSongInfoDialog.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewards/cases/CaseElement.h"
#include "game/frontend/rewards/cases/CaseSongInfoList.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/boxes.h"

namespace lumaro {

void CaseSongInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
}

void CaseSongInfoDialog::Setup(const Ptr<config::CaseTemplate>& which) {
  caseTemplate = which;
  caseElement->Setup(*which);
  caseSongList->ShowSongsOf(*which);
}

Task<> CaseSongInfoDialog::TransitionIn() {
  caseSongList->GetFlowList()->SetNormalizedPosition({0, 1});  // the top, because the dialog is used for all cases
  return UIDialog::TransitionIn();
}

void CaseSongInfoDialog::Close(Callback<> onComplete) {
  UIDialog::Close(std::move(onComplete));
  // Taking the case out here makes a second Close leave the music alone, as does closing a dialog
  // that was not set up.
  if (std::exchange(caseTemplate, nullptr)) playSongScreenController->PlayCurrentSong();
}

std::string CaseSongInfoDialog::AnalayticsTrackingName() const {
  return Concat("CaseSongInfoDialog_", caseTemplate && caseTemplate->card() ? caseTemplate->card()->idLabel : "");
}

}  // namespace lumaro
