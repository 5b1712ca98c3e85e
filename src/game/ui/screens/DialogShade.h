#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class UIBlurrer;

// Darkens and blurs what is behind a dialog. The blur fades in and out with the dialog. Over a blur the shade is
// lighter. A device without blur only gets the shade.
class DialogShade final : public Component {
 public:
  void OnInjected() override;
  void OnEnabled() override;
  void OnLateUpdate() override;
  using Authored = Fields<Component>;

 private:
  Inject<UIBlurrer> blurrer{optional};
};

}  // namespace lumaro
