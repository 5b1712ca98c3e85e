#include "game/services/social/calls/SocialResponseErrorHandling.h"

#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void SocialResponseErrorHandling::ShowErrorMessage(std::uint32_t errorCode) {
  if (IsErrorCodeSuccessful(errorCode) || !gameConfig->Config->ShowGetFriendsResponseErrorPopup) return;
  const std::string ownText = Concat("getfriendsresponse-error-", errorCode);
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupBoxScreen();
  popup.Title = Lang::Tran("getfriendsresponse-error-title");
  const std::string text = Lang::HasTran(ownText) ? ownText : "getfriendsresponse-error-generic";
  popup.Description = SwayLang::GetTranslator(text).Bind("errorCode", static_cast<int>(errorCode)).ToString();
  popup.ButtonA.Text = Lang::Tran("getfriendsresponse-error-button");
  popupSignal->Dispatch(popup);
}

}  // namespace lumaro
