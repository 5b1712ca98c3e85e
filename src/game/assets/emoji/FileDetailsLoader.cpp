#include "game/assets/emoji/FileDetailsLoader.h"

#include <zlib.h>

#include "engine/app/WebRequest.h"
#include "engine/assets/BundleCache.h"
#include "engine/render/Texture2D.h"
#include "model/config/common.h"

namespace lumaro {

void FileDetailsLoader::Initialise(const Ptr<config::FileDetails>& details, Callback<> whenEnded) {
  fileDetails = details;
  ended = std::move(whenEnded);
  const bool isValid = details && details->url.find("://") != std::string::npos && IsPlainFileName(details->id);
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
  if (!CanStartLoad()) return;
  state = State::Loading;
  runner->StartCoroutine(LoadTask());
}

Task<> FileDetailsLoader::LoadTask() {
  bool isLoaded = false;
  for (int attempt = 0; attempt < MAX_NUM_LOAD_ATTEMPTS && !isLoaded && state == State::Loading; ++attempt) isLoaded = co_await DoSingleLoadAttempt();
  if (state != State::Loading) co_return;  // nobody wants it any more
  state = isLoaded ? State::LoadComplete : State::LoadFail;
  for (const Listener& each : std::vector(onLoadCompleteListeners)) each(this);
  if (ended) ended();
}

// A copy on the device that has been damaged is fetched again.
Task<bool> FileDetailsLoader::DoSingleLoadAttempt() {
  const std::string id = fileDetails->id;
  if (streamingEmojiStorage->GetExists(id)) {
    co_await NextFrame();
    if (state != State::Loading) co_return false;
    std::optional<Bytes> stored = ReadFile(streamingEmojiStorage->GetFilepath(id));
    if (stored && HasRightChecksum(*stored) && Take(std::move(*stored))) co_return true;
    streamingEmojiStorage->Remove(id);
  }
  Ref<WebRequest> request = co_await WebRequest::Send(fileDetails->url);
  if (state != State::Loading || request->result != RequestResult::Success || request->body.empty() || !HasRightChecksum(request->body)) co_return false;
  const Bytes bytes = request->body;
  if (!Take(std::move(request->body))) co_return false;
  try {
    streamingEmojiStorage->Store(bytes, id);
  } catch (const Error& full) {
    Logger::WarnCh("File", full.what());  // it can be shown all the same
  }
  co_return true;
}

bool FileDetailsLoader::HasRightChecksum(std::span<const std::uint8_t> bytes) const {
  return fileDetails->crc == 0 || fileDetails->crc == static_cast<std::int64_t>(crc32_z(0, bytes.data(), bytes.size()));
}

void FileDetailsLoader::Dispose() {
  onLoadCompleteListeners.clear();
  state = State::Disposed;
  DestroyImmediate(LoadedObject());
}

bool TextAssetFileDetailsLoader::Take(std::vector<std::uint8_t> bytes) {
  loadedTextAsset = New<TextAsset>();
  loadedTextAsset->bytes = std::move(bytes);
  return true;
}

Ref<EngineObject> Texture2DAssetFileDetailsLoader::LoadedObject() const { return loadedTexture2D; }

bool Texture2DAssetFileDetailsLoader::Take(std::vector<std::uint8_t> bytes) {
  Ref<Texture2D> texture = Texture2D::Create(1, 1);
  if (!texture->Load(bytes)) return false;
  loadedTexture2D = texture;
  return true;
}

}  // namespace lumaro
