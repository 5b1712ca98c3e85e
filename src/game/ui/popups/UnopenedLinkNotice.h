#pragma once
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

class EngineFactory;

// Shows a popup with the address when the device cannot open a link. Otherwise the button would seem to do nothing.
class UnopenedLinkNotice final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void Show(const std::string& url);
  void ShowAboveTitle(const ShowPopupWithButtonsEvent& request);

  Inject<EngineFactory> engineFactory;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopupWithButtons;
};

}  // namespace lumaro
