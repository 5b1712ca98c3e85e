#include "game/ui/blur/UIBlurrer.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/lifecycle/AppState.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/ui/blur/FlowBgBlurrer.h"

namespace lumaro {

bool UIBlurrer::UiBlurEnabled() const { return scaling->CanUiBlur(); }

void UIBlurrer::StartBlurBehindObject(const Ref<SceneObject>& object) {
  if (!UiBlurEnabled() || !object) return;
  StopBlur(object);
  Slot* slot = FreeSlot();
  if (!slot) return;
  slot->Front = object;
  slot->Blurrer->MoveBehind(*object);
  slot->Blurrer->SetEnabled(true);
}

// Creates the blurrers when they are first needed, because only a session knows what the device can do.
UIBlurrer::Slot* UIBlurrer::FreeSlot() {
  // a restart destroys the layers with their blurrers
  std::erase_if(blurrers, [](const Slot& slot) { return !slot.Blurrer; });
  for (Slot& slot : blurrers) {
    if (slot.Front) continue;
    Release(slot);
    return &slot;
  }
  if (std::ssize(blurrers) == MaxBlurrers) return nullptr;
  SceneObject* object = SceneObject::Create("Blurrer", Placement());
  object->AddComponent<RectTransform>();
  object->SetActive(false);  // otherwise it would blur at once
  auto* blurrer = object->AddComponent<FlowBgBlurrer>();
  blurrer->SetEnabled(false);
  object->SetActive(true);
  return &blurrers.emplace_back(Slot{blurrer, nullptr});
}

void UIBlurrer::StopBlur(const Ref<SceneObject>& object) {
  if (!object || !ApplicationRunningState::ApplicationIsRunning()) return;
  for (Slot& slot : blurrers)
    if (slot.Blurrer && slot.Front == object) Release(slot);
}

void UIBlurrer::Release(Slot& slot) {
  slot.Front = nullptr;
  slot.Blurrer->SetEnabled(false);
  slot.Blurrer->Placement()->SetParent(Placement(), /*keepWorldPlacement=*/false);
}

CanvasGroup* UIBlurrer::GetBlurrerCanvasGroup(const Ref<SceneObject>& object) const {
  for (const Slot& slot : blurrers) {
    RawImage* image = object && slot.Blurrer && slot.Front == object ? slot.Blurrer->GetRawImage() : nullptr;
    if (image) return image->GetComponent<CanvasGroup>();
  }
  return nullptr;
}

void UIBlurrer::RefreshBlurrerPositions() {
  for (const Slot& slot : blurrers)
    if (slot.Blurrer && slot.Front) slot.Blurrer->MoveBehind(*slot.Front);
}

}  // namespace lumaro
