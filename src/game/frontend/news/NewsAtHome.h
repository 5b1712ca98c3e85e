#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro {

class LiveopsNewsController;
class LiveopsNewsFeedStoryInfo;
class NewsStoryOpener;
class PostTransitionPopups;

// Opens the stories that pop up by themselves, in their turn among the popups of the home screen.
class NewsAtHome final : public Object {
 public:
  // The shared requirement that a player must meet before a story pops up.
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
