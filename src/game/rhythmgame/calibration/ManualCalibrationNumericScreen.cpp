#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"

#include "core/logging/remote/LogstashLogger.h"
#include "engine/app/Random.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/logging/GameLogging.h"
#include "game/audio/NoxAudio.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/calibration/ManualCalibrationDebugElements.h"
#include "game/rhythmgame/calibration/ManualCalibrationDeviceToggle.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/ChangeBeatmap_Command.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/text/SwayText.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/Text.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

using CalibrationSetup = config::ManualCalibrationTestingStepSetup;

void ManualCalibrationNumericScreen::OnInjected() {
  UIDialog::OnInjected();
  if (uxControls.empty())
    for (auto* controls : Owner()->GetComponentsInChildren<ManualCalibrationNumericControls>(/*includeInactive=*/true))
      uxControls.push_back(controls);
  for (auto& button : closeButtons) button->AddListener({this, &Self::CloseNow});
  for (auto& button : backButtons) button->AddListener({this, &Self::BackButtonPressed});
  for (auto& button : addRandomOffsetButtons) button->AddListener({this, &Self::OnAddRandomOffsetPressed});
  nextUxControl->AddListener({this, [this] { NextUxControl(1); }});
  prevUxControl->AddListener({this, [this] { NextUxControl(-1); }});
  AutoSignalDetach::Add(*toggleSongEvent, {this, &Self::OnWantToPlayCalibrationMusic}, *this);
  AutoSignalDetach::Add(*appPauseOrRestartListener, {this, &Self::OnApplicationPauseResumeRestart}, *this);
}

// ---- Opening and closing

Task<> ManualCalibrationNumericScreen::TransitionIn() {
  uniqueIdForAnalytics = logic::NewGuidText();
  hasAppliedCalibration = false;
  wasCancelled = false;
  isCalibrating = true;
  screenStartTime = FrameClock::Current().Time();
  if (loadingScreenController->Showing()) {
    audioState->LoadingEnd();
    loadingScreenController->Hide();
  }
  if (debugElements) debugElements->ResetStateVariables();
  PostSound(&CalibrationSetup::NumericSoundEventAtEnter);

  if (deviceToggle) deviceToggle->Setup();
  for (auto& controls : uxControls) controls->Show(false);
  // This must happen before the first co_await, because a pause or the back key stores the controls' values.
  audioInfoDataProvider->Refresh();
  ShowValueOfOutput();
  if (appAnalytics->Enabled()) appAnalytics->TrackEvent(AnalyticsEvent("calibration.start"));
  SetRandomOffset(0);
  co_await UIDialog::TransitionIn();
  if (const auto controls = CurrentControls(); controls && !wasCancelled) co_await controls->TransitionIn();
}

void ManualCalibrationNumericScreen::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (wasCancelled) SetState(ScreenState::Inactive);
}

void ManualCalibrationNumericScreen::CloseNow() {
  if (!CanClose()) return;
  wasCancelled = false;
  PostSound(&CalibrationSetup::NumericSoundEventFinishProcess);
  Close();
}

// Also closes the dialog while it is still opening.
void ManualCalibrationNumericScreen::BackButtonPressed() {
  if (!isCalibrating) return;
  SetState(ScreenState::Active);
  wasCancelled = true;
  Close();
}

BackKey ManualCalibrationNumericScreen::OnBackKey() {
  BackButtonPressed();
  return BackKey::Done;
}

Task<> ManualCalibrationNumericScreen::TransitionOut() {
  isCalibrating = false;
  const Ref<ManualCalibrationNumericControls> controls = CurrentControls();
  if (controls) {
    co_await controls->TransitionOut(wasCancelled);
    controls->NowComplete(wasCancelled);
  }
  if (wasCancelled) PostSound(&CalibrationSetup::NumericSoundEventStaringProcess);
  co_await UIDialog::TransitionOut();
  if (controls) controls->PostCloseTidy();

  audioInfoDataProvider->Refresh();
  ApplyCalibrationValues();
  hasAppliedCalibration = true;
  StopCalibrationSong();  // does nothing if an animation of the preview has already stopped the song
  if (wasCancelled || !appAnalytics->Enabled()) co_return;
  if (!controls)
    co_return Logger::WarnCh(
        ManualCalibrationUtils::kChannel, "No current ux control - cannot get analytics data. Aborting.");
  appAnalytics->TrackEvent(
      AnalyticsEvent("calibration.end")
          .Add("calibration_total_up", controls->GetTotalNumPressesUp())
          .Add("calibration_total_down", controls->GetTotalNumPressesDown()));
}

void ManualCalibrationNumericScreen::OnDestroyed() {
  const bool sessionLives = bool(gameConfig);  // false when the game is closing, because the session ends first
  if (!std::exchange(hasAppliedCalibration, true) && sessionLives) {
    PostSound(&CalibrationSetup::NumericSoundEventStaringProcess);
    PostAudioEvents(/*enter=*/false);
    if (beatmapPlayer) beatmapPlayer->SetPlaying(false);  // can be null, because the session may have ended
    PostSound(&CalibrationSetup::NumericSoundEventAtExit);
    ApplyCalibrationValues();
  }
  UIDialog::OnDestroyed();
}

