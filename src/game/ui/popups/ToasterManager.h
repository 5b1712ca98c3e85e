#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "engine/render/Sprite.h"
#include "model/config/interface.h"

namespace lumaro {

class AppStateMonitor;
class LoadingScreenController;
class ScreenManager;

// Shows short messages at the top of the screen. They need no answer and appear one after the other. They never appear
// during a song or while a loading screen is visible.
//   toaster->AddToQueue(Lang::Tran("friend-added"), name);
class ToasterManager final : public Object {
 public:
  struct ToasterDisplayEntry {
    Ptr<config::ToasterDisplayTemplate> Template;
    std::string Title, Message;  // translated texts; used without a Template
    std::string AnalyticsUIViewId;
    Ref<Sprite> CustomImage;
    bool IsValid() const { return Template || (!Title.empty() && !Message.empty()); }
  };

  // Whether a message would appear at once. Later, it may no longer be true.
  bool IsFree() const { return queue.empty() && !MustWait(); }
  void AddToQueue(const Ptr<config::ToasterDisplayTemplate>& toast);  // ignores null
  void AddToQueue(std::string title, std::string message, std::string analyticsUIViewId = {},
                  const Ref<Sprite>& customImage = nullptr);

 private:
  void Add(ToasterDisplayEntry entry);
  bool MustWait() const;
  Task<> ShowQueued();

  Inject<ScreenManager> screenManager;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<LoadingScreenController> loadingScreens{optional};
  Inject<ICoroutineRunner> runner;
  std::vector<ToasterDisplayEntry> queue;  // the first entry is visible or will be shown next
};

}  // namespace lumaro
