#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class UIBlurrer;

// On the dark sheet behind a dialog: has what lies behind it blurred, and lets the blur come and go with the dialog.
// Over a blur the sheet is thinner; on a device without blur it does the work alone.
class DialogShade final : public Component {
 public:
  void OnInjected() override;
  void OnLateUpdate() override;
  using Authored = Fields<Component>;

 private:
  Inject<UIBlurrer> blurrer{optional};
};

}  // namespace lumaro
