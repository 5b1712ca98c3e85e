#pragma once
#include "engine/assets/ObjectTemplate.h"

namespace engine {

// One thing alone, with steps that show what it can do: a widget, a screen, a piece of the scene.
// ./play --stage opens it in a window, where a person presses the steps; ./test presses them all without one.
//
//   static const AddStage countdown("countdown label", [](Stage& stage) {
//     auto* label = stage.Show<CountdownLabel>();
//     stage.Step("one minute left", [=] { label->SetSecondsLeft(60); });
//     stage.Expect("reads 1:00", [=] { return label->Text() == "1:00"; });
//     stage.Wait(60);
//     stage.Expect("has gone", [=] { return !label->ActiveInHierarchy(); });
//   });
//
// The steps run after the function has returned: take what they need by value, as above. They may use the stage itself.
class Stage final : public Object {
 public:
  Stage();

  // On the stage's canvas, in the middle, with a part for each of its references and its services injected.
  template <class T> T* Show(const DraftWishes& wishes = {}) {
    return PutOnCanvas(*ObjectTemplate::Sample<T>(wishes)->Owner())->template GetComponent<T>();
  }
  SceneObject* Show(std::string_view resource);  // a template of the app's content
  // to look at: what cannot be injected stays without its services
  SceneObject* ShowUnfinished(const ComponentType& type, const DraftWishes& wishes = {});
  // bare; onto the canvas
  template <class T> T* Add(std::string name = std::string(ShortName(KeyOf<T>())),
                            const Ref<Transform>& parent = nullptr) {
    SceneObject* object = SceneObject::Create(std::move(name), parent ? parent : Canvas()->Transform());
    return object->AddComponent<T>();
  }

  // What lies in the world needs no canvas: make it with SceneObject::Create. The camera stands 10 units before the
  // origin and looks at it.
  engine::Camera* Camera() const { return camera.get(); }
  SceneObject* Canvas() const { return canvas.get(); }

  // For what is shown to inject. Bind before the first Show:  stage.Services().Bind<IClock>().From<FixedClock>();
  DiContainer& Services() { return *services; }

  // What a person presses, in this order. Each takes a frame at least.
  void Step(std::string name, std::function<void()> action);
  void Wait(float seconds);
  void Expect(std::string name, std::function<bool()> holds, float withinSeconds = 0);
  void Tap(const Ref<SceneObject>& target);  // a finger in its middle, down and up
  void Tap(const Component& target) { Tap(target.Owner()); }
  void Drag(const Ref<SceneObject>& target, Vec2 by, float seconds = 0.25f);  // in pixels of the screen

 private:
  friend class StagePlayer;
  struct Press {
    std::string name;
    std::function<void()> action{};          // none: only time passes
    std::function<bool()> holds{};           // none: nothing is expected
    float seconds = 0;                       // at most so long where something is expected, else exactly
    std::function<void(float)> meanwhile{};  // in each frame, with the share of the time that has passed
  };
  SceneObject* PutOnCanvas(SceneObject& object, bool mayLackServices = false);

  Ref<DiContainer> services = New<DiContainer>();
  Ref<engine::Camera> camera;
  Ref<SceneObject> canvas;
  std::vector<Press> steps;
};

// Makes a stage known. It stands in a file of its own beside what it shows, CountdownLabelStage.cpp, which is found by
// itself.
class AddStage {
 public:
  AddStage(const char* name, void (*build)(Stage& stage));

  static std::vector<const AddStage*> All();  // by name
  const char* const name;
  void (*const build)(Stage& stage);

 private:
  static constinit inline const AddStage* first = nullptr;
  const AddStage* const next;
};

}  // namespace engine
