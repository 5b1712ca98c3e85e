/*
 * Adds two menu entries that hide the console and then send a bug report or show the download
 * queue over the game.
 */
#include "game/devtools/console/setup/AppEntries.h"

#include "game/assets/streaming/AppAssetBundleQueueDebugGUI.h"
#include "game/services/errors/ErrorHandling.h"

namespace lumaro {

void AppEntries::OnInjected() {
  AddMenu("Bug report", {this, &AppEntries::SendBugReport});
  AddMenu("Download queue", {this, &AppEntries::ShowDownloadQueue});
}

void AppEntries::SendBugReport() {
  HideConsole();  // the report's screenshot is to show the game
  errorHandling->SendBugReport();
}

void AppEntries::ShowDownloadQueue() {
  HideConsole();
  // The view from an earlier choice is still there, so a second one is not created.
  if (downloadQueue) return;
  downloadQueue = AppAssetBundleQueueDebugGUI::Create(*injector);
  KeepAcrossSceneLoads(*downloadQueue->Owner());
}

}  // namespace lumaro
