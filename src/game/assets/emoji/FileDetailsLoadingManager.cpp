#include "game/assets/emoji/FileDetailsLoadingManager.h"

#include "core/logging/ExceptionType.h"
#include "model/config/common.h"

namespace lumaro {

static constexpr auto CH = "File";

Ref<FileDetailsLoader> FileDetailsLoadingManager::Find(const Ptr<config::FileDetails>& fileDetails) const {
  auto found = fileDetails ? loadQueueById.find(fileDetails->id) : loadQueueById.end();
  return found == loadQueueById.end() ? nullptr : found->second;
}

void FileDetailsLoadingManager::Add(const Ptr<config::FileDetails>& fileDetails, Ref<FileDetailsLoader> loader,
                                    bool isNew, const Listener& onLoadComplete) {
  if (isNew) loader->Initialise(fileDetails, {this, &FileDetailsLoadingManager::ProcessDownloads});
  if (!fileDetails || !loader || (isNew && !loader->CanStartLoad())) {
    if (!fileDetails) {
      Logger::WarnCh(CH, "LoadFileDetails had null fileDetails, not going to load");
    } else if (!loader) {
      const FileDetailsLoader& present = *Find(fileDetails);
      Logger::WarnCh(CH, "LoadFileDetails FileDetails", fileDetails->id, "in progress but is wrong type",
                     core::TypeNameOf(typeid(present)));
    } else {
      Logger::WarnCh(CH, "LoadFileDetails FileDetails", fileDetails->id, "had invalid URL: ", fileDetails->url);
    }
    if (onLoadComplete) onLoadComplete(nullptr);
    return;
  }
  if (isNew) loadQueueById[fileDetails->id] = loader;
  loader->AddOnLoadCompleteListener(onLoadComplete);
  ProcessDownloads();
}

void FileDetailsLoadingManager::RemoveInterestInFileDetails(
    const Ptr<config::FileDetails>& fileDetails, const Listener& onLoadComplete) {
  Ref<FileDetailsLoader> loader = Find(fileDetails);
  if (!loader) return;
  loader->RemoveOnLoadCompleteListener(onLoadComplete);
  if (loader->NumCompleteListeners() > 0) return;
  loadQueueById.erase(fileDetails->id);
  loader->Dispose();
  ProcessDownloads();
}

void FileDetailsLoadingManager::ProcessDownloads() {
  std::vector<Ref<FileDetailsLoader>> ready;
  int loading = 0;
  for (auto& [id, loader] : loadQueueById) {
    loading += loader->IsLoading();
    if (loader->CanStartLoad()) ready.push_back(loader);
  }
  for (auto& loader : ready) {
    if (loading >= maxSimultaneousImageDownloads) return;
    loader->StartLoad();
    ++loading;
  }
}

void FileDetailsLoadingManager::OnDiDestroyed() {
  for (auto& [id, loader] : std::exchange(loadQueueById, {})) loader->Dispose();
}

}  // namespace lumaro
