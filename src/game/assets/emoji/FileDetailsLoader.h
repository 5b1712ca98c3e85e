#pragma once
#include "core/storage/FileStorage.h"
#include "data/Model.h"
#include "engine/assets/TextAsset.h"
#include "model/config/common.fwd.h"

namespace lumaro {

struct TextAssetFileDetailsLoaderSetup {};
struct Texture2DAssetFileDetailsLoaderSetup {
  bool CompressTexture = false;  // only works for textures whose sides are powers of two
};

// Loads one file from a web server and stores it on the device. Several callers can share one loader. If the checksum
// is wrong, it tries up to three times.
class FileDetailsLoader : public Object {
 public:
  enum class State { InvalidFileDetails, ReadyToLoad, Loading, LoadFail, LoadComplete, Disposed };
  static constexpr int MAX_NUM_LOAD_ATTEMPTS = 3;

  void Initialise(const Ptr<config::FileDetails>& details, Callback<> whenEnded);
  bool CanStartLoad() const { return state == State::ReadyToLoad; }
  bool IsLoading() const { return state == State::Loading; }
  bool IsErrorState() const { return state == State::InvalidFileDetails || state == State::LoadFail; }
  void StartLoad();

  using Listener = Callback<Ref<FileDetailsLoader>>;
  void AddOnLoadCompleteListener(const Listener& listener);  // called at once when loading has already ended
  void RemoveOnLoadCompleteListener(const Listener& listener);
  std::size_t NumCompleteListeners() const { return onLoadCompleteListeners.size(); }
  void Dispose();  // destroys the loaded object

  virtual Ref<EngineObject> GetLoadedObject() const = 0;

 protected:
  virtual Task<bool> Take(Bytes bytes) = 0;  // returns false when the content is invalid

 private:
  Task<> LoadTask();
  void End(State outcome);
  Task<bool> DoSingleLoadAttempt();

  Inject<IFileStorage> streamingEmojiStorage{"StreamingEmojiStorage"};
  Inject<ICoroutineRunner> runner;
  Ptr<config::FileDetails> fileDetails;
  State state = State::InvalidFileDetails;
  std::vector<Listener> onLoadCompleteListeners;
  Callback<> ended;
};

class TextAssetFileDetailsLoader final : public FileDetailsLoader {
 public:
  using Setup = TextAssetFileDetailsLoaderSetup;
  explicit TextAssetFileDetailsLoader(Setup) {}
  Ref<EngineObject> GetLoadedObject() const override { return loadedTextAsset; }

 private:
  Task<bool> Take(Bytes bytes) override;
  Ref<TextAsset> loadedTextAsset;
};

class Texture2DAssetFileDetailsLoader final : public FileDetailsLoader {
 public:
  using Setup = Texture2DAssetFileDetailsLoaderSetup;
  explicit Texture2DAssetFileDetailsLoader(Setup setup) : setup(setup) {}
  Ref<EngineObject> GetLoadedObject() const override;

 private:
  Task<bool> Take(Bytes bytes) override;
  const Setup setup;
  Ref<Texture2D> loadedTexture2D;
};

template <class T>  // T is TextAsset or Texture2D
using FileDetailsLoaderOf =
    std::conditional_t<std::is_same_v<T, TextAsset>, TextAssetFileDetailsLoader, Texture2DAssetFileDetailsLoader>;

}  // namespace lumaro
