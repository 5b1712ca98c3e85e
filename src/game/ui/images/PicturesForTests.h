#pragma once
#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/Texture2D.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/images/IStreamableImageController.h"
#include "game/assets/streaming/StreamingForTests.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

// Answers requests only when the test tells it to.
struct WebForTests final : Object, IStreamableImageController {
  void LoadImage(const Ptr<imagestreaming::StreamableImage>&, LoadedCallback onLoadComplete) override {
    ++interest;
    waiting = onLoadComplete;
  }
  void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>&, LoadedCallback) override {
    --interest;
    waiting = {};
  }
  StreamableImageControllerSettings GetSettings() const override { return settings; }
  StreamableImageControllerSettings settings;
  LoadedCallback waiting;
  int interest = 0;
};

// Pictures in the asset catalogue and on a web server.
class PicturesTest : public StreamingTest {
 protected:
  PicturesTest() {
    RegisterEngineComponents();
    ImagesFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    Resources::Provide("Managed/leaf", leaf);
    Resources::Provide("Managed/moth", moth);
    session.Bind<WebForTests>().FromInstance(web).And<IStreamableImageController>();
    session.Bind<assets::AssetsConfig>().FromInstance(Ptr(&handle->Data()));
    session.Bind<ICoroutineRunner>().From<TaskRunner>();
    session.Bind<EngineFactory>();
    session.Bind<Signal<ContextEnabledEvent>>();
    session.Bind<Signal<ContextDisabledEvent>>();
    session.Initialize();
  }
  void TearDown() override {
    DestroyImmediate(made);
    session.Destroy();
    StreamingTest::TearDown();
  }
  // Creates a component, and an object below it for each part that it refers to.
  template <class T> T* Make(std::string_view fields, std::string_view parts) {
    std::vector<TemplateProblem> problems;
    made = Instantiate(*ObjectTemplate::Read(
        Concat(R"({"rect": {}, "components": [{"type": ")", ShortName(KeyOf<T>()), R"(", "fields": {)", fields,
               R"(}}], "children": [)", parts, "]}"),
        "picture", problems));
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    for (Component* each : made->GetComponentsInChildren<Component>(/*includeInactive=*/true)) session.Inject(*each);
    return made->GetComponent<T>();
  }
  static void Frames(int count) {
    for (int frame = 0; frame < count; ++frame) FrameLoop::Tick(0.01f);
  }
  template <class T> T* Part(const char* name) { return FindInChildren(*made, name)->GetComponent<T>(); }

  Ref<Texture2D> leaf = Texture2D::Create(8, 4), moth = Texture2D::Create(2, 2);
  Ref<WebForTests> web = New<WebForTests>();
  DiContainer session{&container};
  SceneObject* made = nullptr;
};

}  // namespace lumaro
