#include "game/ui/popups/ToasterManager.h"

#include "core/tasks/Waiting.h"
#include "game/app/lifecycle/AppState.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ToasterScreen.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void ToasterManager::AddToQueue(const Ptr<config::ToasterDisplayTemplate>& toast) {
  if (toast) Add({toast, {}, {}, toast->AnalyticsUIViewId, nullptr});
}

void ToasterManager::AddToQueue(std::string title, std::string message, std::string analyticsUIViewId,
                                const Ref<Sprite>& customImage) {
  Add({nullptr, std::move(title), std::move(message), std::move(analyticsUIViewId), customImage});
}

void ToasterManager::Add(ToasterDisplayEntry entry) {
  if (!entry.IsValid()) return;
  queue.push_back(std::move(entry));
  if (queue.size() == 1) runner->StartCoroutine(ShowQueued());
}

bool ToasterManager::MustWait() const {
  return appStateMonitor->AppState() == AppStateType::RhythmGame || (loadingScreens && loadingScreens->Showing());
}

Task<> ToasterManager::ShowQueued() {
  for (; !queue.empty(); queue.erase(queue.begin())) {
    const Ref<ToasterScreen> screen = co_await screenManager->GetScreen<ToasterScreen>();
    while (MustWait()) co_await NextFrame();
    if (screen) co_await screen->Show(queue.front());
  }
}

}  // namespace lumaro
