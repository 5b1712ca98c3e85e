#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// One switch of PaymentsTestUI. It has a label, and a hint that tells the tester what should happen.
class PaymentTestToggle final : public Component {
 public:
  static constexpr float HintShowDurationSeconds = 4;

  void Populate(const std::string& label, bool isOn, Callback<bool> setter, const std::string& hint);
  void ShowHint();  // hides the hint if it is already shown
  void Clear();

 private:
  void ToggleChanged(bool isOn);
  Task<> HideHintLater();

  Ref<engine::Toggle> toggle;
  Ref<Label> description;
  // A template without hints leaves these three out.
  Ref<Label> hintText;
  Ref<SceneObject> hintPanel;
  Ref<UIButton> hintButton;

  Callback<bool> set;
  int hintsShown = 0;

 public:
  using Self = PaymentTestToggle;
  using Authored =
      Fields<Component, &Self::toggle, &Self::description, &Self::hintText, &Self::hintPanel, &Self::hintButton>;
};

}  // namespace lumaro
