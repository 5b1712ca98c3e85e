#pragma once
#include "core/prefs/PrefsStorage.h"
#include "data/ConfigHandle.h"
#include "engine/audio/AudioEngine.h"
#include "engine/scene/SceneObject.h"
#include "model/noxaudio.h"

namespace lumaro {

class AudioBankLoader;
class AudioExtensions;

// Fired on the event bus by whoever wants a sound and does not know the audio wrapper.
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

// Posts the game's sounds: triggers, events, switches and parameters, on the emitter unless a source is given.
// With the preference "SoundEnabled" off nothing is posted and everybody's work goes on in silence.
class NoxAudio final : public Component {
 public:
  static inline Static<Weak<NoxAudio>> Instance;

  // Once, by the start of the app, with the bytes of the bank that all others need.
  void Setup(TextAsset* initAsset, Callback<> callback);

  // The playing id; 0: nothing plays.
  audio::PlayingId PostEvent(const noxaudio::AudioTrigger* trigger, std::uint32_t flags = 0,
                             audio::Callback callback = {}, SceneObject* source = nullptr);
  audio::PlayingId PostAudioEvent(const noxaudio::AudioEvent* audioEvent, std::uint32_t flags = 0,
                                  audio::Callback callback = {}, SceneObject* source = nullptr);
  audio::PlayingId PostEvent(std::uint32_t id, std::uint32_t flags, audio::Callback callback, SceneObject* source);
  void PostEvent(std::string_view name, SceneObject* source = nullptr);
  void PostSwitch(const noxaudio::SoundSwitch* soundSwitch, SceneObject* source = nullptr);
  void SetSwitch(std::uint32_t id, std::uint32_t state, SceneObject* source);
  void PostRtpc(std::uint32_t id, float parmValue, SceneObject* source = nullptr);
  // from any thread after Setup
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

  // Kept on the device.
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
  static inline const std::string kVerboseLogging = "DebugSettings_VerboseAudioLogging";  // asked for with every sound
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
