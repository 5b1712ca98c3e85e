#include "game/app/device/DeviceProfile.h"

#include "core/text/Ascii.h"
#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/Screen.h"
#include "game/app/device/AudioExtensions.h"
#include "game/config/AppConfig.h"
#include "game/config/DeviceSettings.h"
#include "model/config/calibration.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr float kUsualDpi = 150;

payment::platform::Platform DeviceProfile::Platform() {
  using enum payment::platform::Platform;
  return PlatformServices::Current().device == DeviceKind::iOS ? IOS : ANDROID;
}

// Earlier versions had one delay for all outputs. A player who has set it keeps it for Bluetooth, too.
static void AddBluetoothDelay(DeviceSettings& settings) {
  if (settings.BluetoothAudioCalibrationSeconds.HasSavedValue()) return;
  settings.BluetoothAudioCalibrationSeconds.SetValue(settings.SpeakerAudioCalibrationSeconds.Value());
  settings.BluetoothAudioCalibrationChangedByUser.SetValue(settings.SpeakerAudioCalibrationChangedByUser.Value());
}

void DeviceProfile::OnInjected() {
  AddBluetoothDelay(*deviceSettings);
  if (audioInfo) audioInfo->AddListener(this);
  deviceSettings->SpeakerAudioCalibrationChangedByUser.AddListener(this, /*fireImmediately=*/false);
  deviceSettings->SpeakerAudioCalibrationSeconds.AddListener(this, /*fireImmediately=*/false);
  deviceSettings->BluetoothAudioCalibrationChangedByUser.AddListener(this, /*fireImmediately=*/false);
  deviceSettings->BluetoothAudioCalibrationSeconds.AddListener(this, /*fireImmediately=*/false);
  RefreshAudioCalibration();
  currentEnvironmentString = AppEnvironment::Current();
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

// Uses the first entry whose name matches the device's model.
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
  return Platform() == payment::platform::Platform::IOS
             ? known->IOSBaseCalibrationOffset
             : known->AndroidBaseCalibrationOffset;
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

void DeviceProfile::DebugLogPrintCurrentEnvironment() const {
  Logger::Info("DeviceProfile - current environment:", currentEnvironmentString);
}

std::string DeviceProfile::DeviceInfo() {
  std::string text = "------ AppConfig Data ------\n";
  auto add = [&text](const char* name, const auto& value) { text += Concat("  ", name, " = ", value, "\n"); };
  add("APP_NAME", AppConfig::APP_NAME);
  add("APP_BUNDLE_ID", AppConfig::APP_BUNDLE_ID());
  add("APP_VERSION", AppConfig::APP_VERSION);
  add("FULL_RELEASE", bool{AppConfig::FULL_RELEASE});
  add("AppStartup", EnumName(AppConfig::AppStartup()));
  add("EndpointName", AppConfig::EndPointName());
  add("LOGSTASH_PATH", AppConfig::LOGSTASH_PATH());
  add("AppBundleIdForAnalytics", AppConfig::AppBundleIdForAnalytics());
  add("AudioInputLatency", audioLatency ? audioLatency->InputLatency() : 0);
  add("AudioOutputLatency", audioLatency ? audioLatency->OutputLatency() : 0);
  text += "  OBB Disabled\n------ DeviceProfile Data ------\n";
  add("Debug", Application::IsDebugBuild());
  add("FPS", Application::TargetFrameRate());
  add("vSyncCount", QualitySettings::Current().vSyncCount);
  add("PixelsPerInch", PixelsPerInch());
  add("Dpi", Dpi());
  add("OriginalDpi", OriginalDpi());
  add("SystemInfo.deviceModel", SystemInfo::DeviceModel());
  add("ScreenScalingAmount",
      static_cast<float>(Screen::Width()) / static_cast<float>(std::max(Screen::Whole().width, 1)));
  return text;
}

}  // namespace lumaro
