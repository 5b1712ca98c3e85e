#include "game/robot/careless/Surroundings.h"

#include "engine/render/Screen.h"
#include "engine/scene/ByName.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/Finger.h"

namespace lumaro {

static bool TakesTouches(Component& component) {
  return component.ActiveAndEnabled() &&
         (As<IPointerClick>(&component) || As<IPointerDown>(&component) || As<IDrag>(&component));
}

static bool IsOnDisplay(Vec2 place) {
  return place.x >= 0 && place.y >= 0 && place.x < static_cast<float>(Screen::Width()) &&
         place.y < static_cast<float>(Screen::Height());
}

std::string Surroundings::PathInScreen(const Transform& place) {
  if (!place.Parent() || place.Owner()->GetComponent<UIScreen>()) return place.Name();
  return Concat(PathInScreen(*place.Parent()), "/", place.Name());
}

std::vector<Surroundings::Control> Surroundings::Controls() {
  std::vector<Control> controls;
  if (!EventSystem::Current()) return controls;
  for (RectTransform* place : FindComponents<RectTransform>()) {
    SceneObject& object = *place->Owner();
    const bool isControl = std::ranges::any_of(
        object.GetComponents<Component>(), [](Component* component) { return TakesTouches(*component); });
    if (!isControl || !CanvasOf(*place)) continue;
    const Vec2 middle = Finger::MiddleOf(object);
    if (IsOnDisplay(middle) && Finger::WhatHinders(object).empty()) controls.push_back({PathInScreen(*place), middle});
  }
  return controls;
}

std::vector<std::string> Surroundings::Screens() {
  std::vector<std::string> names;
  for (UIScreen* screen : FindComponents<UIScreen>())
    if (screen->State() != ScreenState::Inactive) names.push_back(ShortName(screen->ClassType().key));
  SortStable(names, std::compare_three_way());
  return names;
}

std::vector<std::string> Surroundings::AllScreenClasses() {
  std::vector<std::string> names;
  for (const ComponentType* type : RegisteredComponents()) {
    // Every screen inherits this field from UIScreen.
    const bool isScreen = std::ranges::any_of(
        type->fields, [](const AuthoredField& field) { return field.name == "destroyOnTransitionOut"; });
    if (isScreen && type->make) names.push_back(ShortName(type->key));
  }
  return names;
}

bool Surroundings::IsTyping() { return std::ranges::any_of(FindComponents<InputField>(), &InputField::IsFocused); }

GameController* Surroundings::Song() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
}

}  // namespace lumaro
