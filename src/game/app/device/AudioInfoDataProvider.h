#pragma once
#include "logic/utilities/MetaAudioInfoDataProvider.h"

namespace lumaro {

class iAudioInfoDataListener {
 public:
  virtual ~iAudioInfoDataListener() = default;
  virtual void AudioInfoDataUpdated(const logic::AudioInfo& audioInfoData) = 0;
};

// How the player hears the game: by Bluetooth everything comes much later. The phone does not tell when that changes,
// so it is asked wherever it matters next: at a session's start, at the menu, before a song and around the calibration.
class AudioInfoDataProvider final : public Object {
 public:
  const logic::AudioInfo& AudioInfoData() const { return audioInfoData; }
  void Refresh();
  // until it ends
  void AddListener(const Ref<iAudioInfoDataListener>& listener) { audioInfoMonitorListeners.push_back(listener); }

  // For developers, until the next refresh.
  void Debug_PretendWiredOutput() { Pretend(config::AudioOutputType::Wired); }
  void Debug_PretendBluetoothOutput() { Pretend(config::AudioOutputType::Bluetooth); }
  void Debug_PretendUnknownOutput() { Pretend(config::AudioOutputType::Unknown); }

  void OnInjected() override { Refresh(); }

 private:
  void Pretend(config::AudioOutputType output);
  void TellListeners();

  logic::AudioInfo audioInfoData;
  std::vector<Weak<iAudioInfoDataListener>> audioInfoMonitorListeners;
};

// Lets the rules of one session know it, too.
class AudioInfoForRules final : public Object, public iAudioInfoDataListener {
 public:
  void OnInjected() override;
  void AudioInfoDataUpdated(const logic::AudioInfo& audioInfoData) override { rules->UpdateCurrentData(audioInfoData); }

 private:
  Inject<AudioInfoDataProvider> device;
  Inject<logic::MetaAudioInfoDataProvider> rules;
};

}  // namespace lumaro
