#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro {

class LiveopsNewsController;
class LiveopsNewsFeedStoryInfo;
class NewsStoryOpener;
class PostTransitionPopups;

// Opens stories that appear as popups on the home screen.
class NewsAtHome final : public Object {
 public:
  // The id of the shared requirement for popup stories.
  static constexpr const char* allowedToPopupNewsfeedId = "news_may_pop_up";

  void OnInjected() override;

 private:
  bool TryShowStory(Callback<> next);
  Task<> ShowNewsFeedStoryItem(Ref<LiveopsNewsFeedStoryInfo> story, Callback<> next);

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveopsNewsController> newsController;
  Inject<NewsStoryOpener> storyOpener;
  Inject<PostTransitionPopups> popups;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
