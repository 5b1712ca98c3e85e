#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"

#include "engine/input/TouchDevice.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/video/VideoPlayer.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/config/AppConfig.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

void InteractionTutorialDialog::OnInjected() {
  UIDialog::OnInjected();
  SetDestroyOnTransitionOut(true);
  CloseAtTap(*this, closeButton);
  // The mark "left to right" keeps Arabic and Hebrew letters in the order of the lanes.
  const auto nameOf = [](FingerKey key) { return TouchDevice::NameOf(key) + "\u200E"; };
  if (laneKeys)
    laneKeys->SetLoc(
        SwayLang::GetTranslator(laneKeys->LocalisedKey())
            .Bind("left", nameOf(FingerKey::LeftLane))
            .Bind("middle", nameOf(FingerKey::MiddleLane))
            .Bind("right", nameOf(FingerKey::RightLane)));
  AutoSignalDetach::Add(*exitingGameEvent, {this, [this](ExitingGameEvent) { Close(); }}, *this);
}

Task<> InteractionTutorialDialog::TransitionIn() {
  if (closeButtonAni) RunWhileOpen(ShowButtonLater());
  return UIDialog::TransitionIn();
}

float InteractionTutorialDialog::CloseButtonDelay() const {
  const float shareOfClip = gameConfig->FtueConfig->interactionDialogVdieoCloseBtnDelayLerpSecs;
  if (videoPlayer && videoPlayer->clip && shareOfClip >= 0)
    return shareOfClip * static_cast<float>(videoPlayer->clip->length);
  return gameConfig->FtueConfig->interactionDialogCloseBtnDelaySecs;
}
// The hidden button keeps its space, so that the dialog does not grow when it appears.
Task<> InteractionTutorialDialog::ShowButtonLater() {
  auto* unseen = closeButton->GetComponent<CanvasGroup>();
  unseen->SetAlpha(0);
  unseen->blocksRaycasts = false;
  co_await Wait(CloseButtonDelay());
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
