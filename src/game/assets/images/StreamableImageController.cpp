#include "game/assets/images/StreamableImageController.h"

#include "engine/render/Texture2D.h"
#include "game/assets/KeptFile.h"

namespace lumaro {

static constexpr auto CH = "streaming";

void StreamableImageController::LoadImage(
    const Ptr<imagestreaming::StreamableImage>& image, LoadedCallback onLoadComplete) {
  if (!image || !IsLoadable(image->id, image->url)) {
    if (!image) Logger::WarnCh(CH, "Streamable image was null!");
    else if (image->id.empty())
      Logger::WarnCh(CH, "Streamable image had no ID, this would crash when trying to store on disk!");
    else Logger::WarnCh(CH, Concat("Streamable image had invalid URL: ", image->id, " ", image->url));
    if (onLoadComplete) onLoadComplete(nullptr);
    return;
  }
  Picture& picture = picturesByUrl[image->url];
  picture.Image = image;
  ++picture.RefCount;
  if (picture.Texture) {
    if (onLoadComplete) onLoadComplete(picture.Texture);
    return;
  }
  picture.Waiting.push_back(onLoadComplete);
  ProcessDownloads();
}

void StreamableImageController::ProcessDownloads() {
  int loading = 0;
  std::vector<std::string> ready;
  for (auto& [url, picture] : picturesByUrl) {
    loading += picture.IsLoading;
    // After a failure, the picture is only loaded again for a new request.
    if (!picture.Waiting.empty() && !picture.IsLoading) ready.push_back(url);
  }
  for (const std::string& url : ready) {
    if (loading++ >= kMostDownloads) return;
    picturesByUrl[url].IsLoading = true;
    coroutineRunner->StartCoroutine(Download(url));
  }
}

Task<> StreamableImageController::Download(std::string url) {
  const std::string id = picturesByUrl[url].Image->id;
  const bool isOnDevice = TestImageDownloaded(*picturesByUrl[url].Image);
  const float delay = isOnDevice ? GetSettings().FileLoadDelay : GetSettings().DownloadDelay;
  if (delay > 0) co_await Wait(delay);
  const Bytes bytes = co_await LoadKeptFile(imageStorage.get(), id, url);
  Ref<Texture2D> texture = Texture2D::Create(1, 1);
  if (bytes.empty() || !co_await texture->LoadInBackground(bytes)) texture = nullptr;
  // The data is not a picture; the next download may be correct.
  if (!texture && !bytes.empty()) imageStorage->Remove(id);

  auto picture = picturesByUrl.find(url);
  if (picture != picturesByUrl.end()) {
    const std::vector<LoadedCallback> waiting = std::exchange(picture->second.Waiting, {});
    picture->second.IsLoading = false;
    picture->second.Texture = texture;
    if (picture->second.RefCount == 0) picturesByUrl.erase(url);  // no screen needs the picture any more
    for (const LoadedCallback& each : waiting)
      if (each) each(texture);
  }
  ProcessDownloads();
}

void StreamableImageController::RemoveInterestInImage(
    const Ptr<imagestreaming::StreamableImage>& image, LoadedCallback onLoadComplete) {
  const bool isCounted = image && IsLoadable(image->id, image->url);
  auto found = isCounted ? picturesByUrl.find(image->url) : picturesByUrl.end();
  if (found == picturesByUrl.end()) return;
  Picture& picture = found->second;
  auto waiting = std::ranges::find(picture.Waiting, onLoadComplete);
  if (waiting != picture.Waiting.end()) picture.Waiting.erase(waiting);
  if (--picture.RefCount > 0 || picture.IsLoading) return;
  DestroyImmediate(picture.Texture);
  picturesByUrl.erase(image->url);
}

bool StreamableImageController::TestImageDownloaded(const imagestreaming::StreamableImage& image) const {
  return IsLoadable(image.id, image.url) && (IsShipped(image.url) || imageStorage->GetExists(image.id));
}

StreamableImageControllerSettings StreamableImageController::GetSettings() const {
  return settings ? *settings : StreamableImageControllerSettings();
}

OrderedMap<std::string, StreamableImageController::LoadedItem> StreamableImageController::LoadedItemsByUrl() const {
  OrderedMap<std::string, LoadedItem> items;
  for (const auto& [url, picture] : picturesByUrl)
    if (picture.Texture) items[url] = {picture.Image, picture.Texture, picture.RefCount};
  return items;
}

void StreamableImageController::OnDiDestroyed() {
  for (auto& [url, picture] : std::exchange(picturesByUrl, {})) DestroyImmediate(picture.Texture);
}

}  // namespace lumaro
