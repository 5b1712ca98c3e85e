#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"

namespace lumaro {

// A list element that plays music while it has the audio focus.
class IAudioFocusableElement {
 public:
  virtual ~IAudioFocusableElement() = default;
  virtual RectTransform* AudioFocusArea() const = 0;  // can return null
  virtual bool TakesDefaultAudioFocus() const = 0;    // true: has the focus when no other element has it
  virtual void HandleAudioFocusStart() = 0;
  virtual void HandleAudioFocusEnd() = 0;
};

// Gives the audio focus to one element of a scrolling list: the last one that overlaps a certain area of the screen.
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
