#include "game/frontend/events/BaseLiveOpsEventSongIntroOverlay.h"

#include "engine/stage/Stage.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Theme.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

using Overlay = BaseLiveOpsEventSongIntroOverlay;

void Overlay::OnStarted() {
  logic::LiveOpsEvent* game = liveOpsEvents->Find(gameSetup->AssociatedLiveOpsEvent.get());
  if (!game || !Populate(*game)) return Owner()->SetActive(false);
  if (header) header->Setup(*game);
  eventBus->AddListener<GameControllerStateChangedEvent>({this, &Overlay::OnGameStateChanged});
}

void Overlay::OnGameStateChanged(const GameControllerStateChangedEvent& event) {
  using Stage = GameController::StateType;
  if (event.NewState == Stage::SongIntro) {
    if (fadeInAni) fadeInAni->PlayFromStart();
    else if (fader) FadeTo(*fader, 1, Motion::kScreenIn.seconds);
  }
  // A song that starts by itself goes directly to Playing.
  const bool begins = event.NewState == Stage::WaitingForStart || event.NewState == Stage::Playing;
  if (begins && !std::exchange(isFadingOut, true)) StartCoroutine(FadeOut());
}

Task<> Overlay::FadeOut() {
  OnFadeOut();
  if (fadeOutAni) co_await fadeOutAni->PlayCoroutine();
  else if (fader) co_await FadeTo(*fader, 0, Motion::kScreenOut.seconds).Wait();
  Destroy(Owner());
}

}  // namespace lumaro
