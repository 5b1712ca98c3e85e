#include "game/assets/streaming/AppAssetBundleQueueDebugGUI.h"

#include "engine/ui/Gui.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"

namespace lumaro {

AppAssetBundleQueueDebugGUI* AppAssetBundleQueueDebugGUI::Create(DiInjector& injector) {
  auto* view = SceneObject::Create("AppAssetBundleQueueDebugGUI")->AddComponent<AppAssetBundleQueueDebugGUI>();
  injector.Inject(*view);
  return view;
}

std::vector<std::string> AppAssetBundleQueueDebugGUI::Lines() const {
  const auto& entries = queue->DownloadQueue();
  if (entries.empty()) return {"No download in queue."};
  std::vector<std::string> lines{Concat(entries.size(), " downloads in queue.")};
  if (queue->ActiveState() == AppAssetBundleQueue::eActiveState::PausedStorageLow)
    lines.push_back("DOWNLOADS PAUSED (LOW STORAGE).");
  if (queue->ActiveState() == AppAssetBundleQueue::eActiveState::Paused) lines.push_back("DOWNLOADS PAUSED.");
  for (std::size_t i = 0; i < entries.size(); ++i) {
    const auto& bundle = entries[i]->EngineAssetBundle;
    const std::string progress =
        entries[i]->IsDownloading
            ? Concat("Downloading ", bundle->id, ": ", std::lround(queue->GetDownloadProgress(bundle) * 100), "%")
            : "Queued " + bundle->id;
    lines.push_back(Concat(i + 1, ". ", progress, "  priority: ", entries[i]->Priority));
  }
  return lines;
}

void AppAssetBundleQueueDebugGUI::OnGui() {
  Gui::SetDepth(std::numeric_limits<int>::max());  // behind the console, whose buttons it would otherwise cover
  if (Gui::Button("Close")) return Destroy(Owner());
  Gui::BeginScrollView(scrolled);
  for (const std::string& line : Lines()) Gui::Label(line);
  Gui::EndScrollView();
}

}  // namespace lumaro
