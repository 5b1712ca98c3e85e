#pragma once
#include "core/prefs/PrefsStorage.h"
#include "data/Model.h"
#include "engine/EngineClasses.h"
#include "engine/audio/AudioEngine.h"
#include "model/assets.fwd.h"

namespace lumaro {

enum class AudioBankLoadResultType { InvalidBank, ErrorLoading, Success };

struct AudioBankLoadResult {
  AudioBankLoadResultType Result = AudioBankLoadResultType::Success;
  std::string Error;
  bool Success() const { return Result == AudioBankLoadResultType::Success; }
};

// Keeps sound banks in memory while somebody plays from them.
// Every load is matched by one UnloadBank; the last one frees the memory.
// With the preference "SoundEnabled" off all loads succeed at once and load nothing.
class AudioBankLoader final : public Object, public IDiDestroyedHandler {
 public:
  Task<> LoadBankCoroutine(Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete);
  void LoadBank(Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete);
  void UnloadBank(const assets::EngineAsset* audioBankAsset);
  bool IsBankLoaded(const assets::EngineAsset* audioBankAsset) const;  // true from the request on, before it can play

  // A bank whose bytes are at hand, under a name of the caller's choice. It is not counted: one call unloads it.
  AudioBankLoadResult LoadBankImmediately(const std::string& id, TextAsset* audioBankAsset);
  void UnloadImmediatelyLoadedBank(const std::string& id);

  void ForceRefChangeNextLoad();  // the configuration has changed: the next load takes each bank anew
  void UnloadAllBanks();
  void OnDiDestroyed() override { UnloadAllBanks(); }

  class AudioBankLoaderBank;

 private:
  AudioBankLoaderBank& GetOrCreate(const std::string& id);

  Inject<ICoroutineRunner> runner;
  Inject<DiContainer> container;
  Inject<IPrefsStorage> prefs;
  OrderedMap<std::string, Ref<AudioBankLoaderBank>> banksById;
};

}  // namespace lumaro
