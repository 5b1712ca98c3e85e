#include "game/ui/popups/UnopenedLinkNotice.h"

#include "core/text/Utf16.h"
#include "engine/app/UnopenedLink.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/Config.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kLongestAddress = 80;  // the maximum number of characters

// Returns the address without its query, which can contain the text of an e-mail. It also cuts off anything that a
// label would read as markup.
static std::string_view AddressOf(std::string_view url) {
  if (url.starts_with("mailto:")) url.remove_prefix(std::size("mailto:") - 1);
  return Utf16Prefix(url.substr(0, url.find_first_of("?#<")), kLongestAddress);
}

void UnopenedLinkNotice::OnInjected() { UnopenedLink().Add(this, &UnopenedLinkNotice::Show); }
void UnopenedLinkNotice::OnDiDestroyed() { UnopenedLink().Remove(this, &UnopenedLinkNotice::Show); }

void UnopenedLinkNotice::Show(const std::string& url) {
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran("link-unopened");
  popup.Description = Concat(Lang::Tran("link-unopened-detail"), "\n", AddressOf(url));
  popup.ButtonA.Text = Lang::Tran("link-unopened-ok");
  if (SessionContext::Exists()) showPopupWithButtons->Dispatch(popup);
  else ShowAboveTitle(popup);
}

// At the start of the app, the title screen and the privacy notice cover the layer for popups. This uses a higher
// layer.
void UnopenedLinkNotice::ShowAboveTitle(const ShowPopupWithButtonsEvent& request) {
  auto enter = [request](PopupScreen* popup) {
    if (!popup) return;
    popup->SetShouldBlurBackground(false);
    popup->Initialise(request);
    popup->SetDestroyOnTransitionOut(true);
    popup->Enter();
  };
  engineFactory->InstantiateUIScreen<PopupScreen>(
      Config::GameConfig().UIConfig->Screens->PopupScreen(), engineFactory->TutorialLayer(), {this, enter});
}

}  // namespace lumaro
