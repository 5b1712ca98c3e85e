/*
 * Connects console entries to objects of the running session: the saved profile, the download
 * queue and the touch log. Only the queue's view is created here, so this class keeps it and
 * destroys it in the end.
 */
#include "game/devtools/console/setup/SessionEntries.h"

#include "core/storage/SafeFiles.h"
#include "game/assets/streaming/AppAssetBundleQueueDebugGUI.h"
#include "game/config/AppConfig.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/startup/LocalSaves.h"

namespace lumaro {

// The same name as in SaveCopyEntries, so both classes work on one copy.
static constexpr auto kSaveCopyName = "developer_copy";

void SessionEntries::OnInjected() {
  AddMenu("Saves/Save a copy", {this, &SessionEntries::SaveCopy});
  AddMenu("Saves/Load the copy", {this, &SessionEntries::LoadCopy});
  AddMenu("Download queue", {this, &SessionEntries::ShowDownloadQueue});
  AddMenu("Touch log", {this, &SessionEntries::ShareTouches});
}

void SessionEntries::OnDiDestroyed() {
  // The view outlives scene changes, so it has to be destroyed explicitly.
  if (downloadQueue) Destroy(downloadQueue->Owner());
  MenuEntries::OnDiDestroyed();
}

void SessionEntries::SaveCopy() { localSaves->SaveTo(*profile, kSaveCopyName); }

void SessionEntries::LoadCopy() {
  if (!AppProfile::MocksOnline())
    return Logger::Warn("The copy is not loaded: with a server, the server has the profile");
  if (!SafeFiles::Read(logic::VexorLocalStorage{kSaveCopyName}.GetSavePath()))
    return Logger::Warn("There is no copy of the profile to load");
  HideConsole();
  localSaves->LoadFrom(kSaveCopyName);
}

void SessionEntries::ShowDownloadQueue() {
  HideConsole();
  // Pressing the entry again only hides the console, because the first view is still there.
  if (downloadQueue) return;
  downloadQueue = AppAssetBundleQueueDebugGUI::Create(*injector);
  KeepAcrossSceneLoads(*downloadQueue->Owner());
}

void SessionEntries::ShareTouches() {
  if (!gameInputLogger->AnyLoggingEnabled()) return Logger::Warn("Switch on Settings/Logging/Touches before the song");
  gameInputLogger->ShareOutput();
}

}  // namespace lumaro
