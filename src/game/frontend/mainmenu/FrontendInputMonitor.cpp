#include "game/frontend/mainmenu/FrontendInputMonitor.h"

#include "core/time/FrameClock.h"
#include "engine/input/Fingers.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/sounds.h"

namespace lumaro {

void FrontendInputMonitor::OnInjected() {
  updater->AddUpdatable(this);
  contextEnabled->Add({this, [this](ContextEnabledEvent) { ComeBack(); }});
  ComeBack();
  eventBus->AddListener<MainMenuControllerStateChangedEvent>(
      {this, [this](MainMenuControllerStateChangedEvent) {
         if (playbackState == PlaybackState::WaitingForFrontendChange) SetPlaybackState(PlaybackState::AudioPlaying);
       }});
}

void FrontendInputMonitor::ComeBack() {
  untouchedFor = ftueIdleTimerSecondCounter = 0;
  canShowIdlePlaySongBubble =
      requirements->IsRequirementsMet(gameConfig->FrontEndConfig->showPlaySongBubbleRequirement.get());
}

bool FrontendInputMonitor::IsIdleAtHome() const {
  if (menu->ActiveTab() != MainMenuModel::Tab::Main || interactionLocker->Locked() || Fingers::Count() > 0)
    return false;
  const auto home = screenManager->Container().GetScreen<PlaySongScreen>();
  const auto collection = screenManager->Container().GetScreen<SongCollectionScreen>();
  if (!home || home->State() != ScreenState::Active || (collection && collection->IsShowingCollection())) return false;
  return std::ranges::none_of(engineFactory->GetLayer(ScreenLayer::Dialog)->Children(), [](Transform* dialog) {
    return dialog->Owner()->ActiveSelf();
  });
}

void FrontendInputMonitor::UpdateIdleBubble() {
  config::FtueTriggerTemplate* bubble = gameConfig->FrontEndConfig->showPlaySongBubbleTrigger();
  if (!canShowIdlePlaySongBubble || !bubble) return;
  ftueIdleTimerSecondCounter =
      IsIdleAtHome() ? ftueIdleTimerSecondCounter + FrameClock::Current().UnscaledDeltaTime() : 0;
  if (ftueIdleTimerSecondCounter <= gameConfig->FrontEndConfig->showPlaySongBubbleDelay) return;
  canShowIdlePlaySongBubble = false;
  if (ftueTriggers->AreRequirementsMet(bubble)) actions->Run(ActionRequest::FromActions(bubble->actions));
}

float FrontendInputMonitor::AudioTimeout() const {
  const float wanted = gameConfig->Audio->PlayerTimeoutSeconds;
  return wanted > 0 ? wanted : PLAYBACK_TIMEOUT_SECONDS_FALLBACK;
}

void FrontendInputMonitor::Update() {
  UpdateIdleBubble();
  if (playbackState == PlaybackState::WaitingForFrontendChange) return;
  if (AnyTouch::IsPlayerThere()) {
    untouchedFor = 0;
    return SetPlaybackState(PlaybackState::AudioPlaying);
  }
  untouchedFor += FrameClock::Current().UnscaledDeltaTime();
  if (untouchedFor >= AudioTimeout()) SetPlaybackState(PlaybackState::AudioSuspended);
}

void FrontendInputMonitor::SetPlaybackState(PlaybackState state) {
  const PlaybackState before = std::exchange(playbackState, state);
  const config::AudioTemplate& audio = *gameConfig->Audio;
  noxaudio::AudioTrigger* told = nullptr;
  if (before == PlaybackState::AudioPlaying && state == PlaybackState::AudioSuspended)
    told = audio.PlayerActivityIdle();
  if (before == PlaybackState::AudioSuspended && state == PlaybackState::AudioPlaying)
    told = audio.PlayerActivityResume();
  if (told) eventBus->Fire(PostAudioTrigger{told});
}

}  // namespace lumaro
