#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"
#include "core/storage/SafeFiles.h"
#include "engine/input/Keyboard.h"
#include "engine/input/WindowFocus.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/MainLoop.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/AndroidBackButton.h"
#include "game/ui/popups/QuitQuestion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/sharedlang.h"

namespace lumaro {

class OpenThing final : public Component, public IBackKeyListener {
 public:
  BackKey answer = BackKey::Done;
  BackKey OnBackKey() override {
    heard += (heard.empty() ? "" : " ") + Name();
    return answer;
  }
  static inline std::string heard;
  using Authored = Fields<Component>;
};

class Updater final : public Object, public IDiUpdater {
 public:
  IUpdatableBehaviour* key = nullptr;
  void AddUpdatable(IUpdatableBehaviour* listener) override { key = listener; }
  void RemoveUpdatable(IUpdatableBehaviour*) override {}
};

class BackButtonTest : public testing::Test {
 protected:
  void SetUp() override {
    context.Bind<Updater>().And<IDiUpdater>();
    context.Bind<ICoroutineRunner>().From<TaskRunner>();
    context.Bind<EventBus>();
    context.Bind<EventSystem>().FromInstance(SceneObject::Create("events")->AddComponent<EventSystem>());
    context.Bind<InteractionLocker>();
    context.Bind<LoadingScreenController>();
    context.Bind<Signal<MainScreenEvent>>();
    context.Bind<Signal<RestartEvent>>();
    context.Bind<Signal<ShowPopupWithButtonsEvent>>();
    context.Bind<QuitQuestion>();
    context.Bind<AndroidBackButton>();
    context.Initialize();
    context.Resolve<AndroidBackButton>();
    context.Resolve<Signal<MainScreenEvent>>()->Add([](MainScreenEvent) { OpenThing::heard += " -> home"; });
    context.Resolve<Signal<ShowPopupWithButtonsEvent>>()->Add([](ShowPopupWithButtonsEvent question) {
      OpenThing::heard += question.ButtonA.Action ? " -> quits at the lit button" : " -> quit?";
    });
    OpenThing::heard.clear();
    SwayLang::Init(*texts, New<MemoryPrefsStorage>());
  }
  OpenThing* Open(const char* name, BackKey answer) {
    auto* thing = SceneObject::Create(name)->AddComponent<OpenThing>();
    thing->answer = answer;
    context.Resolve<AndroidBackButton>()->AddScreen(thing);
    return thing;
  }
  std::string Press(int frames = 1) {  // returns the screens that were asked
    for (int i = 0; i < frames; ++i) {
      Keyboard::Tell(Key::Back, /*down=*/true);
      Frame();
    }
    Keyboard::Tell(Key::Back, /*down=*/false);
    Frame();
    return std::exchange(OpenThing::heard, "");
  }
  void Frame() {
    FrameLoop::Tick(0.02f);
    context.Resolve<Updater>()->key->Update();
  }
  Ptr<LangConfig> texts = New<LangConfig>();
  DiContainer context;
};

TEST_F(BackButtonTest, WhatWasOpenedLastIsAskedFirst) {
  Open("home", BackKey::OffersToQuit);
  Open("shop", BackKey::BackToMain);
  Open("money", BackKey::NotMine);
  Open("list", BackKey::Done);
  Open("season's end", BackKey::Stays);
  Component* hidden = Open("hidden", BackKey::Done);
  Component* gone = Open("gone", BackKey::Done);
  hidden->Owner()->SetActive(false);
  DestroyImmediate(gone->Owner());

  EXPECT_EQ(Press(), "season's end");
  EXPECT_EQ(Press(), "season's end") << "it may not be closed";
  context.Resolve<AndroidBackButton>()->Clean();
  EXPECT_EQ(Press(), "");

  Open("home", BackKey::OffersToQuit);
  Open("shop", BackKey::BackToMain);
  Open("money", BackKey::NotMine);
  Open("list", BackKey::Done);
  EXPECT_EQ(Press(5), "list") << "held down, it counts once";
  EXPECT_EQ(Press(), "money shop -> home");
  EXPECT_EQ(Press(), "home -> quit?");
  EXPECT_EQ(Press(), "home -> quit?");
}

TEST_F(BackButtonTest, ClosingTheWindowAsksBeforeSomethingIsLost) {
  static Static<std::vector<ShowPopupWithButtonsEvent>> questions;
  context.Resolve<Signal<ShowPopupWithButtonsEvent>>()->Add([](ShowPopupWithButtonsEvent question) {
    questions->push_back(question);
  });
  const auto staysOpen = [] { return (*MainLoop::KeepsWindowOpen)(); };
  EXPECT_FALSE(staysOpen()) << "everything is saved";
  const std::string unwritable = testing::TempDir() + "/no-such-folder/save";
  SafeFiles::Write(unwritable, {1});
  EXPECT_TRUE(staysOpen()) << "the disk is full";
  SafeFiles::Delete(unwritable);
  questions->back().ButtonA.Action();
  context.Resolve<QuitQuestion>()->WhatWouldBeLost = [] { return std::string("a song"); };
  for (int visit = 0; visit < 2; ++visit) {
    ASSERT_TRUE(staysOpen());
    EXPECT_EQ(questions->back().Description, "a song");
    WindowFocus::Tell(/*hasFocus=*/false);  // MainLoop pauses a song in this way
    questions->back().ButtonA.Action();     // the player stays
    EXPECT_FALSE(WindowFocus::TakeLoss()) << "the next song would pause at its start";
  }
  EXPECT_TRUE(staysOpen());
  context.Resolve<Signal<RestartEvent>>()->Dispatch({});  // closes the question, too
  EXPECT_TRUE(staysOpen());
  EXPECT_FALSE(staysOpen()) << "closed again, in place of an answer";
  EXPECT_EQ(questions->size(), 5u);
}

TEST_F(BackButtonTest, NothingHappensWhileThePlayerMustWait) {
  Open("list", BackKey::Done);
  auto* locker = context.Resolve<InteractionLocker>();
  locker->BeginLock("song");
  EXPECT_EQ(Press(), "");
  locker->EndLock("song");
  context.Resolve<AndroidBackButton>()->Disable();
  EXPECT_EQ(Press(), "");
  context.Resolve<AndroidBackButton>()->Enable();
  EXPECT_EQ(Press(), "list");
}

}  // namespace lumaro
