#pragma once
#include "game/frontend/news/LiveopsNewsFeedDialog.h"

namespace lumaro {

// Opens the dialog of a story. The list, the home screen's button and the popup use it. Input is locked while the
// dialog loads.
class NewsStoryOpener final : public Object {
 public:
  struct Options {
    std::string lockId;
    bool destroyOnClose = true;
    Ref<LiveopsNewsFeedDialog> dialogToReuse{};
    Callback<LiveopsNewsFeedDialogCloseResults> onClose{};
  };

  // Ends when the dialog begins to open. Returns null if the story has no dialog, or if the dialog cannot be loaded.
  // Then `onClose` is never called.
  Task<Ref<LiveopsNewsFeedDialog>> Open(Ref<LiveopsNewsFeedStoryInfo> story, Options options);

 private:
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
