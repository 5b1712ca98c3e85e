#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class AppMusicSelector;
class AppStateMonitor;
class AudioInfoDataProvider;
class BeatmapInstance;
class BeatmapPlayer;
class DeviceProfile;
class DeviceSettings;
class ManualCalibrationNumericControls;
class MusicPlayer;
class UIButton;
struct ManualCalibrationRestartSongEvent;
struct PauseResumeOrRestartEvent;

// Where the player tells the game how late he hears it. A song plays, and the value is kept for the output that he
// hears it with: one for Bluetooth, one for everything else. Opened from the menus, or before a song.
class ManualCalibrationNumericScreen final : public UIDialog {
 public:
  void ApplyCalibrationValues();
  void OnInjected() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Task<> PlayCalibrationSong();
  void StopCalibrationSong();
  void CloseNow();
  void OnApplicationPauseResumeRestart(const PauseResumeOrRestartEvent& event);

  Inject<AppMusicSelector> appMusicSelector;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<AudioInfoDataProvider> audioInfoDataProvider;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<MusicPlayer> musicPlayer;
  Inject<Signal<PauseResumeOrRestartEvent>> appPauseOrRestartListener;
  Inject<Signal<ManualCalibrationRestartSongEvent>> restartLastSong;

  std::vector<Ref<UIButton>> closeButtons;
  Ref<ManualCalibrationNumericControls> controls;
  Ptr<config::SongTemplate> songBefore;  // that the menu played
  bool hasAppliedCalibration = true;

 public:
  using Authored =
      Fields<UIDialog, &ManualCalibrationNumericScreen::closeButtons, &ManualCalibrationNumericScreen::controls>;
};

// Opens it, on any button.
class ManualCalibrationButton final : public Component {
 public:
  void OnInjected() override;

 private:
  Inject<ScreenManager> screenManager{optional};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
