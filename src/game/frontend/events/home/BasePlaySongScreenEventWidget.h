#pragma once
#include "engine/scene/Component.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}

// An event's round button on the home screen.
class BasePlaySongScreenEventWidget : public Component {
 public:
  virtual void Setup(logic::LiveOpsEvent& event) = 0;
  virtual void TransitionIn() = 0;  // also when it is shown already and may be out of date
  virtual void TransitionOut() {}

  void OnInjected() override { btn->AddListener({this, &BasePlaySongScreenEventWidget::OnBtnClicked}); }

 protected:
  virtual void OnBtnClicked() = 0;

  Ref<UIButton> btn;

 public:
  using Authored = Fields<Component, &BasePlaySongScreenEventWidget::btn>;
};

}  // namespace lumaro
