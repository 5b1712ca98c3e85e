#pragma once
#include "core/callbacks/Listeners.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"

namespace lumaro {

class iAudioInfoDataListener {
 public:
  virtual ~iAudioInfoDataListener() = default;
  virtual void AudioInfoDataUpdated(const logic::AudioInfo& audioInfoData) = 0;
};

// Detects the sound output. With Bluetooth the sound arrives much later. The phone does not report changes, so the game
// calls Refresh when a session starts, in the menus, whenever a song starts or continues, and for the calibration.
class AudioInfoDataProvider final : public Object {
 public:
  const logic::AudioInfo& AudioInfoData() const { return audioInfoData; }
  void Refresh();
  void AddListener(iAudioInfoDataListener* listener) { audioInfoMonitorListeners.Add(listener); }

  // For developers. Valid until the next Refresh.
  void Debug_PretendWiredOutput() { Pretend(config::AudioOutputType::Wired); }
  void Debug_PretendBluetoothOutput() { Pretend(config::AudioOutputType::Bluetooth); }
  void Debug_PretendUnknownOutput() { Pretend(config::AudioOutputType::Unknown); }

  void OnInjected() override { Refresh(); }

 private:
  void Pretend(config::AudioOutputType output);
  void TellListeners();

  logic::AudioInfo audioInfoData;
  Listeners<iAudioInfoDataListener> audioInfoMonitorListeners;
};

// Passes the sound output to src/logic during a session.
class AudioInfoForRules final : public Object, public iAudioInfoDataListener {
 public:
  void OnInjected() override;
  void AudioInfoDataUpdated(const logic::AudioInfo& audioInfoData) override { rules->UpdateCurrentData(audioInfoData); }

 private:
  Inject<AudioInfoDataProvider> device;
  Inject<logic::MetaAudioInfoDataProvider> rules;
};

}  // namespace lumaro
