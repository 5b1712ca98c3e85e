#include "game/frontend/home/OptionalUpgradePopup.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"

namespace lumaro {

static constexpr int kOptionalUpgrade = 118;  // the error code that is part of the text ids

void OptionalUpgradePopup::OnInjected() {
  popups->Add(HomePopup::OptionalUpgrade, {this, &OptionalUpgradePopup::ShowOptionalUpgradePopup});
}

bool OptionalUpgradePopup::ShowOptionalUpgradePopup(Callback<> next) {
  if (!comms->GetOptionalUpgradeToDisplayAndClear()) return false;
  const auto* mapping = errors->FindPopupForError(kOptionalUpgrade);
  if (!mapping || !mapping->Popup()) return false;
  const auto texts = errors->GetErrorTranslations(kOptionalUpgrade);
  ShowPopupWithButtonsEvent notice;
  notice.PrefabAsset = mapping->Popup()->PrefabAsset();
  notice.TitleLoc = texts.TitleLoc;
  notice.DescriptionLoc = texts.DescriptionLoc;
  notice.ButtonA = {.Loc = texts.ButtonLoc, .Action = std::move(next), .ActionAfterClose = true};
  notice.DisableBackButton = notice.DisableBlurBackground = true;
  showPopup->Dispatch(notice);
  return true;
}

}  // namespace lumaro
