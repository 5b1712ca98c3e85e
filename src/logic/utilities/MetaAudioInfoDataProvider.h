#pragma once
#include "logic/RuleRecords.h"
#include "model/config/requirements.h"

namespace lumaro::logic {

// How the player hears the game, as far as the device has told.
struct AudioInfo {
  float Volume = -1;  // unknown
  config::AudioOutputType AudioOutput{};
  std::string BluetoothOutputName;
  bool IsBluetooth() const { return AudioOutput == config::AudioOutputType::Bluetooth; }
};

// The device's sound output, for conditions that ask for it. On the server it stays unknown.
class MetaAudioInfoDataProvider final : public Object {
 public:
  const AudioInfo& CurrentData() const { return currentData; }
  void UpdateCurrentData(AudioInfo newData) { currentData = std::move(newData); }

 private:
  AudioInfo currentData;
};

}  // namespace lumaro::logic
