#include "game/frontend/options/help/LinkedPages.h"

#include "core/text/Utf16.h"
#include "engine/app/UnopenedLink.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/Config.h"
#include "game/frontend/options/help/HelpPage.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/text/Lang.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kLongestAddress = 80;  // the maximum number of characters
static constexpr std::string_view kMail = "mailto:";

// Returns the address without its query, which can contain the text of an e-mail. It also cuts off anything that a
// label would read as markup.
static std::string_view AddressOf(std::string_view url) {
  if (url.starts_with(kMail)) url.remove_prefix(kMail.size());
  return Utf16Prefix(url.substr(0, url.find_first_of("?#<")), kLongestAddress);
}

// "terms" for "https://example.com/lumaro/en/terms"; "contact" for a mail
static std::string PageOf(std::string_view url) {
  if (url.starts_with(kMail)) return "contact";
  const std::string_view address = AddressOf(url);
  return std::string(address.substr(address.rfind('/') + 1));
}

void LinkedPages::OnInjected() { UnopenedLink().Add(this, &LinkedPages::Open); }
void LinkedPages::Open(const std::string& url) {
  const std::string page = PageOf(url);
  if (page == "calibration" && SessionContext::Exists()) screenManager->RequestDialog<ManualCalibrationNumericScreen>();
  else if (HelpPage::Exists(page)) ShowPage(page);
  else ShowNotice(url);
}

// Before a session, the title screen and the privacy notice cover the layer for dialogs.
void LinkedPages::ShowPage(const std::string& page) {
  const Ptr<assets::EngineAsset> asset = Config::AssetConfig().GetAssetById("options/HelpPage");
  const bool isAboveTitle = !SessionContext::Exists();
  const Callback<HelpPage*> enter{
      this, [page, isAboveTitle](HelpPage* screen) {
        if (!screen) return;
        screen->Setup(page, /*readsBackKey=*/isAboveTitle);
        screen->SetDestroyOnTransitionOut(true);
        screen->Enter();
      }};
  if (isAboveTitle) engineFactory->InstantiateUIScreen<HelpPage>(asset, engineFactory->TutorialLayer(), enter);
  else SessionContext::CurrentContainer()->Resolve<EngineFactory>()->InstantiateUIDialog<HelpPage>(asset, enter);
}

void LinkedPages::ShowNotice(const std::string& url) {
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran("link-unopened");
  popup.Description = Concat(Lang::Tran("link-unopened-detail"), "\n", AddressOf(url));
  popup.ButtonA.Text = Lang::Tran("link-unopened-ok");
  if (SessionContext::Exists()) showPopupWithButtons->Dispatch(popup);
  else ShowAboveTitle(popup);
}

void LinkedPages::ShowAboveTitle(const ShowPopupWithButtonsEvent& request) {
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
