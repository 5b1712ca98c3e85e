#pragma once
#include "game/assets/emoji/FileDetailsLoader.h"

namespace lumaro {

// Loose files of a web server: each is loaded once and stays while somebody has an interest in it. A few at a time.
//   files->LoadFileDetails<TextAsset>(emoji->Json, {this, &StreamableSkeleton::OnJson});
class FileDetailsLoadingManager : public Object, public IDiDestroyedHandler {
 public:
  using Listener = FileDetailsLoader::Listener;

  // T is TextAsset or Texture2D. Called back with none when the file has no address that can be used.
  template <class T>
  void LoadFileDetails(const Ptr<config::FileDetails>& fileDetails, const Listener& onLoadComplete,
                       typename FileDetailsLoaderOf<T>::Setup setup = {}) {
    using Loader = FileDetailsLoaderOf<T>;
    static_assert(std::is_same_v<T, TextAsset> || std::is_same_v<T, Texture2D>);
    Ref<FileDetailsLoader> present = Find(fileDetails);
    const bool isNew = !present;
    if (isNew) present = container->Create<Loader>(setup);
    Add(fileDetails, As<Loader>(present) ? present : nullptr, isNew, onLoadComplete);
  }
  void RemoveInterestInFileDetails(const Ptr<config::FileDetails>& fileDetails, const Listener& onLoadComplete);
  void ProcessDownloads();
  void OnDiDestroyed() override;

 protected:
  int maxSimultaneousImageDownloads = -1;  // that many, and -1: nothing starts

 private:
  Ref<FileDetailsLoader> Find(const Ptr<config::FileDetails>& fileDetails) const;
  void Add(const Ptr<config::FileDetails>& fileDetails, Ref<FileDetailsLoader> loader, bool isNew,
           const Listener& onLoadComplete);

  Inject<DiContainer> container;
  OrderedMap<std::string, Ref<FileDetailsLoader>> loadQueueById;  // in the order of the requests
};

class StreamableEmojiFileDetailsLoadingManager final : public FileDetailsLoadingManager {
 public:
  static constexpr auto StreamableEmojiStorage = "StreamingEmojiStorage";  // the binding of the file storage
  void OnInjected() override { maxSimultaneousImageDownloads = 4; }
};

}  // namespace lumaro
