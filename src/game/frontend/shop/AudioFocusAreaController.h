#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"

namespace lumaro {

// An entry of a list that has a song to be heard while the player looks at it.
class IAudioFocusableElement {
 public:
  virtual ~IAudioFocusableElement() = default;
  virtual RectTransform* AudioFocusArea() const = 0;  // may be missing
  virtual bool TakesDefaultAudioFocus() const = 0;    // it is heard while no other is looked at
  virtual void HandleAudioFocusStart() = 0;
  virtual void HandleAudioFocusEnd() = 0;
};

// Says which entry of a scrolling list the player is looking at: the last one that is level with a band of the screen.
class AudioFocusAreaController final : public UIElement {
 public:
  void Setup(std::vector<Ref<IAudioFocusableElement>> audioElements);
  void Clear() { Setup({}); }
  void SetFocusing(bool on);
  void OnUpdate() override;

 private:
  bool IsRectInFocusArea(const RectTransform& rect) const;
  void SetFocus(const Ref<IAudioFocusableElement>& focus);

  Ref<RectTransform> audioFocusRect;
  std::vector<Ref<IAudioFocusableElement>> audioFocusElements;
  Ref<IAudioFocusableElement> defaultFocusAudioElement, currentlyFocusedElement;
  bool isFocusing = false;

 public:
  using Authored = Fields<Component, &AudioFocusAreaController::audioFocusRect>;
};

}  // namespace lumaro
