#pragma once
#include "game/devtools/authoring/link/ReaperConnection.h"
#include "game/devtools/authoring/link/ReaperSignals.h"

namespace lumaro {

class DeveloperSettings;

// Lets a developer panel read the state of the link and change the sounds of notes. A session has one ReaperGameLink.
// Without one, the settings read as false or 0, and the setters do nothing.
class ReaperGameLink final : public Object {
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
  void Play();  // plays the song from its start

  void OnInjected() override;

 private:
  void OnReaperConnectionStateChangedSignal(ReaperConnectionState connectionState) {
    ReaperState = connectionState.State;
  }

  static inline Static<Weak<ReaperGameLink>> instance;
  Inject<DeveloperSettings> developerSettings;
  Inject<ReaperConnectionStateChangedSignal> connectionStateChangedSignal;
  Inject<ReaperPlaySignal> reaperPlaySignal;
  Inject<ReaperScrubSignal> reaperScrubSignal;
};

}  // namespace lumaro
