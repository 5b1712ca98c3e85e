#include "game/audio/AudioBankLoader.h"

#include "engine/app/BackgroundLoading.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/SoundBank.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/audio/NoxAudio.h"

namespace lumaro {

static constexpr auto kBanksChannel = "Audio";

// One sound bank: the callers that wait for its load, the number of its users, and its id in the audio engine.
class AudioBankLoader::AudioBankLoaderBank final : public Object {
 public:
  bool ForceRefChangeNextLoad = false;

  Task<> Load(Ptr<assets::EngineAsset> asset, Callback<AudioBankLoadResult> onComplete);
  bool Unload();  // false: the bank still has other users
  void Dispose();
  AudioBankLoadResult LoadIntoEngine(audio::ReadBank read);
  std::string Shown() const {
    return audioAsset ? Concat(audioAsset->id, " (", audioAsset->bundle_id, ")") : std::string();
  }

 private:
  enum class LoadStateType { Unloaded, Loading, Loaded };
  void UnloadFromEngine();

  Inject<DrovikAssetLoader> assetLoader;
  Ptr<assets::EngineAsset> audioAsset;
  LoadStateType loadState = LoadStateType::Unloaded;
  int refCount = 0;
  int lastLoad = 0;  // only the newest load may set the state and call the listeners
  std::vector<Callback<AudioBankLoadResult>> onLoadListeners;
  audio::BankId bankId = 0;  // 0: the audio engine does not have this bank
};

Task<> AudioBankLoader::AudioBankLoaderBank::Load(
    Ptr<assets::EngineAsset> asset, Callback<AudioBankLoadResult> onComplete) {
  if (audioAsset && (!(audioAsset == asset) || ForceRefChangeNextLoad)) {
    ForceRefChangeNextLoad = false;
    Logger::InfoCh(
        kBanksChannel, Concat("Unloading audio bank due to different reference (config changed): ", audioAsset->id,
                              ": ", audioAsset->bundle_id));
    Dispose();
  }
  audioAsset = asset;
  ++refCount;
  if (loadState == LoadStateType::Loaded) {
    if (onComplete) onComplete({});
    co_return;
  }
  if (onComplete) onLoadListeners.push_back(onComplete);
  if (loadState == LoadStateType::Loading) {
    while (loadState == LoadStateType::Loading) co_await NextFrame();
    co_return;
  }

  loadState = LoadStateType::Loading;
  const int thisLoad = ++lastLoad;
  UnloadFromEngine();
  auto loaded = std::make_shared<ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>>>();
  loaded->Error = "unknown error";
  co_await assetLoader->LoadObjectAsyncCoroutine<TextAsset>(
      asset, {this, [loaded](ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>> how) { *loaded = std::move(how); }});
  audio::ReadBank read{nullptr, "unknown error"};
  if (const Ref<TextAsset> file = loaded->Object ? loaded->Object->Object() : nullptr)
    read = co_await LoadInBackground([bytes = file->bytes] { return audio::SoundBank::Read(bytes); });
  if (thisLoad != lastLoad) {  // A newer load of this bank has started. It calls the listeners.
    Logger::WarnCh(kBanksChannel, Concat("Audio bank load complete callback is ignored as we have changed config. ",
                                         asset->id, ": ", asset->bundle_id));
    if (loaded->Object) loaded->Object->Dispose();
    co_return;
  }

  AudioBankLoadResult result{AudioBankLoadResultType::ErrorLoading, loaded->Error};
  if (loaded->Object) {
    result = LoadIntoEngine(std::move(read));
    loaded->Object->Dispose();
  }
  loadState = result.Success() ? LoadStateType::Loaded : LoadStateType::Unloaded;
  if (!result.Success()) refCount = 0;
  for (const auto& listener : std::exchange(onLoadListeners, {})) listener(result);
  if (loadState == LoadStateType::Loaded && refCount <= 0) {  // UnloadBank was called while the bank was loading
    UnloadFromEngine();
    loadState = LoadStateType::Unloaded;
  }
}

AudioBankLoadResult AudioBankLoader::AudioBankLoaderBank::LoadIntoEngine(audio::ReadBank read) {
  const audio::Result result = audio::LoadBank(std::move(read), bankId);
  if (result == audio::Result::Success) return {};
  return {AudioBankLoadResultType::ErrorLoading, Concat("Sound Result:", audio::Name(result))};
}

void AudioBankLoader::AudioBankLoaderBank::UnloadFromEngine() {
  if (bankId) audio::UnloadBank(std::exchange(bankId, 0u));
}

bool AudioBankLoader::AudioBankLoaderBank::Unload() {
  --refCount;
  Logger::LogCh(
      kBanksChannel,
      Concat(audioAsset ? Concat("AudioBankLoader::Unload - bank:", Shown())
                        : "AudioBankLoader::Unload - bank with null audiobank",
             " refCount for bank now:", refCount));
  if (refCount >= 1) return false;
  if (loadState != LoadStateType::Loading) {
    UnloadFromEngine();
    loadState = LoadStateType::Unloaded;
  }
  return true;
}

void AudioBankLoader::AudioBankLoaderBank::Dispose() {
  refCount = 0;
  onLoadListeners.clear();
  UnloadFromEngine();
  loadState = LoadStateType::Unloaded;
}

AudioBankLoader::AudioBankLoaderBank& AudioBankLoader::GetOrCreate(const std::string& id) {
  Ref<AudioBankLoaderBank>& bank = banksById[id];
  if (!bank) bank = container->Create<AudioBankLoaderBank>();
  return *bank;
}

Task<> AudioBankLoader::LoadBankCoroutine(
    Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete) {
  if (prefs->GetInt(NoxAudio::kSoundEnabled, 1) == 0) {
    if (onComplete) onComplete({});
    co_return;
  }
  if (!audioBankAsset) {
    if (onComplete) onComplete({AudioBankLoadResultType::InvalidBank, "Null Bank"});
    co_return;
  }
  Logger::LogCh(
      kBanksChannel,
      Concat("AudioBankLoader::LoadBankCoroutine - bank:", audioBankAsset->id, " (", audioBankAsset->bundle_id, ")"));
  Ref<AudioBankLoaderBank> bank = &GetOrCreate(audioBankAsset->id);
  co_await bank->Load(audioBankAsset, onComplete);
}

void AudioBankLoader::LoadBank(Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete) {
  runner->StartCoroutine(LoadBankCoroutine(std::move(audioBankAsset), std::move(onComplete)));
}

void AudioBankLoader::UnloadBank(const assets::EngineAsset* audioBankAsset) {
  if (!audioBankAsset || !banksById.contains(audioBankAsset->id)) return;
  Logger::LogCh(
      kBanksChannel,
      Concat("AudioBankLoader::UnloadBank - bank:", audioBankAsset->id, " (", audioBankAsset->bundle_id, ")"));
  if (banksById[audioBankAsset->id]->Unload()) banksById.erase(audioBankAsset->id);
}

bool AudioBankLoader::IsBankLoaded(const assets::EngineAsset* audioBankAsset) const {
  return audioBankAsset && banksById.contains(audioBankAsset->id);
}

AudioBankLoadResult AudioBankLoader::LoadBankImmediately(const std::string& id, TextAsset* audioBankAsset) {
  if (!audioBankAsset) return {AudioBankLoadResultType::InvalidBank, "Null Bank"};
  return GetOrCreate(id).LoadIntoEngine(audio::SoundBank::Read(audioBankAsset->bytes));
}

void AudioBankLoader::UnloadImmediatelyLoadedBank(const std::string& id) {
  if (!banksById.contains(id)) return;
  banksById[id]->Unload();
  banksById.erase(id);
}

void AudioBankLoader::ForceRefChangeNextLoad() {
  for (auto& [id, bank] : banksById) bank->ForceRefChangeNextLoad = true;
}

void AudioBankLoader::UnloadAllBanks() {
  for (auto& [id, bank] : banksById) bank->Dispose();
  banksById.clear();
}

}  // namespace lumaro
