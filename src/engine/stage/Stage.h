#pragma once
#include "engine/assets/ObjectTemplate.h"

namespace engine {

// Shows one widget, screen or scene object alone, with steps that try what it can do.
// ./play --stage opens it in a window, where a person runs the steps with a key. ./test runs all steps without a
// window.
//
//   static const AddStage countdown("countdown label", [](Stage& stage) {
//     auto* label = stage.Show<CountdownLabel>();
//     stage.Step("one minute left", [=] { label->SetSecondsLeft(60); });
//     stage.Expect("reads 1:00", [=] { return label->Text() == "1:00"; });
//     stage.Wait(60);
//     stage.Expect("has gone", [=] { return !label->ActiveInHierarchy(); });
//   });
//
// The steps run after this function has returned, so capture variables by value, as above. They may use `stage` itself.
class Stage final : public Object {
 public:
  Stage();

  // Creates a T in the middle of the canvas, with a part for each of its references, and injects its services.
  template <class T> T* Show(const DraftWishes& wishes = {}) {
    return PutOnCanvas(*ObjectTemplate::Sample<T>(wishes)->Owner())->template GetComponent<T>();
  }
  SceneObject* Show(std::string_view resource);  // the name of a template in the app's content
  // For a quick look at a class: shows its template `Managed/<name of the class>`, or a draft if there is none.
  // Services that cannot be injected stay empty.
  SceneObject* ShowUnfinished(const ComponentType& type, const DraftWishes& wishes = {});
  // Adds an object with only this component to the canvas.
  template <class T> T* Add(std::string name = std::string(ShortName(KeyOf<T>())),
                            const Ref<Transform>& parent = nullptr) {
    SceneObject* object = SceneObject::Create(std::move(name), parent ? parent : Canvas()->Transform());
    return object->AddComponent<T>();
  }

  // Objects in the world need no canvas: create them with SceneObject::Create. The camera is 10 units in front of the
  // origin and looks at it.
  engine::Camera* Camera() const { return camera.get(); }
  SceneObject* Canvas() const { return canvas.get(); }

  // The services that Show injects. Bind yours before the first Show:
  // stage.Services().Bind<IClock>().From<FixedClock>();
  DiContainer& Services() { return *services; }

  // Steps run in this order. Each takes at least one frame.
  void Step(std::string name, std::function<void()> action);
  void Wait(float seconds);
  void Expect(std::string name, std::function<bool()> holds, float withinSeconds = 0);
  void Tap(const Ref<SceneObject>& target);  // a tap on the middle of the object
  void Tap(const Component& target) { Tap(target.Owner()); }
  void Drag(const Ref<SceneObject>& target, Vec2 by, float seconds = 0.25f);  // `by` is in screen pixels

 private:
  friend class StagePlayer;
  struct Press {
    std::string name;
    std::function<void()> action{};          // empty: the step only waits
    std::function<bool()> holds{};           // empty: the step checks nothing
    float seconds = 0;                       // with `holds` the longest wait, else the exact one
    std::function<void(float)> meanwhile{};  // called in each frame with the share of the time that has passed
  };
  SceneObject* PutOnCanvas(SceneObject& object, bool mayLackServices = false);

  const Ref<DiContainer> services;
  Ref<engine::Camera> camera;
  Ref<SceneObject> canvas;
  std::vector<Press> steps;
};

// Registers a stage. Write it in its own file beside the class that it shows: the build finds CountdownLabelStage.cpp
// by its name.
class AddStage {
 public:
  AddStage(const char* name, void (*build)(Stage& stage));

  static std::vector<const AddStage*> All();  // sorted by name
  const char* const name;
  void (*const build)(Stage& stage);

 private:
  static constinit inline const AddStage* first = nullptr;
  const AddStage* const next;
};

}  // namespace engine
