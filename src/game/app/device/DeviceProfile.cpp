#include "game/app/device/DeviceProfile.h"

#include "core/text/Ascii.h"
#include "engine/app/Screen.h"
#include "engine/app/SystemInfo.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr float kUsualDpi = 150;

void DeviceProfile::OnInjected() {
  deviceSettings->SpeakerAudioCalibrationChangedByUser.AddListener(this, false);
  deviceSettings->SpeakerAudioCalibrationSeconds.AddListener(this, false);
  deviceSettings->BluetoothAudioCalibrationChangedByUser.AddListener(this, false);
  deviceSettings->BluetoothAudioCalibrationSeconds.AddListener(this, false);
  RefreshAudioCalibration();
}

void DeviceProfile::OnDiDestroyed() {
  deviceSettings->SpeakerAudioCalibrationChangedByUser.RemoveListener(this);
  deviceSettings->SpeakerAudioCalibrationSeconds.RemoveListener(this);
  deviceSettings->BluetoothAudioCalibrationChangedByUser.RemoveListener(this);
  deviceSettings->BluetoothAudioCalibrationSeconds.RemoveListener(this);
}

void DeviceProfile::RefreshAudioCalibration() {
  speakerAudioCalibration = SpeakerCalibrationForDevice();
  bluetoothAudioCalibration = BluetoothCalibrationForDevice();
}

bool DeviceProfile::HearsByBluetooth() const { return audioInfo && audioInfo->AudioInfoData().IsBluetooth(); }

float DeviceProfile::SpeakerCalibrationForDevice() const {
  return deviceSettings->SpeakerAudioCalibrationChangedByUser.Value()
             ? deviceSettings->SpeakerAudioCalibrationSeconds.Value()
             : GetDefaultSpeakerCalibrationForDevice();
}

float DeviceProfile::BluetoothCalibrationForDevice() const {
  return deviceSettings->BluetoothAudioCalibrationChangedByUser.Value()
             ? deviceSettings->BluetoothAudioCalibrationSeconds.Value()
             : GetDefaultBluetoothCalibrationForDevice();
}

float DeviceProfile::GetDefaultSpeakerCalibrationForDevice() const {
  const auto& calibration = gameConfig->Data().Calibration;
  return GetCalibrationForDevice(calibration ? calibration->SpeakerCalibration.get() : nullptr);
}

float DeviceProfile::GetDefaultBluetoothCalibrationForDevice() const {
  const auto& calibration = gameConfig->Data().Calibration;
  return GetCalibrationForDevice(calibration ? calibration->BluetoothCalibration.get() : nullptr);
}

void DeviceProfile::ResetDeviceCalibrationToDefaults() {
  deviceSettings->BluetoothAudioCalibrationChangedByUser.SetValue(false);
  deviceSettings->SpeakerAudioCalibrationChangedByUser.SetValue(false);
}

// The first name that fits the device's model decides.
float DeviceProfile::GetCalibrationForDevice(const config::CalibrationOffsetTemplate* known) {
  if (!known) return 0;
  const std::string model = ToLowerAscii(SystemInfo::DeviceModel());
  if (!model.empty())
    for (const auto& row : known->CalibrationOffsets)
      for (const auto& query : row.NameQueries) {
        const std::string wanted = ToLowerAscii(query.Text);
        if (!wanted.empty() && (query.MatchExact ? model == wanted : model.find(wanted) != std::string::npos))
          return row.Offset;
      }
  return known->AndroidBaseCalibrationOffset;
}

float DeviceProfile::OriginalDpi() {
  if (originalDpi <= 0) originalDpi = Screen::Dpi() > 0 ? Screen::Dpi() : kUsualDpi;
  return originalDpi;
}

float DeviceProfile::Dpi() {
  if (dpi <= 0) dpi = OriginalDpi();
  return dpi;
}

void DeviceProfile::UpdateCurrentEnvironment(const std::string& env) {
  currentEnvironmentString = env;
  Logger::Info("DeviceProfile - session started, setting current environment string to:", env);
}

}  // namespace lumaro
