#pragma once
#include "game/rhythmgame/play/ManualCalibrationEvents.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/config/calibration.fwd.h"

namespace lumaro::logic {
class UserBasicInfo;
}

namespace lumaro {

class AppMusicSelector;
class AppStateMonitor;
class AudioInfoDataProvider;
class BeatmapInstance;
class BeatmapPlayer;
class DeviceSettings;
class DynamicEvent;
class GameLogging;
class LoadingScreenController;
class ManualCalibrationDebugElements;
class ManualCalibrationDeviceToggle;
class ManualCalibrationNumericControls;
class MusicPlayer;
class SwayText;
class UIButton;
class VantorAppAnalytics;
class VantorAudioState;
struct PauseResumeOrRestartEvent;

// The dialog in which the player sets the audio delay while a song plays. Bluetooth outputs have their own value. All
// other outputs share one. The value is stored however the dialog is closed, also with the back key. If the player
// switches headphones on or off meanwhile, the value is stored for the output before, and the dialog shows that of the
// new one.
class ManualCalibrationNumericScreen final : public UIDialog {
 public:
  bool IsActive() const { return isCalibrating; }  // true from the start of opening to the start of closing
  void SetCalibrationValues(float offset);         // seconds; stores nothing if the audio output is unknown
  void ApplyCalibrationValues();
  void CloseNow();
  void BackButtonPressed();

  BackKey OnBackKey() override;
  void OnInjected() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;

 private:
  using SetupSound = noxaudio::AudioEvent* (config::ManualCalibrationTestingStepSetup::*)() const;

  Ref<ManualCalibrationNumericControls> CurrentControls() const {  // null if the template has none
    return uxControls.empty() ? nullptr : uxControls[currentUxControlsIndex];
  }
  void FollowOutput();
  void ShowValueOfOutput();
  void NextUxControl(int way);
  void OnAddRandomOffsetPressed();
  void SetRandomOffset(int ms);
  void OnApplicationPauseResumeRestart(const PauseResumeOrRestartEvent& event);

  void OnWantToPlayCalibrationMusic(const ManualCalibrationToggleSongEvent& event);
  Task<> PlayCalibrationSong(Ptr<config::BeatmapTemplate> beatmap);
  void RestartSongBeforeItsEnd();
  void StopCalibrationSong();
  void PostAudioEvents(bool enter);
  void PostSound(SetupSound sound);

  DynamicEvent AnalyticsEvent(std::string name) const;
  void SendLogstashDebugOutput(int calibrationValueMS) const;

  Inject<AppMusicSelector> appMusicSelector;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<AudioInfoDataProvider> audioInfoDataProvider;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<DeviceSettings> deviceSettings;
  Inject<GameLogging> gameLogging;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<MusicPlayer> musicPlayer;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<VantorAudioState> audioState;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<Signal<PauseResumeOrRestartEvent>> appPauseOrRestartListener;
  Inject<Signal<ManualCalibrationRestartSongEvent>> restartLastSong;
  Inject<Signal<ManualCalibrationToggleSongEvent>> toggleSongEvent;

  std::vector<Ref<UIButton>> closeButtons, backButtons, addRandomOffsetButtons;
  Ref<UIButton> nextUxControl, prevUxControl;
  std::vector<Ref<SwayText>> randomOffsetTexts;
  std::vector<Ref<ManualCalibrationNumericControls>> uxControls;  // each has its own value
  Ref<ManualCalibrationDeviceToggle> deviceToggle;
  Ref<ManualCalibrationDebugElements> debugElements;  // can be null

  int currentUxControlsIndex = 0;
  int randomOffsetMS = 0;  // added to the stored value, for testers
  bool isCalibrating = false, hasAppliedCalibration = true, wasCancelled = false;
  config::AudioOutputType calibratedOutput{};
  double screenStartTime = 0, nextOutputCheck = 0;
  std::string uniqueIdForAnalytics;
  bool ownsMusic = false;                // true while the calibration song is loading or playing
  int songStarts = 0;                    // lets a loading song detect that it is no longer needed
  Ptr<config::SongTemplate> songBefore;  // the song that was playing in the menu

 public:
  using Self = ManualCalibrationNumericScreen;
  using Authored =
      Fields<UIDialog, &Self::closeButtons, &Self::backButtons, &Self::addRandomOffsetButtons, &Self::nextUxControl,
             &Self::prevUxControl, &Self::randomOffsetTexts, &Self::uxControls, &Self::deviceToggle,
             &Self::debugElements>;
};

// Opens the calibration dialog when the button on the same object is pressed.
class ManualCalibrationButton final : public Component {
 public:
  void OnInjected() override;

 private:
  Inject<ScreenManager> screenManager{optional};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
