#include "game/assets/emoji/FileDetailsLoader.h"

#include <bit>

#include "engine/assets/BundleCache.h"
#include "engine/render/Texture2D.h"
#include "game/assets/KeptFile.h"
#include "game/config/values/DownloadRecordExtensions.h"
#include "model/config/common.h"

namespace lumaro {

void FileDetailsLoader::Initialise(const Ptr<config::FileDetails>& details, Callback<> whenEnded) {
  fileDetails = details;
  ended = std::move(whenEnded);
  const bool isValid =
      FileDetailsExtensions::IsValidURL(details.get()) &&
      IsPlainFileName(FileDetailsExtensions::GetDownloadedFilename(details.get()));
  state = isValid ? State::ReadyToLoad : State::InvalidFileDetails;
}

void FileDetailsLoader::AddOnLoadCompleteListener(const Listener& listener) {
  if (!listener) return;
  onLoadCompleteListeners.push_back(listener);
  if (state == State::LoadComplete || IsErrorState()) listener(this);
}

void FileDetailsLoader::RemoveOnLoadCompleteListener(const Listener& listener) {
  auto found = std::ranges::find(onLoadCompleteListeners, listener);
  if (found != onLoadCompleteListeners.end()) onLoadCompleteListeners.erase(found);
}

void FileDetailsLoader::StartLoad() {
  if (!CanStartLoad()) {
    Logger::WarnCh("File", "StartLoad but was already loading so marking as failed");
    return End(State::LoadFail);
  }
  state = State::Loading;
  runner->StartCoroutine(LoadTask());
}

Task<> FileDetailsLoader::LoadTask() {
  bool isLoaded = false;
  for (int attempt = 0; attempt < MAX_NUM_LOAD_ATTEMPTS && !isLoaded && state == State::Loading; ++attempt)
    isLoaded = co_await DoSingleLoadAttempt();
  if (state != State::Loading) co_return;  // Dispose was called while the file was loading
  End(isLoaded ? State::LoadComplete : State::LoadFail);
}

void FileDetailsLoader::End(State outcome) {
  state = outcome;
  for (const Listener& each : std::vector(onLoadCompleteListeners)) each(this);
  if (ended) ended();
}

Task<bool> FileDetailsLoader::DoSingleLoadAttempt() {
  Bytes bytes = co_await LoadKeptFile(streamingEmojiStorage.get(), fileDetails->id, fileDetails->url, fileDetails->crc);
  if (state != State::Loading || bytes.empty()) co_return false;
  const bool isValid = co_await Take(std::move(bytes));
  if (state != State::Loading) {  // Dispose was called meanwhile, and did not see the object yet
    DestroyImmediate(GetLoadedObject());
    co_return false;
  }
  if (isValid) co_return true;
  // The file has the wrong content, so the next attempt must download it again.
  streamingEmojiStorage->Remove(fileDetails->id);
  co_return false;
}

void FileDetailsLoader::Dispose() {
  onLoadCompleteListeners.clear();
  state = State::Disposed;
  DestroyImmediate(GetLoadedObject());
}

Task<bool> TextAssetFileDetailsLoader::Take(Bytes bytes) {
  loadedTextAsset = New<TextAsset>();
  loadedTextAsset->bytes = std::make_shared<const std::vector<std::uint8_t>>(std::move(bytes));
  co_return true;
}

Ref<EngineObject> Texture2DAssetFileDetailsLoader::GetLoadedObject() const { return loadedTexture2D; }

Task<bool> Texture2DAssetFileDetailsLoader::Take(Bytes bytes) {
  const Ref<Texture2D> texture = Texture2D::Create(1, 1);
  if (!co_await texture->LoadInBackground(std::move(bytes))) co_return false;
  auto isPowerOfTwo = [](int side) { return std::has_single_bit(static_cast<unsigned>(side)); };
  if (setup.CompressTexture && isPowerOfTwo(texture->Width()) && isPowerOfTwo(texture->Height()))
    texture->Compress(/*highQuality=*/true);
  loadedTexture2D = texture;
  co_return true;
}

}  // namespace lumaro
