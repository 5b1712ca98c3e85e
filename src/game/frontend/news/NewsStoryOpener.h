#pragma once
#include "game/frontend/news/LiveopsNewsFeedDialog.h"

namespace lumaro {

// Opens the dialog of a story, for the list, the widget and the popup. Input is locked while the dialog loads.
class NewsStoryOpener final : public Object {
 public:
  struct Options {
    std::string lockId;
    bool destroyOnClose = true;
    Ref<LiveopsNewsFeedDialog> dialogToReuse{};
    Callback<LiveopsNewsFeedDialogCloseResults> onClose{};
  };

  // Ends when the dialog begins to enter. Ends with none, and never calls `onClose`, when the story has no dialog or
  // the dialog cannot be loaded.
  Task<Ref<LiveopsNewsFeedDialog>> Open(Ref<LiveopsNewsFeedStoryInfo> story, Options options);

 private:
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
