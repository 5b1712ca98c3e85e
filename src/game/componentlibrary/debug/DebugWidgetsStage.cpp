#include "engine/stage/Stage.h"
#include "game/componentlibrary/debug/DebugOverlayScreenElement.h"
#include "game/componentlibrary/debug/DebugSongListEqualizer.h"
#include "game/componentlibrary/debug/FlyingCurrenciesTestScreen.h"
#include "game/rhythmgame/equaliser/MusicEQController.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

namespace {

// Always sends the same values to its listener.
class SteadyEqualiser final : public Object, public IMusicEQController {
 public:
  void AddListener(int numBars, IMusicEQChangeListener* callback) override {
    listener = callback;
    values.assign(static_cast<std::size_t>(numBars), 0.5f);
  }
  void RemoveListener(int, IMusicEQChangeListener*) override { listener = nullptr; }
  void SetEQShouldBeActive(bool) override {}
  void GenerateFakeData() override {
    if (listener) listener->MusicEQChanged(values);
  }

 private:
  IMusicEQChangeListener* listener = nullptr;
  std::vector<float> values;
};

void ProvideDebugWidgets() {
  UseWidgets();
  RegisterComponents<DebugSongListEqualizer, DebugOverlayScreenTextElement, FlyingCurrenciesTestScreen>();
}

}  // namespace

static const AddStage equaliser("debug equaliser", [](Stage& stage) {
  ProvideDebugWidgets();
  const Ref<SteadyEqualiser> music = New<SteadyEqualiser>();
  stage.Services().Bind<IMusicEQController>().FromInstance(music);
  auto* bars = stage.Show("Managed/devtools/DebugEqualiser")->GetComponent<DebugSongListEqualizer>();
  stage.Step("music", [=] { music->GenerateFakeData(); });
  stage.Expect(
      "32 bars are half full", [=] { return bars->Bars().size() == 32 && bars->Bars().back()->SizeDelta().y == 200; });
  stage.Step("8 bars", [=] { bars->numBars = 8; });
  stage.Expect("8 bars", [=] { return bars->Bars().size() == 8; });
  stage.Step("none", [=] { bars->numBars = -1; });
  stage.Expect("no bars", [=] { return bars->Bars().empty(); });
});

static const AddStage flock("debug flock", [](Stage& stage) {
  auto* screen = stage.Add<FlyingCurrenciesTestScreen>();
  stage.Step("a flock", [=] {
    auto* animator = SceneObject::Create("Flock", screen->Placement())->AddComponent<FlyingCurrenciesAnimator>();
    screen->ActiveCurrencyAnimator = animator;
  });
  stage.Expect("flies", [=] { return screen->Animating(); });
  stage.Step("reset", [=] { screen->Reset(); });
  stage.Expect("has gone", [=] { return !screen->Animating() && screen->Placement()->Children().empty(); });
});

static const AddStage text("debug text", [](Stage& stage) {
  ProvideDebugWidgets();
  auto* line = stage.Show("Managed/devtools/DebugText")->GetComponent<DebugOverlayScreenTextElement>();
  stage.Step("a text", [=] { line->Setup("frame 16.6 ms"); });
  stage.Expect("is shown", [=] { return line->GetComponent<SwayText>()->Text() == "frame 16.6 ms"; });
});

}  // namespace lumaro
