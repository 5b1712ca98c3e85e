#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

class UIButton;

// Makes a button heard, pressed and let go. A button that is switched off may sound different. Sounds are events of the
// sound banks, by name; an empty one is silent.
class AudioButton final : public Component, public IPointerDown, public IPointerUp {
 public:
  void OnPointerDown(PointerEvent& event) override { Post(IsDisabled() ? downSoundDisabled : downSound); }
  void OnPointerUp(PointerEvent& event) override { Post(IsDisabled() ? releaseSoundDisabled : releaseSound); }
  bool IsDisabled() const;
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Post(const std::string& sound);

  std::string downSound = "ButtonDown", releaseSound, downSoundDisabled, releaseSoundDisabled;
  Ref<Selectable> standardButton;
  Ref<UIButton> gameButton;  // decides, when there are both

 public:
  using Authored =
      Fields<Component, &AudioButton::downSound, &AudioButton::releaseSound, &AudioButton::downSoundDisabled,
             &AudioButton::releaseSoundDisabled, &AudioButton::standardButton, &AudioButton::gameButton>;
};

}  // namespace lumaro
