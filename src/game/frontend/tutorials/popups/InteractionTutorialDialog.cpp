#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/config/AppConfig.h"
#include "game/ui/buttons/UIButton.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

void InteractionTutorialDialog::OnInjected() {
  UIDialog::OnInjected();
  SetDestroyOnTransitionOut(true);
  closeButton->AddListener({this, [this] { Close(); }});
  AutoSignalDetach::Add(*exitingGameEvent, {this, [this](ExitingGameEvent) { Close(); }}, *this);
}

Task<> InteractionTutorialDialog::TransitionIn() {
  if (closeButtonAni) StartCoroutine(ShowButtonLater());
  return UIDialog::TransitionIn();
}

// It keeps its room meanwhile: the sheet must not grow under the player's eyes.
Task<> InteractionTutorialDialog::ShowButtonLater() {
  auto* unseen = closeButton->GetComponent<CanvasGroup>();
  unseen->SetAlpha(0);
  unseen->blocksRaycasts = false;
  co_await Wait(gameConfig->FtueConfig->interactionDialogCloseBtnDelaySecs);
  unseen->SetAlpha(1);
  unseen->blocksRaycasts = true;
  closeButtonAni->PlayFromStart();
}

void InteractionTutorialDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (AppProfile::IsMarketingBuild()) Close();
}

void InteractionTutorialDialog::Close(Callback<> onComplete) {
  if (CanClose()) UIDialog::Close(std::move(onComplete));
}

}  // namespace lumaro
