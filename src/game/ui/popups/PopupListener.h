#pragma once
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class AppStateMonitor;

// Opens a popup for each request. During a session, PopupListenerSessionContext does this with the session's services.
class PopupListenerAppContext : public Object {
 public:
  void SetActive(bool value) { active = value; }
  bool ShouldBlur(bool disableBlur) const;  // false during a song
  void OnInjected() override;

 private:
  void OnShowPopup(const ShowPopupEvent& request);
  void OnShowPopupWithButtonsEvent(const ShowPopupWithButtonsEvent& request);
  void Open(const Ptr<assets::EngineAsset>& wanted, bool disableBlur, std::function<void(PopupScreen&)> initialise);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopupWithButtons;
  Inject<AppStateMonitor> appStateMonitor{optional};
  bool active = false;
};

class PopupListenerSessionContext final : public PopupListenerAppContext, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<PopupListenerAppContext> appListener;
};

}  // namespace lumaro
