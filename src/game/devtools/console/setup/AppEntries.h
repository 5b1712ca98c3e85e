#pragma once
#include "core/injection/DiInjector.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class AppAssetBundleQueueDebugGUI;
class ErrorHandling;

// The menu entries for the bug report and the download queue.
class AppEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  void SendBugReport();
  void ShowDownloadQueue();

  Inject<DiInjector> injector;
  Inject<ErrorHandling> errorHandling;
  Ref<AppAssetBundleQueueDebugGUI> downloadQueue;
};

}  // namespace lumaro
