#pragma once
#include "engine/ui/ScrollView.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class BaseLiveopsNewsFeedElement;
class LiveopsNewsController;
class LiveopsNewsFeedStoryInfo;
class UIButton;

struct LiveopsNewsFeedDialogCloseResults {
  bool NewsfeedClosingWillContinueProcessing = false;  // a button of the story opens another screen
};

// Shows one complete story and marks it as seen. Use NewsStoryOpener to open it. If the dialog is not destroyed when it
// closes, Setup() can be called again with another story.
class LiveopsNewsFeedDialog final : public UIDialog {
 public:
  void Setup(const Ref<LiveopsNewsFeedStoryInfo>& newsFeedStoryInfo, bool destroyOnClose,
             Callback<LiveopsNewsFeedDialogCloseResults> whenClosed);
  void CloseButtonPressed();
  void BackButtonPressed() { CloseButtonPressed(); }

  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void DialogWantsToCloseToContinueProcessing();
  void CloseComplete();
  void OnTransitionOutComplete() override;

  Inject<LiveopsNewsController> newsController;

  Ref<BaseLiveopsNewsFeedElement> newsFeedElement;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<ScrollView> scrollRect;

  Callback<LiveopsNewsFeedDialogCloseResults> onClose;
  LiveopsNewsFeedDialogCloseResults results;

 public:
  using Self = LiveopsNewsFeedDialog;
  using Authored = Fields<UIDialog, &Self::newsFeedElement, &Self::closeButtons, &Self::scrollRect>;
};

}  // namespace lumaro
