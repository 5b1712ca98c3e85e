#include "game/text/SwayTextDebugOutlineComponent.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/DeveloperSettings.h"
#include "game/text/SwayText.h"

namespace lumaro {

void SwayTextDebugOutlineComponent::OnStarted() {
  if (localisationChangedEvent)
    AutoSignalDetach::Add(
        *localisationChangedEvent, {this, &SwayTextDebugOutlineComponent::HandleLocalisationChanged}, *this);
  constexpr float kWidth = 3;  // at least one pixel in a small window, which would not show all thinner lines
  const Color color = GetLineColor();
  AddLine(color, {0, 0}, {1, 0}, {0.5f, 0}, {0, kWidth});
  AddLine(color, {0, 1}, {1, 1}, {0.5f, 1}, {0, kWidth});
  AddLine(color, {0, 0}, {0, 1}, {0, 0.5f}, {kWidth, 0});
  AddLine(color, {1, 0}, {1, 1}, {1, 0.5f}, {kWidth, 0});
  Refresh();
}

void SwayTextDebugOutlineComponent::OnDestroyed() {
  for (const Ref<SceneObject>& line : std::exchange(lines, {}))
    if (line) Destroy(line);
}

void SwayTextDebugOutlineComponent::HandleLocalisationChanged(LocalisationChangedEvent) { Refresh(); }

Color SwayTextDebugOutlineComponent::GetLineColor() {
  return GetComponent<ContentSizeFitter>() ? Color{0, 0, 1, 1} : Color{1, 0, 0, 1};
}

void SwayTextDebugOutlineComponent::AddLine(
    Color lineColor, Vec2 anchorMin, Vec2 anchorMax, Vec2 pivot, Vec2 sizeDelta) {
  Ref<SceneObject> line = SceneObject::Create("Line", Placement());
  auto* area = line->AddComponent<RectTransform>();
  area->SetAnchorMin(anchorMin);
  area->SetAnchorMax(anchorMax);
  area->SetPivot(pivot);
  area->SetAnchoredPosition({});
  area->SetSizeDelta(sizeDelta);
  line->AddComponent<LayoutElement>()->ignoreLayout = true;
  line->AddComponent<Image>()->SetTint(lineColor);
  lines.push_back(line);
}

void SwayTextDebugOutlineComponent::Refresh() {
  using enum DeveloperSettings::LocShowBoxSetting;
  const auto mode = developerSettings ? developerSettings->DebugSettings_LocShowTextBoxes.Value() : DontShow;
  Show(mode == ShowAll || (mode == ShowOverflowing && TestIfOverflowing()));
}

bool SwayTextDebugOutlineComponent::TestIfOverflowing() {
  auto* text = GetComponent<SwayText>();
  if (!text) return false;
  const Rect room = GetComponent<RectTransform>()->Rect();
  const Vec2 wanted = text->PreferredSize();
  return room.width < wanted.x || room.height < wanted.y;
}

void SwayTextDebugOutlineComponent::Show(bool show) {
  for (const Ref<SceneObject>& line : lines)
    if (line) line->SetActive(show);
}

}  // namespace lumaro
