#include "game/robot/careless/Surroundings.h"

#include "engine/render/Screen.h"
#include "engine/scene/ByName.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/Finger.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Tab.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static bool TakesTouches(Component& component) {
  return component.ActiveAndEnabled() &&
         (As<IPointerClick>(&component) || As<IPointerDown>(&component) || As<IDrag>(&component));
}

// Whether the control has already done what a tap would do.
static bool IsChosen(const SceneObject& object) {
  if (const auto* field = object.GetComponent<InputField>(); field && field->IsFocused()) return true;
  // A tap on a song plays it.
  if (const auto* song = object.GetComponent<SongInfoElement>())
    if (song->DrawnSong && song->DrawnSong.get() == Surroundings::Music()) return true;
  if (const auto* tab = object.GetComponent<Tab>(); tab && tab->IsChosen()) return true;
  if (const auto* states = object.GetComponent<FlowMultiToggle>(); states && states->GetStateActive("active"))
    return true;
  const auto* toggle = object.GetComponent<Toggle>();
  return toggle && toggle->IsOn() && toggle->Group() && !toggle->Group()->allowSwitchOff;
}

// Other surfaces that take touches, such as a list or a wheel, only react in some places.
static bool CanBePressed(const SceneObject& object) {
  if (IsChosen(object)) return false;
  if (const auto* button = object.GetComponentInParent<UIButton>()) return button->FullyInteractable();
  const auto* widget = object.GetComponent<Selectable>();
  return widget && widget->IsInteractable();
}

static std::string WordsOn(const SceneObject& object) {
  if (object.GetComponentInParent<ScrollView>()) return "";
  std::string words;
  for (const Label* label : object.GetComponentsInChildren<Label>()) words += label->Text();
  std::erase_if(words, [](char letter) { return letter < 'A'; });
  return words;
}

static Vec2 DragOn(const SceneObject& object) {
  const auto* list = object.GetComponent<ScrollView>();
  if (!list || !list->content) return {};
  constexpr float kNearEnd = 0.01f;
  const Rect all = list->content->Rect(), window = As<RectTransform>(object.Transform())->Rect();
  const Vec2 position = list->NormalizedPosition();
  if (list->vertical) return all.height > window.height && position.y > kNearEnd ? Vec2{0, 1} : Vec2{};
  return all.width > window.width && position.x < 1 - kNearEnd ? Vec2{-1, 0} : Vec2{};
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
    if (IsOnDisplay(middle) && Finger::WhatHinders(object).empty())
      controls.push_back({PathInScreen(*place), middle, CanBePressed(object), WordsOn(object), DragOn(object)});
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

config::SongTemplate* Surroundings::Music() {
  if (!AppContext::Exists()) return nullptr;
  return AppContext::Instance().Container()->Resolve<MusicPlayer>()->CurrentPlayingSongTemplate();
}

bool Surroundings::IsTyping() { return std::ranges::any_of(FindComponents<InputField>(), &InputField::IsFocused); }

GameController* Surroundings::Song() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
}

}  // namespace lumaro
