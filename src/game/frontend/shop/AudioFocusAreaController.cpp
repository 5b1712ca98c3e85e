#include "game/frontend/shop/AudioFocusAreaController.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

void AudioFocusAreaController::Setup(std::vector<Ref<IAudioFocusableElement>> audioElements) {
  SetFocus(nullptr);
  audioFocusElements = std::move(audioElements);
  defaultFocusAudioElement = Find(
      audioFocusElements, [](const Ref<IAudioFocusableElement>& element) { return element->TakesDefaultAudioFocus(); });
  std::erase(audioFocusElements, defaultFocusAudioElement);
}

void AudioFocusAreaController::SetFocusing(bool on) {
  isFocusing = on;
  if (!on) SetFocus(nullptr);
}

void AudioFocusAreaController::OnUpdate() {
  if (!isFocusing) return;
  const Ref<IAudioFocusableElement> lookedAt =
      FindLast(audioFocusElements, [this](const Ref<IAudioFocusableElement>& element) {
        return element && element->AudioFocusArea() && IsRectInFocusArea(*element->AudioFocusArea());
      });
  SetFocus(lookedAt ? lookedAt : defaultFocusAudioElement);
}

static std::pair<float, float> BottomAndTop(const RectTransform& rect) {
  const auto corners = rect.WorldCorners();
  return {corners[0].y, corners[1].y};
}

bool AudioFocusAreaController::IsRectInFocusArea(const RectTransform& rect) const {
  const auto [bandBottom, bandTop] = BottomAndTop(*audioFocusRect);
  const auto [bottom, top] = BottomAndTop(rect);
  return top >= bandBottom && bottom <= bandTop;
}

void AudioFocusAreaController::SetFocus(const Ref<IAudioFocusableElement>& focus) {
  if (focus == currentlyFocusedElement) return;
  if (const Ref<IAudioFocusableElement> before = std::exchange(currentlyFocusedElement, focus))
    before->HandleAudioFocusEnd();
  if (focus) focus->HandleAudioFocusStart();
}

}  // namespace lumaro
