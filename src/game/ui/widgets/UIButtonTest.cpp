#include "game/ui/widgets/UIButton.h"

#include <gtest/gtest.h>

#include "data/ConfigHandle.h"
#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/EventSystem.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/input/UIDragRecognitionComponent.h"
#include "game/ui/input/UIInteractionComponent.h"
#include "game/ui/motion/MotionFeature.h"
#include "model/noxaudio.h"

namespace lumaro {

// A button in a context. The test records all its actions, and its sounds by their ids. 1 to 3 are the sounds for tap,
// enter and exit while it is enabled, 4 to 6 while it is disabled, and 7 to 9 while it is locked.
class UIButtonTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    RegisterComponents<UIButton, UIButtonState, UIInteractionComponent>();
    context.Bind<EventBus>();
    context.Bind<Signal<UIButtonClickedEvent>>();
    context.Bind<Signal<FtueTriggerEvent>>();
    context.Bind<FtueTaggedUis>();
    for (std::uint32_t id = 1; id <= 9; ++id) {
      auto sound = New<noxaudio::AudioEvent>();
      sound->id = id;
      sounds->AudioEvents.Add(sound);
    }
    auto handle = New<ConfigHandle<noxaudio::AudioConfig>>(root, bakedRoot);
    handle->Set(*sounds);
    context.Bind<ConfigHandle<noxaudio::AudioConfig>>().FromInstance(handle);
    context.Initialize();
    context.Resolve<EventBus>()->AddListener<PostAudioEvent>(
        {log, [this](const PostAudioEvent& posted) { log->text += Concat(posted.AudioEvent->id, " "); }});
    context.Resolve<Signal<UIButtonClickedEvent>>()->Add(
        {log, [this](const UIButtonClickedEvent&) { log->text += "clicked "; }});
  }
  UIButton* Author(std::string_view fields) {
    std::vector<TemplateProblem> problems;
    SceneObject* object = Instantiate(*ObjectTemplate::Read(
        Concat(
            R"({"components": [{"type": "UIInteractionComponent"}, {"type": "UIButtonState"}, {"type": "UIButton", "fields": {
      "inputComponent": "@.", "states": "@.", "tapAudioTrigger": 1, "touchEnterAudioTrigger": 2, "touchExitAudioTrigger": 3, "disabledTapAudioTrigger": 4,
      "disabledTouchEnterAudioTrigger": 5, "disabledTouchExitAudioTrigger": 6, "lockedTapAudioTrigger": 7, "lockedTouchEnterAudioTrigger": 8,
      "lockedTouchExitAudioTrigger": 9)",
            fields, "}}]}"),
        "button", problems));
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    auto* button = object->GetComponent<UIButton>();
    context.Inject(*button);
    FrameLoop::Tick(0.02f);
    button->AddListener(Say("tapped"));
    button->AddLockedListener(Say("locked"));
    button->AddEnterListener(Say("entered"));
    return button;
  }
  Callback<> Say(const char* word) {
    return {log, [this, word] { log->text += Concat(word, " "); }};
  }
  std::string Told() { return std::exchange(log->text, ""); }

  struct Log final : Object {
    std::string text;
  };
  Ref<Log> log = New<Log>();
  DrovikRoot root, bakedRoot;
  Ptr<noxaudio::AudioConfig> sounds = New<noxaudio::AudioConfig>(root);
  DiContainer context;
};

TEST_F(UIButtonTest, ATouchMeansWhatItsStateSays) {
  const struct {
    const char *fields, *down, *tapped, *dragged;
    UIButtonLook pressed;
  } cases[] = {
      {"", "2 entered ", "1 clicked tapped ", "3 ", UIButtonLook::Pressed},
      {R"(, "interactable": false)", "5 ", "", "6 ", UIButtonLook::DisabledPressed},
      {R"(, "locked": true)", "8 ", "7 locked ", "9 ", UIButtonLook::LockedPressed},
      {R"(, "playTapSounds": false)", "entered ", "clicked tapped ", "", UIButtonLook::Pressed}};
  for (auto& c : cases) {
    UIButton* button = Author(c.fields);
    auto* input = button->GetComponent<UIInteractionComponent>();
    auto* look = button->GetComponent<UIButtonState>();
    PointerEvent finger;
    finger.clickEligible = true;
    input->OnPointerDown(finger);
    EXPECT_EQ(Told(), c.down) << c.fields;
    EXPECT_TRUE(look->GetStateActive(c.pressed)) << c.fields;
    input->OnPointerUp(finger);
    input->OnPointerClick(finger);
    EXPECT_EQ(Told(), c.tapped) << c.fields;
    EXPECT_FALSE(look->GetStateActive(c.pressed)) << c.fields;
    input->OnPointerDown(finger);
    Told();
    finger.clickEligible = false;
    input->OnPointerUp(finger);
    EXPECT_EQ(Told(), c.dragged) << c.fields;
  }
}

TEST_F(UIButtonTest, TheFirstTimeExperienceMayTakeOver) {
  UIButton* button = Author(R"(, "ftueTriggerId": "play")");
  EXPECT_EQ(context.Resolve<FtueTaggedUis>()->FindLastActiveElementById("play"), button);
  context.Resolve<Signal<FtueTriggerEvent>>()->Add(
      {log, [](const FtueTriggerEvent& trigger) { trigger.ResultOutput->ShouldCancelNormalFlow = true; }});
  button->OnTapped();
  EXPECT_EQ(Told(), "1 clicked ");
  Destroy(button->Owner());
  FrameLoop::Tick(0.02f);
  EXPECT_FALSE(context.Resolve<FtueTaggedUis>()->FindLastActiveElementById("play"));
}

TEST_F(UIButtonTest, ADragIsToldFromTheFirstTouch) {
  auto* drags = SceneObject::Create("card")->AddComponent<UIDragRecognitionComponent>();
  drags->AddDragListener({log, [this](const DragEvent& drag) { log->text += Concat(drag.Position.x, " "); }});
  drags->AddDragEndListener(
      {log, [this](const DragEvent& drag) { log->text += Concat("end ", drag.Position.x, " "); }});
  PointerEvent finger;
  finger.position = {100, 0};
  drags->OnPointerDown(finger);
  drags->OnPointerUp(finger);
  drags->OnPointerDown(finger);
  finger.position.x = 130;
  drags->OnDrag(finger);
  drags->OnPointerUp(finger);
  drags->OnEndDrag(finger);
  EXPECT_EQ(Told(), "0 0 end 0 0 30 30 end 30 ");

  finger.position.x = 100;
  drags->OnPointerDown(finger);
  PointerEvent second;
  second.finger = 1;
  drags->OnPointerDown(second);
  drags->OnDrag(second);
  drags->OnPointerUp(second);
  EXPECT_EQ(Told(), "0 ") << "only the first finger counts";
  drags->SetEnabled(false);
  drags->SetEnabled(true);
  drags->OnPointerDown(second);
  EXPECT_EQ(Told(), "end 0 0 ") << "a hidden card does not learn that the finger has left";
}

}  // namespace lumaro
