#include "game/app/device/AudioInfoDataProvider.h"

#include "engine/app/PlatformServices.h"

namespace lumaro {

using config::AudioOutputType;

static constexpr int TYPE_BLUETOOTH_A2DP = 8;  // the phone's number for this output

// Every output except Bluetooth counts as wired, including the phone's speaker.
static logic::AudioInfo AskDevice() {
  const auto& output = PlatformServices::Current().audioOutput;
  const std::optional<AudioOutput::Info> heard = output ? output->Query() : std::nullopt;
  if (!heard) return {1, AudioOutputType::Unknown, {}};
  const auto bluetooth =
      static_cast<std::size_t>(std::ranges::find(heard->types, TYPE_BLUETOOTH_A2DP) - heard->types.begin());
  if (bluetooth == heard->types.size()) return {heard->volume, AudioOutputType::Wired, {}};
  return {heard->volume, AudioOutputType::Bluetooth, bluetooth < heard->names.size() ? heard->names[bluetooth] : ""};
}

void AudioInfoDataProvider::Refresh() {
  audioInfoData = AskDevice();
  const bool isKnown = audioInfoData.AudioOutput != AudioOutputType::Unknown;
  const auto ifKnown = [isKnown](auto value) { return isKnown ? Concat(value) : "Unavailable"; };
  Logger::InfoCh("Audio", "Retrieve AudioInfo Success");
  Logger::LogCh("Audio", "RetrieveAudioInfo Complete, BlueTooth:", ifKnown(audioInfoData.IsBluetooth()),
                "Name:", audioInfoData.BluetoothOutputName, "Volume:", ifKnown(audioInfoData.Volume));
  TellListeners();
}

void AudioInfoDataProvider::Pretend(AudioOutputType output) {
  Logger::InfoCh("Audio", Concat("AudioInfoDataProvider - now pretending ", EnumName(output), " output."));
  audioInfoData.AudioOutput = output;
  TellListeners();
}

void AudioInfoDataProvider::TellListeners() {
  audioInfoMonitorListeners.Tell([this](iAudioInfoDataListener& listener) {
    listener.AudioInfoDataUpdated(audioInfoData);
  });
}

void AudioInfoForRules::OnInjected() {
  device->AddListener(this);
  device->Refresh();
}

}  // namespace lumaro
