#include "game/ui/popups/PopupListener.h"

#include "game/app/lifecycle/AppState.h"
#include "game/config/Config.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void PopupListenerAppContext::OnInjected() {
  eventBus->AddListener<ShowPopupEvent>(this, &PopupListenerAppContext::OnShowPopup);
  showPopupWithButtons->Add(this, &PopupListenerAppContext::OnShowPopupWithButtonsEvent);
  active = true;
}

void PopupListenerAppContext::OnShowPopup(const ShowPopupEvent& request) {
  Open(request.PrefabAsset, request.DisableBlurBackground, [request](PopupScreen& popup) {
    popup.Initialise(request.TranslationTitle, request.TranslationDescription, request.OnAcknowledged);
  });
}

void PopupListenerAppContext::OnShowPopupWithButtonsEvent(const ShowPopupWithButtonsEvent& request) {
  if (!active) return;  // the other listener still needs the translators
  Open(request.PrefabAsset, request.DisableBlurBackground, [request = request.WithFinishedWords()](PopupScreen& popup) {
    popup.Initialise(request);
    popup.SetAnalyticTrackingName(request.AnalayticsTrackingName);
  });
}

bool PopupListenerAppContext::ShouldBlur(bool disableBlur) const {
  return !disableBlur && !(appStateMonitor && appStateMonitor->AppState() == AppStateType::RhythmGame);
}

void PopupListenerAppContext::Open(const Ptr<assets::EngineAsset>& wanted, bool disableBlur,
                                   std::function<void(PopupScreen&)> initialise) {
  if (!active) return;
  const Ptr<assets::EngineAsset> asset = wanted ? wanted : Ptr(Config::GameConfig().UIConfig->Screens->PopupScreen());
  engineFactory->InstantiateUIDialog<PopupScreen>(
      asset, {this, [this, disableBlur, initialise = std::move(initialise)](PopupScreen* popup) {
                if (!popup) return;
                popup->SetShouldBlurBackground(ShouldBlur(disableBlur));
                initialise(*popup);
                popup->SetDestroyOnTransitionOut(true);
                popup->Enter();
              }});
}

void PopupListenerSessionContext::OnInjected() {
  PopupListenerAppContext::OnInjected();
  appListener->SetActive(false);
}

// The session can still ask for popups until its last service has ended. Only one listener must open them.
void PopupListenerSessionContext::OnDiDestroyed() {
  appListener->SetActive(true);
  SetActive(false);
}

}  // namespace lumaro
