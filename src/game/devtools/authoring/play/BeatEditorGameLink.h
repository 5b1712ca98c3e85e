#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class DeveloperSettings;
class EngineFactory;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class NoxAudio;
class RhythmGameTweakables;

// Gives a beat editor in the same process access to the song's services and the authors' settings. Each song has one.
class BeatEditorGameLink final : public Object, public IDiDestroyedHandler {
 public:
  static BeatEditorGameLink* Instance() { return instance->get(); }  // null when no song is loaded
  static bool HasInstance() { return Instance() != nullptr; }

  const Inject<EngineFactory> Factory;
  const Inject<lumaro::BeatmapInstance> BeatmapInstance;
  const Inject<lumaro::BeatmapPlayer> BeatmapPlayer;
  const Inject<lumaro::GameController> GameController;
  const Inject<lumaro::MusicPlayer> MusicPlayer;
  const Inject<lumaro::MusicPlayerPlaybackTime> MusicPlayerPlaybackTime;
  const Inject<lumaro::NoxAudio> NoxAudio;
  const Inject<lumaro::RhythmGameTweakables> RhythmGameTweakables;

  // These settings are stored on the device.
  bool BeatMappingMode() const;
  void SetBeatMappingMode(bool value);
  bool AllFlawless() const;
  void SetAllFlawless(bool value);
  bool InteractionSounds() const;
  void SetInteractionSounds(bool value);
  bool EngineAudioInteractionSound() const;
  void SetEngineAudioInteractionSound(bool value);
  bool HoldEndInteractionSound() const;
  void SetHoldEndInteractionSound(bool value);
  float InteractionSoundDelay() const;  // seconds
  void SetInteractionSoundDelay(float seconds);

  template <class T> void FireEvent(const T& event) { bus->Fire(event); }

  void OnInjected() override { *instance = this; }
  void OnDiDestroyed() override { *instance = nullptr; }

 private:
  static inline Static<Weak<BeatEditorGameLink>> instance;
  Inject<EventBus> bus;
  Inject<DeveloperSettings> developerSettings;
};

}  // namespace lumaro
