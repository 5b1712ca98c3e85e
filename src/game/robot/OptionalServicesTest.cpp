#include <set>

#include "core/injection/DiSettings.h"
#include "engine/app/FrameTurns.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/ScreenManager.h"

// Many injected services are optional, so that a class also works on a stage or in a test. This test finds services
// that the real game should bind but does not.
namespace lumaro {

namespace {

// These services are missing on purpose.
const struct {
  std::string_view service, context, why;
} kLeftOut[] = {
    {"PrefabsScene", "SessionContext", "only the menus have a scene with screens in it"},
    {"PrefabsScene", "RhythmGame", "likewise"},
    {"BaseNoxSocial<lumaro::NoxSocialUser>", "SessionContext",
     "no sign-in that the game offers knows the player's friends"},
    {"VisualizerIntensityMonitor", "RhythmGame", "only for those who write beatmaps"},
    {"IReaperGameController", "RhythmGame", "likewise"},
    {"GameSetup", "FrontEnd", "the menus use the materials of the track without a song"},
    {"GameInteractionData", "FrontEnd", "likewise"},
    {"TouchBugDataRecorder", "RhythmGame", "a feature flag switches it on, to hunt lost touches"}};

// Checks every object into which a session, its menus or its songs inject services.
class MissingServices final : public Object {
 public:
  std::set<std::string> Found;  // "FriendsOfPlay in RhythmGame, for LumaroRhythmGameFlowListener"
  std::set<std::string> Contexts;

  void Watch() {
    DiSettings::Default()->AddPreInjectHook(
        {this, [this](DiContainer& container, Object& target) {
           if (container.BindingExists<FtueTriggersSystem>()) injected.push_back({&target, container.Name});
           return false;
         }});
    FrameTurns::At(Turn::Layout).Add(this, &MissingServices::Look);
  }

 private:
  struct Injected {
    Weak<Object> object;
    std::string context;
  };

  void Look() {
    for (const auto& [object, context] : std::exchange(injected, {})) {
      if (!object) continue;
      Contexts.insert(context);
      const Type type = object->GetLife().Type();
      for (const InjectSlot& slot : type->injectSlots) {
        const std::string service(ShortName(slot.type));
        if (slot.optional && !IsSet(*object, slot) && !IsLeftOut(service, context))
          Found.insert(Concat(service, " in ", context, ", for ", ShortName(type->key)));
      }
    }
  }
  // Works for every T, because all Inject<T> have the same memory layout.
  static bool IsSet(const Object& object, const InjectSlot& slot) {
    return bool(*reinterpret_cast<const Inject<Object>*>(
        static_cast<const char*>(dynamic_cast<const void*>(&object)) + slot.offset));
  }
  static bool IsLeftOut(const std::string& service, const std::string& context) {
    return std::ranges::any_of(
        kLeftOut, [&](const auto& known) { return known.service == service && known.context == context; });
  }

  std::vector<Injected> injected;  // objects of this frame
};

class OptionalServices : public GameTest {
 protected:
  void SetUp() override {
    missing->Watch();
    GameTest::SetUp();
  }
  const Ref<MissingServices> missing = New<MissingServices>();
};

TEST_F(OptionalServices, AreAllThereInTheMenusAndInASong) {
  for (const char* tab : {"Songs", "Shop", "Events", "Friends", "Play"}) Tap(Concat("Tabs/", tab), 2);
  Tap("Page/Play");
  auto game = [] {
    return *DiSceneContext::Current ? (*DiSceneContext::Current)->Container()->Resolve<GameController>() : nullptr;
  };
  ASSERT_TRUE(Until([&] { return game() && game()->CurrentState() == GameController::StateType::Playing; }));
  Ask<ScreenManager>().RequestScreen<RhythmGameContinueScreen>({});
  Wait(5);  // until the first notes are on the track

  EXPECT_EQ(missing->Contexts.size(), 3u) << "session, menus and song";
  for (const std::string& service : missing->Found) ADD_FAILURE() << "Nobody binds " << service;
}

}  // namespace

}  // namespace lumaro
