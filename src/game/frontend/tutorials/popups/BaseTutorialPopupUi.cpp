#include "game/frontend/tutorials/popups/BaseTutorialPopupUi.h"

#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/onboarding.h"

namespace lumaro {

static constexpr const char* kTutorialBubbleLock = "tutorialBubble";
static constexpr float kTimeToNotice = 0.2f;  // seconds in which touches do not close the popup

void BaseTutorialPopupUi::OnInjected() {
  UIScreen::OnInjected();
  SetDestroyOnTransitionOut(true);
  if (closeBtn) closeBtn->AddListener({this, &BaseTutorialPopupUi::CloseBtnClicked});
}

void BaseTutorialPopupUi::Setup(const Ptr<config::ShowTutorialPopupAction>& action) {
  if (!text) return;
  // Shows the id of a missing or empty text, so that testers notice it.
  if (!action->text() || Lang::Tran(action->text()) == action->text_id) return text->SetLocalisedText(action->text_id);
  SwayLangTranslator& words = SwayLang::GetTranslator(action->text());
  bubbleTexts->TryBindGenericTextReplacements(words);
  text->SetLoc(words);
}

void BaseTutorialPopupUi::Close(Callback<> onComplete) {
  if (CanClose()) UIScreen::Close(std::move(onComplete));
}

Task<> BaseTutorialPopupUi::TransitionIn() {
  const InteractionLock lock(*eventBus, kTutorialBubbleLock);
  if (fadeInAni) co_await fadeInAni->PlayCoroutine();
  co_await Wait(kTimeToNotice);
}

Task<> BaseTutorialPopupUi::TransitionOut() {
  if (fadeOutAni) co_await fadeOutAni->PlayCoroutine();
}

}  // namespace lumaro
