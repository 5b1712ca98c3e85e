#pragma once
#include "core/FileStorage.h"
#include "game/assets/images/IStreamableImageController.h"
#include "model/imagestreaming.h"

namespace lumaro {

// Pictures that content names by their address: news, events, seasons. Each is fetched once, kept on the device, and in
// memory while somebody shows it. A few downloads at a time, in the order of the requests.
class StreamableImageController final : public Object, public IStreamableImageController, public IDiDestroyedHandler {
 public:
  static constexpr auto StreamableImageStorage = "StreamingImageStorage";  // the binding of the file storage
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
  OrderedMap<std::string, LoadedItem> LoadedItemsByUrl() const;  // what is in memory now

  void OnDiDestroyed() override;

 private:
  struct Picture {
    Ptr<imagestreaming::StreamableImage> Image;
    Ref<Texture2D> Texture;  // once it is loaded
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
