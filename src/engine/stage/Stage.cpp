/*
 * Sets up a small scene with an event system, a camera and a canvas, and puts the objects to be
 * tried on that canvas with their services injected. Step, Wait, Expect, Tap and Drag run nothing;
 * they append entries to one list, which is worked through after the stage has been built. Each
 * AddStage links itself into a global list when it is constructed, and All returns that list
 * sorted.
 */
#include "engine/stage/Stage.h"

#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/input/Fingers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/EventSystem.h"

namespace engine {

namespace {

// Also injects scene objects with all of their components, like the containers of the game's contexts. Code that copies
// a template relies on it.
class StageServices final : public DiContainer {
 public:
  void Inject(Object& target) override {
    const auto* object = As<SceneObject>(&target);
    if (!object) return DiContainer::Inject(target);
    for (Component* component : object->GetComponentsInChildren<Component>(/*includeInactive=*/true))
      DiContainer::Inject(*component);
  }
};

}  // namespace

// Returns the centre of an object in screen pixels.
static Vec2 MiddleOf(const SceneObject& object) {
  // The position of a RectTransform is its pivot, which can lie at an edge, so the centre of its
  // rectangle is used instead. If no camera is found, the position is taken as screen pixels
  // already.
  Vec3 middle = object.Transform()->Position();
  if (auto* rect = As<RectTransform>(object.Transform())) middle = rect->TransformPoint(rect->Rect().Center());
  const Canvas* canvas = object.Transform()->GetComponentInParent<Canvas>();
  const Ref<Camera> eye = canvas ? canvas->ViewCamera() : Ref<Camera>(Camera::Main());
  return eye ? eye->WorldToScreenPoint(middle).xy() : middle.xy();
}

Stage::Stage() : services(New<StageServices>()) {
  RegisterEngineComponents();
  SceneObject::Create("Events")->AddComponent<EventSystem>();
  camera = SceneObject::Create("Camera")->AddComponent<engine::Camera>();
  camera->isMain = true;
  camera->Placement()->SetPosition({0, 0, -10});
  camera->background = {0.1f, 0.1f, 0.13f, 1};
  canvas = SceneObject::Create("Canvas");
  canvas->AddComponent<engine::Canvas>();
  canvas->AddComponent<CanvasScaler>();
}

SceneObject* Stage::PutOnCanvas(SceneObject& object, bool mayLackServices) {
  object.Transform()->SetParent(canvas->Transform(), /*keepWorldPlacement=*/false);
  // Waits until the first object is shown, so that a stage can still add its bindings before that.
  if (!services->HasInitialized()) services->Initialize();
  // Injects each component by itself, so that with `mayLackServices` one failure disables just
  // that component and the others still get their services.
  for (Component* component : object.GetComponentsInChildren<Component>(/*includeInactive=*/true)) {
    try {
      services->Inject(*component);
    } catch (const InjectFailureException& error) {
      if (!mayLackServices) throw;
      Logger::WarnCh("Stage", error.what());
      component->SetEnabled(false);  // otherwise it could fail in each frame
    }
  }
  return &object;
}

SceneObject* Stage::Show(std::string_view resource) {
  Ref<SceneObject> original = Resources::Load<SceneObject>(resource);
  if (!original) throw InvalidOperationError(Concat("No template '", resource, "' to show"));
  // A template can have a canvas of its own, which must not take itself for the outermost one.
  return PutOnCanvas(*Instantiate(*original, canvas->Transform()));
}

SceneObject* Stage::ShowUnfinished(const ComponentType& type, const DraftWishes& wishes) {
  if (const Ref<SceneObject> own = Resources::Load<SceneObject>(Concat("Managed/", ShortName(type.key))))
    return PutOnCanvas(*Instantiate(*own, canvas->Transform()), /*mayLackServices=*/true);
  std::vector<TemplateProblem> problems;
  SceneObject* draft = ObjectTemplate::Read(ObjectTemplate::Draft(type, wishes), "draft", problems);
  // Problems in a draft are only logged, so that an incomplete class can still be looked at.
  for (const TemplateProblem& problem : problems) Logger::WarnCh("Stage", problem.message);
  return PutOnCanvas(*Instantiate(*draft, canvas->Transform()), /*mayLackServices=*/true);
}

void Stage::Step(std::string name, std::function<void()> action) {
  steps.push_back({std::move(name), std::move(action)});
}

void Stage::Wait(float seconds) { steps.push_back({Concat("wait ", seconds, " s"), {}, {}, seconds}); }

void Stage::Expect(std::string name, std::function<bool()> holds, float withinSeconds) {
  steps.push_back({std::move(name), {}, std::move(holds), withinSeconds});
}

void Stage::Tap(const Ref<SceneObject>& target) {
  Step("tap " + target->Name(), [target] {
    // The middle is worked out when the step runs, so the tap hits an object that earlier steps
    // have moved.
    Vec2 point = MiddleOf(*target);
    Fingers::Tell(0, /*down=*/true, point);
    Fingers::Tell(0, /*down=*/false, point);
  });
}

void Stage::Drag(const Ref<SceneObject>& target, Vec2 by, float seconds) {
  // `begin` and `move` are separate functions that share this start point, and it must outlive
  // this call. `begin` fills it before the first move. With `by` = 100 pixels, a share of 0.25
  // puts the finger 25 pixels from the start; at a share of 1 it is lifted.
  auto from = std::make_shared<Vec2>();
  auto move = [from, by](float share) { Fingers::Tell(0, share < 1, *from + by * share); };
  auto begin = [=] {
    *from = MiddleOf(*target);
    move(0);
  };
  steps.push_back({"drag " + target->Name(), begin, {}, seconds, move});
}

// Puts itself at the front of the list. `first` is initialized at compile time, so this works in
// whatever order the files construct their stages.
AddStage::AddStage(const char* name, void (*build)(Stage& stage))
    : name(name), build(build), next(std::exchange(first, this)) {}

std::vector<const AddStage*> AddStage::All() {
  std::vector<const AddStage*> all;
  for (const AddStage* each = first; each; each = each->next) all.push_back(each);
  // The order of construction across files is not fixed, so sorting by name gives the same order
  // in each build.
  SortStable(all, [](const AddStage* a, const AddStage* b) {
    return std::string_view(a->name) <=> std::string_view(b->name);
  });
  return all;
}

}  // namespace engine
