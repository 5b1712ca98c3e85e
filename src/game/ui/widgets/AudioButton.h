#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

class UIButton;

// Plays sounds when a button is pressed and released. A disabled button can have other sounds. The fields contain names
// of events in the sound banks. An empty name means no sound.
class AudioButton final : public Component, public IPointerDown, public IPointerUp {
 public:
  void OnPointerDown(PointerEvent& event) override { Post(IsDisabled() ? downSoundDisabled : downSound); }
  void OnPointerUp(PointerEvent& event) override { Post(IsDisabled() ? releaseSoundDisabled : releaseSound); }
  bool IsDisabled() const;
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Post(const std::string& sound);

  std::string downSound, releaseSound, downSoundDisabled, releaseSoundDisabled;
  Ref<Selectable> standardButton;
  Ref<UIButton> sequencerButton;  // if both are set, this one tells whether the button is disabled

 public:
  using Authored =
      Fields<Component, &AudioButton::downSound, &AudioButton::releaseSound, &AudioButton::downSoundDisabled,
             &AudioButton::releaseSoundDisabled, &AudioButton::standardButton, &AudioButton::sequencerButton>;
};

}  // namespace lumaro
