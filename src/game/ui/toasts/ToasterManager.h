#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "engine/render/Sprite.h"
#include "model/config/interface.h"

namespace lumaro {

class AppStateMonitor;
class LoadingScreenController;
class ScreenManager;

// Short notices at the top of the screen, which need no answer: one after another, never during a song or
// beneath a loading screen.
//   toaster->AddToQueue(Lang::Tran("friend-added"), name);
class ToasterManager final : public Object {
 public:
  struct ToasterDisplayEntry {
    Ptr<config::ToasterDisplayTemplate> Template;
    std::string Title, Message;  // in the player's language, where there is no template
    std::string AnalyticsUIViewId;
    Ref<Sprite> CustomImage;
    bool IsValid() const { return Template || (!Title.empty() && !Message.empty()); }
  };

  void AddToQueue(const Ptr<config::ToasterDisplayTemplate>& toast);  // none is passed over
  void AddToQueue(std::string title, std::string message, std::string analyticsUIViewId = {},
                  const Ref<Sprite>& customImage = nullptr);

 private:
  void Add(ToasterDisplayEntry entry);
  Task<> ShowQueued();

  Inject<ScreenManager> screenManager;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<LoadingScreenController> loadingScreens{optional};
  Inject<ICoroutineRunner> runner;
  std::vector<ToasterDisplayEntry> queue;  // the first is on the screen, or next
};

}  // namespace lumaro
