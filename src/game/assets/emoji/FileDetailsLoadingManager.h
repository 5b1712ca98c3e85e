#pragma once
#include "game/assets/emoji/FileDetailsLoader.h"

namespace lumaro {

// Loads single files from a web server, a few at a time. Each file is loaded once, and stays in memory while it has a
// listener.
//   files->LoadFileDetails<TextAsset>(emoji->Json, {this, &StreamableSkeleton::OnJson});
class FileDetailsLoadingManager : public Object, public IDiDestroyedHandler {
 public:
  using Listener = FileDetailsLoader::Listener;

  // T is TextAsset or Texture2D. The listener gets null when the file has no valid address.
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
  int maxSimultaneousImageDownloads = -1;  // -1: no download starts

 private:
  Ref<FileDetailsLoader> Find(const Ptr<config::FileDetails>& fileDetails) const;
  void Add(const Ptr<config::FileDetails>& fileDetails, Ref<FileDetailsLoader> loader, bool isNew,
           const Listener& onLoadComplete);

  Inject<DiContainer> container;
  OrderedMap<std::string, Ref<FileDetailsLoader>> loadQueueById;  // in the order of the requests
};

class StreamableEmojiFileDetailsLoadingManager final : public FileDetailsLoadingManager {
 public:
  static constexpr auto StreamableEmojiStorage = "StreamingEmojiStorage";  // name under which the file storage is bound
  void OnInjected() override { maxSimultaneousImageDownloads = 4; }
};

}  // namespace lumaro
