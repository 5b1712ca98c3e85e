#include "game/services/ads/StandInAdCard.h"

#include "engine/app/ScriptedServices.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/Gui.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/Config.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "model/assets.h"

namespace lumaro {

static constexpr float kStandInAdSeconds = 3;

void StandInAdCard::UseForAllAds() {
  As<ScriptedAds>(PlatformServices::Current().ads.get())->play = &StandInAdCard::Play;
}

void StandInAdCard::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
}

// The game ignores the back key while the loading screen is open, which is the case during a rewarded ad. So this card
// reads the key itself.
void StandInAdCard::OnUpdate() {
  if (Keyboard::WentDown(Key::Back) && !Gui::KeepsBackKey() && CanClose()) Close();
}

// Shown on the layer above the loading screen.
Task<bool> StandInAdCard::Play() {
  const Ref<SessionContext> session = *SessionContext::Current;
  EngineFactory& factory = *AppContext::Instance().Container()->Resolve<EngineFactory>();
  Completion<Ref<StandInAdCard>> created;
  factory.InstantiateUIScreen<StandInAdCard>(
      Config::AssetConfig().GetAssetById("ads/StandInCard"), factory.TutorialLayer(),
      {&factory, [created](StandInAdCard* card) mutable { created.Set(card); }});
  const Ref<StandInAdCard> card = co_await created;
  if (!card) co_return false;
  if (!session || session != *SessionContext::Current) {  // the session has ended while the card was loading
    Destroy(card->Owner());
    co_return false;
  }

  // The game locks its input during an ad, because a real ad is outside of the game.
  const LiftedInteractionLock lifted(card->interactionLocker.get());
  card->SetDestroyOnTransitionOut(/*destroy=*/true);
  card->Enter();
  float secondsLeft = kStandInAdSeconds;
  auto isShown = [&card] { return card && card->IsOpen() && card->State() != ScreenState::TransitioningOut; };
  while (isShown() && secondsLeft > 0) {
    card->countdownLabel->SetLoc(TruncToInt(std::ceil(secondsLeft)));
    co_await NextFrame();
    secondsLeft -= FrameClock::Current().UnscaledDeltaTime();
  }
  const bool wasWatched = isShown();
  if (wasWatched) card->Close();
  co_return wasWatched;
}

}  // namespace lumaro
