/*
 * Checks how contexts fill their containers, inject their scene, update their services and end.
 * The small classes below append words to one shared text, heard, and the tests compare it as a
 * whole, so a wrong order, a missing call and an extra call all show. The first four tests build
 * single contexts by hand. Those with AppLifeTest build the chain from bootstrap down to a song
 * and check who is whose parent and who outlives whom.
 */
#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/AppFeature.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/BootstrapContext.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro {

namespace {

Static<std::string> heard;

class Wallet final : public Object, public IDiDestroyedHandler {
 public:
  void OnDiDestroyed() override { *heard += "wallet ended "; }
};

class Label final : public Component {
 public:
  // Writes the object's name when it is injected, with a question mark if the container had no
  // Wallet. "a? " thus means injected, but without a wallet.
  void OnInjected() override { *heard += Owner()->Name() + (wallet ? " " : "? "); }
  Inject<Wallet> wallet{optional};
};

// Records its injection and its installation separately, so that tests can see whether both
// happened, and in which order.
class SongInstaller final : public DiEngineInstaller {
 public:
  void OnInjected() override { *heard += "injected "; }
  void InstallTo(DiEngineContainer& container) override {
    *heard += "installed ";
    container.Bind<Wallet>();
  }
};

Label* AddLabel(const char* name, SceneObject* parent = nullptr) {
  return SceneObject::Create(name, parent ? parent->Transform() : nullptr)->AddComponent<Label>();
}

// Takes a plain function pointer, so the lambdas passed to it cannot capture anything.
Ref<IDiInstaller> Installer(void (*install)(DiEngineContainer&)) {
  return New<DiInstallerCallback>(Callback<DiEngineContainer&>(install));
}

class Endless final : public Object {
 public:
  Task<> Count() {
    // Counts the frames that it has waited for. It has no end of its own, so only its runner can
    // stop it.
    for (;; ++frames) co_await NextFrame();
  }
  int frames = 0;
};

}  // namespace

TEST(DiContext, WiresItsSceneButForWhatBelongsToOtherContexts) {
  SceneObject* root = SceneObject::Create("root");
  AddLabel("a", root);
  SceneObject* inner = AddLabel("b", root)->Owner().get();
  AddLabel("b's", inner);
  // With its own context, this object is no longer part of the outer one. Neither "b" nor "b's"
  // may be injected by the context of root.
  inner->AddComponent<DiContext>();
  AddLabel("elsewhere");
  EXPECT_EQ(*heard, "") << "a plain context injects nothing but its services";

  auto* setup = SceneObject::Create("setup", root->Transform());
  // The installer below sits on an inactive object, to show that the context injects inactive
  // objects too.
  setup->SetActive(false);
  setup->AddComponent<SongInstaller>();
  auto* context = root->AddComponent<DiSceneContext>();
  // "elsewhere" is not below root, yet it belongs to the same scene and is injected. The installer
  // is injected like other components but not run, as the context does not list it. So there is no
  // Wallet, and both labels show a question mark.
  EXPECT_EQ(*heard, "a? injected elsewhere? ");
  EXPECT_EQ(DiSceneContext::Current->get(), context);
  EXPECT_THROW(context->Container()->InjectGameObject(root, /*includeInactive=*/true), InjectFailureException);
}

TEST(DiContext, FillsItsContainerFirstAndEndsItWithItsObject) {
  AppFeature::RegisterTypes();
  RegisterComponents<Label, SongInstaller>();
  std::vector<TemplateProblem> problems;
  // Label, installer and context share one object, and the context lists that object as the source
  // of its installer. Reading the template must not run any of them: the text would otherwise not
  // begin with "loaded".
  SceneObject* song = ObjectTemplate::Read(
      R"({"name": "song", "components": [
      {"type": "Label"}, {"type": "SongInstaller"}, {"type": "DiSceneContext", "fields": {"_installers": ["@."]}}]})",
      "song", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  *DiSceneContext::SceneLoadedCallback = [](DiSceneContext*) { *heard += "loaded "; };
  auto* context = Instantiate(*song)->GetComponent<DiSceneContext>();
  // The installer is injected and run before the label is, so the label finds the Wallet and has
  // no question mark.
  EXPECT_EQ(*heard, "loaded injected installed song ") << "the installer is not injected again";
  EXPECT_FALSE(*DiSceneContext::SceneLoadedCallback) << "only once";

  Ref<Wallet> wallet = context->Container()->Resolve<Wallet>();
  Signal<> paid;
  // The listener is tied to the wallet. When the wallet has ended, the signal must skip it, so
  // "paid" is not heard below.
  paid.Add({wallet, [] { *heard += "paid "; }});
  heard->clear();
  // Destroy takes effect during the next frame, so the Tick is needed before the result can be
  // checked.
  Destroy(context->Owner());
  FrameLoop::Tick(0.1f);
  paid.Dispatch();
  EXPECT_EQ(*heard, "wallet ended ");
  EXPECT_FALSE(wallet);
}