void ManualCalibrationNumericScreen::OnApplicationPauseResumeRestart(const PauseResumeOrRestartEvent& event) {
  if (event.Action == PauseResumeOrRestart::Paused && !hasAppliedCalibration) ApplyCalibrationValues();
}

// ---- Value

void ManualCalibrationNumericScreen::FollowOutput() {
  constexpr double kSecondsBetweenChecks = 1;
  nextOutputCheck = FrameClock::Current().Time() + kSecondsBetweenChecks;
  audioInfoDataProvider->Refresh();
  if (audioInfoDataProvider->AudioInfoData().AudioOutput == calibratedOutput) return;
  ApplyCalibrationValues();
  ShowValueOfOutput();
}

void ManualCalibrationNumericScreen::ShowValueOfOutput() {
  calibratedOutput = audioInfoDataProvider->AudioInfoData().AudioOutput;
  if (deviceToggle) deviceToggle->ShowOnly(EnumName(calibratedOutput));
  for (auto& controls : uxControls) controls->Init();
}

void ManualCalibrationNumericScreen::NextUxControl(int way) {
  if (uxControls.empty()) return;
  const int count = static_cast<int>(uxControls.size());
  currentUxControlsIndex = (currentUxControlsIndex + way + count) % count;
  for (int index = 0; index < count; ++index) uxControls[index]->Show(index == currentUxControlsIndex);
}

void ManualCalibrationNumericScreen::OnAddRandomOffsetPressed() {
  constexpr int kStepMS = 25;
  SetRandomOffset(ManualCalibrationUtils::FloorToInt(Random::Range(-200.0f, 400.0f) / kStepMS) * kStepMS);
  Logger::InfoCh(ManualCalibrationUtils::kChannel, "Picked random offset of:", randomOffsetMS, "ms");
  SetCalibrationValues(ManualCalibrationUtils::ConvertToSeconds(randomOffsetMS));
}

void ManualCalibrationNumericScreen::SetRandomOffset(int ms) {
  randomOffsetMS = ms;
  for (auto& controls : uxControls) controls->SetRandomOffset(ManualCalibrationUtils::ConvertToSeconds(ms));
  for (auto& text : randomOffsetTexts)
    text->SetLoc(SwayLang::GetTranslator("calibration-screen-random-offset").Bind("ms", ms));
}

void ManualCalibrationNumericScreen::ApplyCalibrationValues() {
  if (!CurrentControls()) return;
  const int chosenMS = CurrentControls()->GetCurrentCalibrationValueMS();
  const int finalMS = chosenMS + randomOffsetMS;
  Logger::InfoCh(ManualCalibrationUtils::kChannel, "Screen closing. Calibration value was:",
                 ManualCalibrationUtils::ConvertToSeconds(chosenMS), "seconds", ", randomOffset was:", randomOffsetMS,
                 "ms", ", setting final value to:", ManualCalibrationUtils::ConvertToSeconds(finalMS));
  SetCalibrationValues(ManualCalibrationUtils::ConvertToSeconds(finalMS));
  SendLogstashDebugOutput(finalMS);
}

void ManualCalibrationNumericScreen::SetCalibrationValues(float offset) {
  switch (calibratedOutput) {
    case config::AudioOutputType::Wired:
      Logger::InfoCh(ManualCalibrationUtils::kChannel, "Setting the calibration - We are using 'wired' output.");
      deviceSettings->SpeakerAudioCalibrationSeconds.SetValue(offset);
      deviceSettings->SpeakerAudioCalibrationChangedByUser.SetValue(true);
      break;
    case config::AudioOutputType::Bluetooth:
      Logger::InfoCh(ManualCalibrationUtils::kChannel, "Setting the calibration - We are using 'bluetooth' output.");
      deviceSettings->BluetoothAudioCalibrationSeconds.SetValue(offset);
      deviceSettings->BluetoothAudioCalibrationChangedByUser.SetValue(true);
      break;
    default:
      Logger::WarnCh(ManualCalibrationUtils::kChannel,
                     "Trying to set calibration when the audio output type is 'Unknown'. Not doing anything.");
      return;
  }
  deviceSettings->ForceSave();
}

// ---- Song

void ManualCalibrationNumericScreen::OnWantToPlayCalibrationMusic(const ManualCalibrationToggleSongEvent& event) {
  if (!event.Start) return StopCalibrationSong();
  const CalibrationSetup* setup = ManualCalibrationUtils::TestingStepSetup(*gameConfig);
  if (!isCalibrating || ownsMusic || !setup || !setup->Song()) return;
  RunWhileOpen(PlayCalibrationSong(setup->Song()));
}

