#pragma once
#include "data/ConfigHandle.h"
#include "game/config/DeviceSettings.h"
#include "model/config.fwd.h"
#include "model/payment.platform.h"

namespace lumaro {

class AudioExtensions;
class AudioInfoDataProvider;

// What this device needs for the game to feel right: how late its sound is heard, and how large its pixels are.
class DeviceProfile final
    : public Object,
      public IDiDestroyedHandler,
      public iPlayerPrefChangedListener<bool>,
      public iPlayerPrefChangedListener<float> {
 public:
  // Seconds between the music's position and the notes, for what the player hears with now.
  bool HearsByBluetooth() const;
  float AudioCalibration() const { return HearsByBluetooth() ? bluetoothAudioCalibration : speakerAudioCalibration; }
  float SpeakerAudioCalibration() const { return speakerAudioCalibration; }
  float BluetoothAudioCalibration() const { return bluetoothAudioCalibration; }
  // The player's own values, else what the configuration knows of this model.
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
  std::string DeviceInfo();  // for developers: the build and the device, one fact on each line
  static payment::platform::Platform Platform() { return payment::platform::Platform::ANDROID; }  // on every machine

  void OnInjected() override;
  void OnDiDestroyed() override;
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
