#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}

// Base class for the button of an event on the home screen. TransitionIn() is also called while the button is visible,
// to update it.
class BasePlaySongScreenEventWidget : public AbstractPlaySongScreenAddon {
 public:
  virtual void Setup(logic::LiveOpsEvent& event) = 0;

  void OnInjected() override { btn->AddListener({this, &BasePlaySongScreenEventWidget::OnBtnClicked}); }

 protected:
  virtual void OnBtnClicked() = 0;

  Ref<UIButton> btn;

 public:
  using Authored = Fields<AbstractPlaySongScreenAddon, &BasePlaySongScreenEventWidget::btn>;
};

}  // namespace lumaro
