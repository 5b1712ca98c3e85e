#include "game/audio/NoxAudio.h"

#include "core/logging/Logger.h"
#include "core/text/Decimals.h"
#include "data/ConfigHandle.h"
#include "engine/assets/TextAsset.h"
#include "game/app/device/AudioExtensions.h"
#include "game/audio/AudioBankLoader.h"

namespace lumaro {

static constexpr auto kAudioChannel = "Audio";
static constexpr float kSoundConnectionSeconds = 30;

namespace {
template <class Row>
std::string_view LabelOf(const Row* row) {
  return row ? std::string_view(row->idLabel) : "NULL";
}
std::string IdOrNull(const noxaudio::SoundSwitch* row) { return row ? Concat(row->switchId) : "NULL"; }
std::string IdOrNull(const noxaudio::SoundRtpc* row) { return row ? Concat(row->rtpcId) : "NULL"; }
}  // namespace

void NoxAudio::OnCreated() {
  *Instance = this;
  if (!emitter) emitter = Owner();
}

void NoxAudio::OnInjected() {
  soundEnabled = SoundEnabled();
  eventBus->AddListener<PostAudioTrigger>(this, &NoxAudio::OnPostAudioTriggerEvent);
  eventBus->AddListener<lumaro::PostAudioEvent>(this, &NoxAudio::OnPostAudioEvent);
  eventBus->AddListener<PostAudioSwitch>(this, &NoxAudio::OnPostAudioSwitch);
  eventBus->AddListener<PostAudioRTPC>(this, &NoxAudio::OnPostAudioRTPC);
}

void NoxAudio::OnDestroyed() { audio::StopAll(); }

void NoxAudio::Setup(TextAsset* initAsset, Callback<> callback) {
  if (!SoundEnabled()) {
    if (callback) callback();
    return;
  }
  emitterId = EngineId(*emitter);
  audio::RegisterObject(emitterId, emitter->Name());
  if (PauseForSoundConnection()) {
    StartCoroutine(WaitForSoundConnection(std::move(callback)));
    return;
  }
  // Without this bank no sound would play, and a song would wait for its music for ever.
  const AudioBankLoadResult loaded = audioBankLoader->LoadBankImmediately("initBank", initAsset);
  if (!loaded.Success())
    throw Error(Concat("The sound bank ", initAsset ? initAsset->Name() : "bank_init", ".bytes is missing or damaged (",
                       loaded.Error, "): please install the game again."));
  StartCoroutine(InitialiseSession());
  if (callback) callback();
}

// Waits for an external sound tool to connect. Such a tool loads its own banks.
Task<> NoxAudio::WaitForSoundConnection(Callback<> callback) {
  Logger::Log("Waiting for Sound Connection START");
  co_await Wait(kSoundConnectionSeconds);
  Logger::Log("Waiting for Sound Connection COMPLETE");
  StartCoroutine(InitialiseSession());
  if (callback) callback();
}

Task<> NoxAudio::InitialiseSession() {
  for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
  audioExtensions->InitialiseAudioSession();
}

template <class... Pieces>
void NoxAudio::Verbose(const Pieces&... pieces) const {
  if (VerboseLogging()) Logger::LogCh(kAudioChannel, Concat(pieces...));
}

audio::ObjectId NoxAudio::IdOf(SceneObject* source) const { return source ? EngineId(*source) : EngineId(*emitter); }

audio::PlayingId NoxAudio::PostEvent(const noxaudio::AudioTrigger* trigger, std::uint32_t flags,
                                     audio::Callback callback, SceneObject* source) {
  Verbose("PostEvent(AudioTrigger):", LabelOf(trigger));
  if (!trigger) return 0;
  audio::PlayingId playing = 0;
  if (const noxaudio::AudioEvent* event = trigger->audioEvent(); event && event->soundEvent)
    playing = PostEvent(event->soundEvent->eventId, flags, std::move(callback), source);
  if (trigger->soundRtpc) PostRtpc(trigger->soundRtpc->rtpcId, trigger->soundRtpc->rtpcValue, source);
  if (trigger->soundSwitch) SetSwitch(trigger->soundSwitch->switchId, trigger->soundSwitch->switchState, source);
  return playing;
}

audio::PlayingId NoxAudio::PostAudioEvent(
    const noxaudio::AudioEvent* audioEvent, std::uint32_t flags, audio::Callback callback, SceneObject* source) {
  Verbose("PostAudioEvent:", LabelOf(audioEvent));
  return audioEvent && audioEvent->soundEvent
             ? PostEvent(audioEvent->soundEvent->eventId, flags, std::move(callback), source)
             : 0;
}

audio::PlayingId NoxAudio::PostEvent(std::uint32_t id, std::uint32_t flags, audio::Callback callback,
                                     SceneObject* source) {
  Verbose("PostEvent(uint):", id);
  return soundEnabled ? audio::Post(id, IdOf(source), flags, std::move(callback)) : 0;
}

void NoxAudio::PostEvent(std::string_view name, SceneObject* source) {
  Verbose("PostEvent(string):", name);
  if (soundEnabled) audio::Post(name, IdOf(source));
}

void NoxAudio::PostTrigger(std::uint32_t id) {
  const noxaudio::AudioConfig& sounds = audioConfig->Data();
  if (const noxaudio::AudioTrigger* trigger = sounds.GetAudioTriggerById(id)) PostEvent(trigger);
  else PostAudioEvent(sounds.GetAudioEventById(id));
}

void NoxAudio::PostSwitch(const noxaudio::SoundSwitch* soundSwitch, SceneObject* source) {
  Verbose("PostSwitch:", IdOrNull(soundSwitch));
  if (soundSwitch) SetSwitch(soundSwitch->switchId, soundSwitch->switchState, source);
}

void NoxAudio::SetSwitch(std::uint32_t id, std::uint32_t state, SceneObject* source) {
  Verbose("SetSwitch:", id);
  if (soundEnabled) audio::SetSwitch(id, state, IdOf(source));
}

void NoxAudio::PostRtpc(std::uint32_t id, float parmValue, SceneObject* source) {
  Verbose("PostRtpc:", id, " Value:", Decimals(parmValue, 2));
  if (soundEnabled) audio::SetParameter(id, parmValue, IdOf(source));
}

bool NoxAudio::QueryRTPC(std::uint32_t rtpcId, audio::Scope rtpcQueryValue, float& returnValue) const {
  returnValue = 0;
  return RTPCEnabled && audio::GetParameter(rtpcId, emitterId, rtpcQueryValue, returnValue) == audio::Result::Success;
}

void NoxAudio::SetMuted(bool muted) {
  const auto& settings = audioConfig->Data().Settings;
  if (settings) PostAudioEvent(muted ? settings->MuteTrigger() : settings->UnmuteTrigger());
}

void NoxAudio::EnsureAudioIsNotMuted() {
  Logger::LogCh(kAudioChannel, "Ensuring NoxAudio is un-muted.");
  SetMuted(false);
}

void NoxAudio::OnPostAudioTriggerEvent(const PostAudioTrigger& evt) {
  Verbose("OnPostAudioTriggerEvent evt trigger:", LabelOf(evt.AudioTrigger.get()));
  PostEvent(evt.AudioTrigger.get());
}

void NoxAudio::OnPostAudioEvent(const lumaro::PostAudioEvent& evt) {
  Verbose("OnPostAudioEvent evt:", LabelOf(evt.AudioEvent.get()));
  PostAudioEvent(evt.AudioEvent.get());
}

void NoxAudio::OnPostAudioSwitch(const PostAudioSwitch& evt) {
  Verbose("OnPostAudioSwitch switch:", IdOrNull(evt.AudioSwitch.get()));
  PostSwitch(evt.AudioSwitch.get());
}

void NoxAudio::OnPostAudioRTPC(const PostAudioRTPC& evt) {
  Verbose("OnPostAudioRTPC rtpc:", IdOrNull(evt.AudioRTPC.get()));
  if (evt.AudioRTPC) PostRtpc(evt.AudioRTPC->rtpcId, evt.Value, evt.Source.get());
}

}  // namespace lumaro
