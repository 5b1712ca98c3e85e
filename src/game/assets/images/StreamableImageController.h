#pragma once
#include "core/storage/FileStorage.h"
#include "game/assets/images/IStreamableImageController.h"
#include "model/imagestreaming.h"

namespace lumaro {

// Downloads pictures for which the content has a web address, such as those of news, events and seasons. Each picture
// is downloaded once and stored on the device. It stays in memory while a screen uses it. There are only a few
// downloads at a time, in the order of the requests.
class StreamableImageController final : public Object, public IStreamableImageController, public IDiDestroyedHandler {
 public:
  static constexpr auto StreamableImageStorage = "StreamingImageStorage";  // name under which the file storage is bound
  static constexpr int kMostDownloads = 4;

  void LoadImage(const Ptr<imagestreaming::StreamableImage>& streamableImage, LoadedCallback onLoadComplete) override;
  void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                             LoadedCallback onLoadComplete = {}) override;
  bool TestImageDownloaded(const imagestreaming::StreamableImage& streamableImage) const;
  StreamableImageControllerSettings GetSettings() const override;

  struct LoadedItem {
    Ptr<imagestreaming::StreamableImage> StreamableImageData;
    Ref<Texture2D> Texture;
    int RefCount;
  };
  OrderedMap<std::string, LoadedItem> LoadedItemsByUrl() const;  // the pictures that are in memory now

  void OnDiDestroyed() override;

 private:
  struct Picture {
    Ptr<imagestreaming::StreamableImage> Image;
    Ref<Texture2D> Texture;  // null until it is loaded
    std::vector<LoadedCallback> Waiting;
    int RefCount = 0;
    bool IsLoading = false;
  };
  void ProcessDownloads();
  Task<> Download(std::string url);

  Inject<IFileStorage> imageStorage{StreamableImageStorage};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<StreamableImageControllerSettings> settings{optional};
  OrderedMap<std::string, Picture> picturesByUrl;
};

}  // namespace lumaro
