/*
 * Tests the source of UI touches without an InputController: the test creates it through the
 * factory, ticks it by hand and swipes over its capturer.
 */
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/input/InputControllerFactory.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

// Acts as both listener and provider of touch objects. It returns the same finger for any id,
// which is enough for one swipe.
class Heard final : public Object, public iInputControllerImplementationListener, public iTouchInputProvider {
 public:
  std::string Story;
  TouchInput& GetTouchInput(int) override { return *finger; }
  void OnTouchStart(TouchInput&) override { Story += "down"; }
  void OnDragStart(TouchInput&) override {}
  void OnDragUpdate(TouchInput&) override {}
  void OnDragEnd(TouchInput&) override {}
  void OnTouchEnd(TouchInput& touch) override {
    // The distance is rounded, so small float errors in the position don't change the text.
    Story += Concat(", up after ", std::lround(touch.LastPosition.x - touch.StartPosition.x));
  }

 private:
  const Ref<TouchInput> finger = New<TouchInput>(0);
};

using TouchesOfTheUI = GameTest;

TEST_F(TouchesOfTheUI, ComeOnlyWhileSomebodyListens) {
  // Must be set before Create, which reads the name.
  Ask<DeveloperSettings>().OverrideInputImplementationName.SetValue("EngineUI");
  const Ref<iInputControllerImplementation> source = Ask<DiContainer>().Create<InputControllerFactory>()->Create();
  const auto heard = New<Heard>();
  source->SetListener(heard.get());
  source->SetTouchInputProvider(heard.get());
  source->StartImplementation();
  Wait(0.1f);
  Swipe(*FindAll("Input UI Touch Capturer").at(0), {100, 0}, 0.1f);
  // The swipe waits in the capturer until this call delivers it.
  source->Tick();
  EXPECT_EQ(heard->Story, "down, up after 100");

  source->StopImplementation();
  Wait(0.1f);
  EXPECT_TRUE(FindAll("Input UI Touch Capturer").empty()) << "it would take the touches of the menus";
}

}  // namespace

}  // namespace lumaro
