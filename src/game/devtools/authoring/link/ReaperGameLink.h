#pragma once
#include "game/devtools/authoring/link/ReaperConnection.h"
#include "game/devtools/authoring/link/ReaperSignals.h"

namespace lumaro {

class DeviceSettings;

// Where a developer's panel reads the link's state and changes the sounds of the notes. There is one in a session.
// Without one the settings read as false or 0, and setting them does nothing.
class ReaperGameLink final : public Object, public IDiDestroyedHandler {
 public:
  static bool HasInstance() { return Instance() != nullptr; }
  static ReaperGameLink* Instance() { return instance->get(); }

  static bool EngineAudioInteractionSound();
  static void SetEngineAudioInteractionSound(bool value);
  static bool InteractionSounds();
  static void SetInteractionSounds(bool value);
  static bool HoldEndInteractionSound();
  static void SetHoldEndInteractionSound(bool value);
  static float InteractionSoundDelay();  // seconds
  static void SetInteractionSoundDelay(float seconds);

  ReaperServiceState::StateType ReaperState{};
  void Play();  // the song, from its start

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnReaperConnectionStateChangedSignal(ReaperConnectionState connectionState) {
    ReaperState = connectionState.State;
  }

  static inline Static<Weak<ReaperGameLink>> instance;
  Inject<DeviceSettings> deviceSettings;
  Inject<ReaperConnectionStateChangedSignal> connectionStateChangedSignal;
  Inject<ReaperPlaySignal> reaperPlaySignal;
  Inject<ReaperScrubSignal> reaperScrubSignal;
};

}  // namespace lumaro