TEST(DiContext, PutsComponentsOnItsObjectAndGivesServicesTheirTurn) {
  class Clock final : public Object, public IUpdatableBehaviour {
   public:
    void Update() override {
      *heard += "tick ";
      // Removes itself while the updater is calling it, which the updater must bear. Of the three
      // frames below, the third therefore adds no "tick".
      if (++ticks == 2) updater->RemoveUpdatable(this);
    }
    void OnInjected() override {
      updater->AddUpdatable(this);
      updater->AddUpdatable(this);  // added twice, but it must be updated only once
    }
    Inject<IDiUpdater> updater;
    int ticks = 0;
  };
  auto* context = DiContext::Create<DiContext>(
      "", {Installer([](DiEngineContainer& container) {
        container.Bind<IDiUpdater>().From<DiEngineBehaviour>().And<IDiLateUpdater>();
        container.Bind<Clock>();
        // Puts the label on a new object named "HUD" below the context's object. A Wallet is not
        // bound here, hence "HUD? " in the result.
        AsNewChildGameObject(container.Bind<Label>(), "HUD");
      })});
  EXPECT_EQ(context->Name(), "DiContext");
  EXPECT_TRUE(context->GetComponent<DiEngineBehaviour>());
  EXPECT_EQ(context->Container()->Resolve<Label>()->Owner()->Parent(), context->Owner().get());
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_EQ(*heard, "HUD? tick tick ");
}

TEST(DiContext, GivesNoServiceATurnAfterItsEnd) {
  struct Service : Object, IUpdatableBehaviour {
    void OnInjected() override { updater->AddUpdatable(this); }
    Inject<IDiUpdater> updater;
  };
  struct Restart final : Service {
    void Update() override {
      *heard += "restart ";
      // Destroys the context, and with it the updater, in the middle of the updater's own round.
      DestroyImmediate((*DiSceneContext::Current)->Owner());
    }
  };
  struct Shop final : Service {
    void Update() override { *heard += "shop "; }
  };
  DiContext::Create<DiSceneContext>(
      "session", {Installer([](DiEngineContainer& container) {
        container.Bind<IDiUpdater>().From<DiEngineBehaviour>();
        // Bound before Shop and so updated first. In the other order, Shop would get its turn
        // before the context ends, and the test would prove nothing.
        container.Bind<Restart>();
        container.Bind<Shop>();
      })});
  // The first frame shows that Shop is skipped in the same round, the second that the destroyed
  // updater does not run again.
  for (int frame = 0; frame < 2; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_EQ(*heard, "restart ");
}

class AppLifeTest : public testing::Test {
 protected:
  void SetUp() override {
    setup = SceneObject::Create("setup")->AddComponent<AppLifeCycleSetup>();
    // Gives the contexts this setup in place of one from the resources. Its installers are null
    // until a test fills them in.
    AppLifeCycleSetup::SetResourceInstance(setup);
  }
  AppLifeCycleSetup* setup = nullptr;
};

TEST_F(AppLifeTest, EachLevelStandsBelowTheOneBefore) {
  // Must be set before the first AppContext::Instance, which looks at this field to decide whether
  // the app gets a parent.
  setup->BootstrapInstaller = SceneObject::Create("bootstrap")->AddComponent<SongInstaller>();
  AppContext& app = AppContext::Instance();
  EXPECT_EQ(app.Container()->Parent(), BootstrapContext::Instance().Container());
  // A song needs a session, and none exists yet.
  EXPECT_THROW(GameSceneContext::Create("song", nullptr), InvalidOperationError);
  // Without a login context, the session stands directly below the app.
  SessionContext& early = SessionContext::Create(nullptr);
  EXPECT_EQ(early.Container()->Parent(), app.Container());
  EXPECT_THROW(SessionContext::Create(nullptr), InvalidOperationError);
  // Makes room for the next session, because two cannot exist at once. It is immediate, as no
  // frame runs before the next Create.
  DestroyImmediate(early.Owner());

  // Created before the session, so that the session takes it as its parent instead of the app.
  LoginContext& login = LoginContext::Create(nullptr);
  SessionContext& session = SessionContext::Create(nullptr);
  GameSceneContext& song = GameSceneContext::Create("song", nullptr);
  EXPECT_EQ(session.Container()->Parent(), login.Container());
  // The login context has no runner of its own, so the lookup climbs to the app. The song has one,
  // which hides the app's under the shared name but not under AppCoroutineRunner.
  EXPECT_EQ(login.Container()->Resolve<ICoroutineRunner>(), app.GetComponent<EngineAppCoroutineRunner>());
  EXPECT_EQ(song.Container()->Resolve<ICoroutineRunner>(), song.GetComponent<EngineSceneCoroutineRunner>());
  EXPECT_EQ(song.Container()->Resolve<AppCoroutineRunner>(), app.GetComponent<EngineAppCoroutineRunner>());
  // The bootstrap installer bound the Wallet, so this lookup climbs through the whole chain.
  EXPECT_TRUE(song.Container()->Resolve<Wallet>());

  // The session is kept through the change of scene, but the song's context is destroyed with the
  // old one.
  SceneManager::LoadScene("menu");
  FrameLoop::Tick(0.1f);
  EXPECT_TRUE(SessionContext::Exists());
  EXPECT_FALSE(DiSceneContext::Exists()) << "goes with its scene";
}

TEST_F(AppLifeTest, TheTasksOfASessionEndWithIt) {
  SessionContext& session = SessionContext::Create(nullptr);
  auto endless = New<Endless>();
  session.Container()->Resolve<SessionCoroutineRunner>()->StartCoroutine(endless->Count());
  FrameLoop::Tick(0.1f);
  Destroy(session.Owner());
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.1f);
  // Four frames run in all, but the count stops at 2. The task still gets the frame in which
  // Destroy takes effect, and none after it.
  EXPECT_EQ(endless->frames, 2);
  // The ended session has given up its place, or Create would throw as it does for a second
  // session.
  EXPECT_NO_THROW(SessionContext::Create(nullptr));
}

}  // namespace lumaro
