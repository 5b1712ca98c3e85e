#pragma once
#include "logic/RuleRecords.h"
#include "model/config/requirements.h"

namespace lumaro::logic {

// The audio output of the device, as far as it is known.
struct AudioInfo {
  float Volume = -1;  // -1: unknown
  config::AudioOutputType AudioOutput{};
  std::string BluetoothOutputName;
  bool IsBluetooth() const { return AudioOutput == config::AudioOutputType::Bluetooth; }
};

// Provides the device's audio output for requirements. On the server it is unknown.
class MetaAudioInfoDataProvider final : public Object {
 public:
  const AudioInfo& CurrentData() const { return currentData; }
  void UpdateCurrentData(AudioInfo newData) { currentData = std::move(newData); }

 private:
  AudioInfo currentData;
};

}  // namespace lumaro::logic
