#pragma once
#include "game/frontend/news/LiveopsNewsFeedDialog.h"

namespace lumaro {

class DeeplinkRewardClientSystem;
class MainMenuController;
class PostTransitionPopups;

// Opens the dialog of a story. The list, the home screen's button and the popup use it. Input is locked while the
// dialog loads. If the player has claimed a gift in the story, the home screen presents it when the dialog closes.
class NewsStoryOpener final : public Object {
 public:
  struct Options {
    std::string lockId;
    bool destroyOnClose = true;
    Ref<LiveopsNewsFeedDialog> dialogToReuse{};
    Callback<LiveopsNewsFeedDialogCloseResults> onClose{};  // replaces the presentation of a gift
  };

  // Ends when the dialog begins to open. Returns null if the story has no dialog, or if the dialog cannot be loaded.
  // Then `onClose` is never called.
  Task<Ref<LiveopsNewsFeedDialog>> Open(Ref<LiveopsNewsFeedStoryInfo> story, Options options);

 private:
  void PresentGift(LiveopsNewsFeedDialogCloseResults results);

  Inject<DeeplinkRewardClientSystem> gifts;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenu;
  Inject<PostTransitionPopups> popups;
};

}  // namespace lumaro
