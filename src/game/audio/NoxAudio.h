#pragma once
#include "core/storage/PrefsStorage.h"
#include "data/ConfigHandle.h"
#include "engine/audio/AudioEngine.h"
#include "engine/scene/SceneObject.h"
#include "model/noxaudio.h"

namespace lumaro {

class AudioBankLoader;
class AudioExtensions;

// Code that has no NoxAudio fires this event on the event bus to play a sound.
struct PostAudioTrigger {
  Ptr<noxaudio::AudioTrigger> AudioTrigger;
};
struct PostAudioEvent {
  Ptr<noxaudio::AudioEvent> AudioEvent;
};
struct PostAudioSwitch {
  Ptr<noxaudio::SoundSwitch> AudioSwitch;
};
struct PostAudioRTPC {
  Ptr<noxaudio::SoundRtpc> AudioRTPC;
  float Value = 0;
  Ref<SceneObject> Source;
};

// Plays the game's sounds: it posts triggers, events, switches and parameters to the audio engine. They belong to the
// emitter unless a source is given.
// While the preference "SoundEnabled" is off, nothing is posted.
class NoxAudio final : public Component {
 public:
  static inline Static<Weak<NoxAudio>> Instance;

  // The start of the app calls this once, with the bytes of the bank that all other banks need.
  void Setup(TextAsset* initAsset, Callback<> callback);

  // Returns the playing id, or 0 when nothing plays.
  audio::PlayingId PostEvent(const noxaudio::AudioTrigger* trigger, std::uint32_t flags = 0,
                             audio::Callback callback = {}, SceneObject* source = nullptr);
  audio::PlayingId PostAudioEvent(const noxaudio::AudioEvent* audioEvent, std::uint32_t flags = 0,
                                  audio::Callback callback = {}, SceneObject* source = nullptr);
  audio::PlayingId PostEvent(std::uint32_t id, std::uint32_t flags, audio::Callback callback, SceneObject* source);
  void PostEvent(std::string_view name, SceneObject* source = nullptr);
  // Posts the trigger with this id. If an older server's content lacks it, posts the event with this id.
  void PostTrigger(std::uint32_t id);
  void PostSwitch(const noxaudio::SoundSwitch* soundSwitch, SceneObject* source = nullptr);
  void SetSwitch(std::uint32_t id, std::uint32_t state, SceneObject* source);
  void PostRtpc(std::uint32_t id, float parmValue, SceneObject* source = nullptr);
  // Can be called from any thread after Setup.
  bool QueryRTPC(std::uint32_t rtpcId, audio::Scope rtpcQueryValue, float& returnValue) const;

  void SetMuted(bool muted);
  void EnsureAudioIsNotMuted();
  void OnSessionStarted() { EnsureAudioIsNotMuted(); }

  void SetEmitter(SceneObject* defaultEmitter) { emitter = defaultEmitter; }
  const Ref<SceneObject>& Emitter() const { return emitter; }
  static audio::ObjectId EngineId(const SceneObject& object) {
    return static_cast<audio::ObjectId>(IdentityHash(object));
  }
  bool Ready() const { return true; }

  // These settings are stored on the device.
  bool SoundEnabled() const { return prefs->GetInt(kSoundEnabled, 1) != 0; }
  void SetSoundEnabled(bool enabled) { prefs->SetInt(kSoundEnabled, enabled); }
  bool VerboseLogging() const { return prefs->GetInt(kVerboseLogging, 0) != 0; }
  void SetVerboseLogging(bool verbose) { prefs->SetInt(kVerboseLogging, verbose); }
  bool PauseForSoundConnection() const { return prefs->GetInt(kPauseForSoundConnection, 0) != 0; }
  void SetPauseForSoundConnection(bool pause) { prefs->SetInt(kPauseForSoundConnection, pause); }
  static constexpr const char* kSoundEnabled = "SoundEnabled";

  bool RTPCEnabled = true;

  void OnCreated() override;
  void OnInjected() override;
  void OnDestroyed() override;

 private:
  static inline const std::string kVerboseLogging =
      "DebugSettings_VerboseAudioLogging";  // stored, because every sound reads this setting
  static constexpr const char* kPauseForSoundConnection = "DebugSettings_PauseForSoundConnection";

  Task<> WaitForSoundConnection(Callback<> callback);
  Task<> InitialiseSession();
  audio::ObjectId IdOf(SceneObject* source) const;
  template <class... Pieces> void Verbose(const Pieces&... pieces) const;
  void OnPostAudioTriggerEvent(const PostAudioTrigger& evt);
  void OnPostAudioEvent(const lumaro::PostAudioEvent& evt);
  void OnPostAudioSwitch(const PostAudioSwitch& evt);
  void OnPostAudioRTPC(const PostAudioRTPC& evt);

  Ref<SceneObject> emitter;
  audio::ObjectId emitterId = 0;
  bool soundEnabled = true;
  Inject<EventBus> eventBus;
  Inject<IPrefsStorage> prefs;
  Inject<AudioBankLoader> audioBankLoader;
  Inject<AudioExtensions> audioExtensions;
  Inject<ConfigHandle<noxaudio::AudioConfig>> audioConfig;

 public:
  using Authored = Fields<Component, &NoxAudio::emitter>;
};

}  // namespace lumaro