Task<> ManualCalibrationNumericScreen::PlayCalibrationSong(Ptr<config::BeatmapTemplate> beatmap) {
  const int start = ++songStarts;
  ownsMusic = true;
  songBefore = appMusicSelector->SongTemplate();
  appMusicSelector->MarkMusicAsStopped();
  beatmapPlayer->SetPlaying(false);
  co_await RhythmGameShared::LoadAndSetupBeatmap(
      beatmapInstance.get(), beatmapPlayer.get(), beatmap, nullptr, musicPlayer.get(), {});
  if (!ownsMusic || start != songStarts) co_return;
  musicPlayer->PlayNextMusic();
  beatmapPlayer->SetPlaying(true);
  PostAudioEvents(/*enter=*/true);
  PostSound(&CalibrationSetup::NumericSoundEventStaringProcess);
}

void ManualCalibrationNumericScreen::OnUpdate() {
  if (isCalibrating && FrameClock::Current().Time() >= nextOutputCheck) FollowOutput();
  RestartSongBeforeItsEnd();
}

void ManualCalibrationNumericScreen::RestartSongBeforeItsEnd() {
  constexpr int kLastBeat = 80;
  constexpr double kSecondsBeforeFirstLoop = 10;
  if (!ownsMusic || !beatmapPlayer->Playing || beatmapPlayer->BeatIndex <= kLastBeat) return;
  if (FrameClock::Current().Time() < screenStartTime + kSecondsBeforeFirstLoop) return;
  Logger::InfoCh(ManualCalibrationUtils::kChannel, "Song stopped playing, playing again now.");
  beatmapPlayer->SkipToTime(0);
}

void ManualCalibrationNumericScreen::StopCalibrationSong() {
  if (!std::exchange(ownsMusic, false)) return;
  PostAudioEvents(/*enter=*/false);
  PostSound(&CalibrationSetup::NumericSoundEventAtExit);
  beatmapPlayer->SetPlaying(false);
  if (songBefore && appStateMonitor->AppState() == AppStateType::Frontend) appMusicSelector->SelectMusic(songBefore);
  restartLastSong->Dispatch({});
}

void ManualCalibrationNumericScreen::PostAudioEvents(bool enter) {
  const auto& audio = *gameConfig->Audio;
  const bool inMenus = appStateMonitor->AppState() == AppStateType::Frontend;
  if (enter) {
    if (inMenus) SendAudioTrigger(audio.InGameFlowEnter());
    SendAudioTrigger(audio.GameplayFlowEnter());
    return;
  }
  SendAudioTrigger(audio.InGameFlowExit());
  if (!inMenus) return SendAudioTrigger(audio.PreholdFlowEnter());
  SendAudioTrigger(audio.GameplayFlowExit());
  SendAudioTrigger(audio.MainMenuFlowEnter());
  SendAudioTrigger(audio.PlaySongFlowEnter());
}

void ManualCalibrationNumericScreen::PostSound(SetupSound sound) {
  const CalibrationSetup* setup = ManualCalibrationUtils::TestingStepSetup(*gameConfig);
  if (setup && (setup->*sound)()) eventBus->Fire(PostAudioEvent{(setup->*sound)()});
}

// ---- Reports

DynamicEvent ManualCalibrationNumericScreen::AnalyticsEvent(std::string name) const {
  const logic::AudioInfo& output = audioInfoDataProvider->AudioInfoData();
  const float stored =
      output.IsBluetooth()
          ? deviceSettings->BluetoothAudioCalibrationSeconds.Value()
          : deviceSettings->SpeakerAudioCalibrationSeconds.Value();
  DynamicEvent event(std::move(name));
  event.Add("play_id", uniqueIdForAnalytics).Add("audio_output", EnumName(output.AudioOutput));
  event.Add("audio_volume", std::round(output.Volume * 100) / 100).Add("calibration_offset", stored);
  return event;
}

void ManualCalibrationNumericScreen::SendLogstashDebugOutput(int calibrationValueMS) const {
  if (!featureFlags || !userBasicInfo) return;  // the session has ended
  const auto* settings = ManualCalibrationUtils::Settings(*gameConfig);
  if (settings && !featureFlags->IsEnabled(settings->LogstashMessagesEnabled))
    return Logger::InfoCh(ManualCalibrationUtils::kChannel, "Not sending logstash message because the setting in CMS.");
  const auto shipper = gameLogging->GetLogstashLogger();
  if (!shipper) return;
  const logic::AudioInfo& output = audioInfoDataProvider->AudioInfoData();
  LogFields fields;
  fields["profileName"] = userBasicInfo->Name();
  fields["audioOutputInfo.AudioOutput"] = std::string(EnumName(output.AudioOutput));
  fields["IsBluetooth"] = output.IsBluetooth();
  fields["BluetoothOutputName"] = output.BluetoothOutputName;
  fields["timeInScreen"] = FrameClock::Current().Time() - screenStartTime;
  fields["calibrationValueMS"] = std::int64_t{calibrationValueMS};
  shipper->SendWithStandardFields("ManualCalibrationNumericOutput", std::move(fields), 22);
}

// ---- ManualCalibrationButton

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
