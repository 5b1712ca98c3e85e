#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"

#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/PauseResumeOrRestartEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/ChangeBeatmap_Command.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/rhythmgame/calibration/ManualCalibrationRestartSongEvent.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr int kLastBeat = 80;  // of the song; then it begins anew

void ManualCalibrationNumericScreen::OnInjected() {
  UIDialog::OnInjected();
  for (auto& button : closeButtons) button->AddListener({this, &ManualCalibrationNumericScreen::CloseNow});
  AutoSignalDetach::Add(
      *appPauseOrRestartListener, {this, &ManualCalibrationNumericScreen::OnApplicationPauseResumeRestart}, *this);
}

void ManualCalibrationNumericScreen::CloseNow() {
  if (CanClose()) Close();
}

Task<> ManualCalibrationNumericScreen::TransitionIn() {
  hasAppliedCalibration = false;
  audioInfoDataProvider->Refresh();
  controls->Init();
  co_await PlayCalibrationSong();
  co_await UIDialog::TransitionIn();
}

Task<> ManualCalibrationNumericScreen::TransitionOut() {
  ApplyCalibrationValues();
  hasAppliedCalibration = true;
  co_await UIDialog::TransitionOut();
  StopCalibrationSong();
}

// Whatever ends it, the player's choice is kept.
void ManualCalibrationNumericScreen::OnDestroyed() {
  if (!std::exchange(hasAppliedCalibration, true)) ApplyCalibrationValues();
  UIDialog::OnDestroyed();
}

void ManualCalibrationNumericScreen::OnApplicationPauseResumeRestart(const PauseResumeOrRestartEvent& event) {
  if (event.Action == PauseResumeOrRestart::Paused && !hasAppliedCalibration) ApplyCalibrationValues();
}

void ManualCalibrationNumericScreen::ApplyCalibrationValues() {
  const float seconds = ManualCalibrationUtils::ConvertToSeconds(controls->GetCurrentCalibrationValueMS());
  audioInfoDataProvider->Refresh();
  const bool byBluetooth = deviceProfile->HearsByBluetooth();
  (byBluetooth ? deviceSettings->BluetoothAudioCalibrationSeconds : deviceSettings->SpeakerAudioCalibrationSeconds)
      .SetValue(seconds);
  (byBluetooth ? deviceSettings->BluetoothAudioCalibrationChangedByUser
               : deviceSettings->SpeakerAudioCalibrationChangedByUser)
      .SetValue(true);
  deviceSettings->ForceSave();
}

// ---- The song

Task<> ManualCalibrationNumericScreen::PlayCalibrationSong() {
  const Ptr<config::BeatmapTemplate> beatmap =
      gameConfig->Calibration->ManualCalibrationCommonSettings->TestingStepSetup->Song();
  songBefore = appMusicSelector->SongTemplate();
  appMusicSelector->MarkMusicAsStopped();
  beatmapPlayer->SetPlaying(false);
  co_await RhythmGameShared::LoadAndSetupBeatmap(
      beatmapInstance.get(), beatmapPlayer.get(), beatmap, nullptr, musicPlayer.get(), {});
  musicPlayer->PlayNextMusic();
  SendAudioTrigger(gameConfig->Audio->GameplayFlowEnter());
  beatmapPlayer->SetPlaying(true);
}

void ManualCalibrationNumericScreen::OnUpdate() {
  if (!hasAppliedCalibration && beatmapPlayer->BeatIndex > kLastBeat) beatmapPlayer->SkipToTime(0);
}

void ManualCalibrationNumericScreen::StopCalibrationSong() {
  beatmapPlayer->SetPlaying(false);
  const bool inMenus = appStateMonitor->AppState() != AppStateType::RhythmGame;
  SendAudioTrigger(inMenus ? gameConfig->Audio->MainMenuFlowEnter() : gameConfig->Audio->PreholdFlowEnter());
  if (inMenus && songBefore) appMusicSelector->SelectMusic(songBefore);
  restartLastSong->Dispatch({});
}

// ---- The way to it

void ManualCalibrationButton::OnInjected() {
  if (!screenManager) return;
  GetComponent<UIButton>()->AddListener(
      {this, [this] {
         screenManager->RequestScreen<ManualCalibrationNumericScreen>(
             {this, [](ManualCalibrationNumericScreen* screen) {
                if (screen && screen->CanEnter()) screen->Enter();
              }});
       }});
}

}  // namespace lumaro
