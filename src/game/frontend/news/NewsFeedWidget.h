#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

class LiveopsNewsController;
class LiveopsNewsFeedStoryInfo;
class NewsStoryOpener;
class StreamableImageUI;
class SwayText;
class UIButton;
struct NewsContentChanged;

// The home screen's button for one story, which the content chooses. It is hidden while no such story is available.
// Template: Managed/news/Widget.
class NewsFeedWidget final : public AbstractPlaySongScreenAddon {
 public:
  void Refresh();

  void TransitionIn() override { Refresh(); }
  void OnInjected() override;

 private:
  void OnNewsContentChanged(NewsContentChanged);
  void SetWidgetImage(const config::NewsFeedHudElementTemplate& element);
  void NewsFeedWidgetPressed();
  Task<> ShowNewsFeedDialog(Ref<LiveopsNewsFeedStoryInfo> story);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveopsNewsController> newsController;
  Inject<NewsStoryOpener> storyOpener;
  Inject<Signal<NewsContentChanged>> newsContentChanged;

  // Each can be null.
  Ref<UIButton> newsFeedWidgetButton;
  Ref<StreamableImageUI> newsFeedWidgetImage;
  Ref<SwayText> newsFeedWidgetText;

  Ref<LiveopsNewsFeedStoryInfo> newsFeedStory;

 public:
  using Self = NewsFeedWidget;
  using Authored =
      Fields<Component, &Self::newsFeedWidgetButton, &Self::newsFeedWidgetImage, &Self::newsFeedWidgetText>;
};

}  // namespace lumaro
