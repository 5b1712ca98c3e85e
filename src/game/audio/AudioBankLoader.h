#pragma once
#include "core/storage/PrefsStorage.h"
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

// Loads sound banks and keeps them in memory while they are in use.
// Each load needs one call of UnloadBank. The last call frees the memory.
// While the preference "SoundEnabled" is off, every load succeeds at once without loading anything.
class AudioBankLoader final : public Object, public IDiDestroyedHandler {
 public:
  Task<> LoadBankCoroutine(Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete);
  void LoadBank(Ptr<assets::EngineAsset> audioBankAsset, Callback<AudioBankLoadResult> onComplete);
  void UnloadBank(const assets::EngineAsset* audioBankAsset);
  bool IsBankLoaded(const assets::EngineAsset* audioBankAsset) const;  // also true while the bank is still loading

  // Loads a bank from bytes that are already in memory. The caller chooses its id. One call unloads it, however often
  // it was loaded.
  AudioBankLoadResult LoadBankImmediately(const std::string& id, TextAsset* audioBankAsset);
  void UnloadImmediatelyLoadedBank(const std::string& id);

  // Call this when the configuration has changed. The next load then reads each bank again.
  void ForceRefChangeNextLoad();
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
