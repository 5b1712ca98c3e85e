#pragma once
#include "data/ConfigHandle.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "model/config/calibration.fwd.h"
#include "model/config/game.fwd.h"
#include "model/payment.platform.h"

namespace lumaro {

class AudioExtensions;
class DeviceSettings;

// Values of this device: the delay of its sound, and the size of its pixels.
class DeviceProfile final
    : public Object,
      public iAudioInfoDataListener,
      public iPlayerPrefChangedListener<bool>,
      public iPlayerPrefChangedListener<float> {
 public:
  // The delay between the position of the music and the notes, in seconds, for the current sound output.
  bool HearsByBluetooth() const;
  float AudioCalibration() const { return HearsByBluetooth() ? bluetoothAudioCalibration : speakerAudioCalibration; }
  float SpeakerAudioCalibration() const { return speakerAudioCalibration; }
  float BluetoothAudioCalibration() const { return bluetoothAudioCalibration; }
  // The player's own value, or the configuration's value for this model.
  float SpeakerCalibrationForDevice() const;
  float BluetoothCalibrationForDevice() const;
  float GetDefaultSpeakerCalibrationForDevice() const;
  float GetDefaultBluetoothCalibrationForDevice() const;
  void RefreshAudioCalibration();
  void ResetDeviceCalibrationToDefaults();

  float Dpi();  // dots per inch; never 0
  float PixelsPerInch() { return Dpi(); }
  void SetDpi(float value) { dpi = value; }
  float OriginalDpi();

  const std::string& CurrentEnvironmentString() const { return currentEnvironmentString; }
  void UpdateCurrentEnvironment(const std::string& env);
  void DebugLogPrintCurrentEnvironment() const;
  std::string DeviceInfo();  // describes the build and the device for developers, one value on each line
  static payment::platform::Platform Platform();

  void OnInjected() override;
  // The configuration may be another one since the last call.
  void AudioInfoDataUpdated(const logic::AudioInfo&) override { RefreshAudioCalibration(); }
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>&) override { RefreshAudioCalibration(); }
  void PlayerPrefChanged(PlayerPrefKeyItem<float>&) override { RefreshAudioCalibration(); }

 private:
  static float GetCalibrationForDevice(const config::CalibrationOffsetTemplate* known);

  Inject<DeviceSettings> deviceSettings;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<AudioInfoDataProvider> audioInfo{optional};
  Inject<AudioExtensions> audioLatency{optional};
  float speakerAudioCalibration = 0, bluetoothAudioCalibration = 0;  // seconds
  float dpi = 0, originalDpi = 0;
  std::string currentEnvironmentString;
};

}  // namespace lumaro
