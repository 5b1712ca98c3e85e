#pragma once
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

class EngineFactory;
class HelpPage;
class ScreenManager;

// Opens links that the device cannot open. The pages of the help and the terms ship with the game: ".../terms" shows
// the text "page-terms". A link to the calibration opens the sound delay. Any other link gets a popup with its address;
// otherwise the button would seem to do nothing.
class LinkedPages final : public Object {
 public:
  void OnInjected() override;

 private:
  void Open(const std::string& url);
  void ShowPage(const std::string& page);
  void ShowNotice(const std::string& url);
  void ShowAboveTitle(const ShowPopupWithButtonsEvent& request);

  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopupWithButtons;
};

}  // namespace lumaro
