#include "core/tasks/TaskRunner.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/componentlibrary/debug/DebugOverlayScreenElement.h"
#include "game/componentlibrary/debug/DebugSongListEqualizer.h"
#include "game/componentlibrary/debug/FlyingCurrenciesTestScreen.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/ui/currency/PurseForTests.h"

namespace lumaro {

namespace {

// Sends the same values to its listener: a hill.
class SteadyEqualiser final : public Object, public IMusicEQController {
 public:
  void AddListener(int numBars, IMusicEQChangeListener* callback) override {
    listener = callback;
    values.clear();
    for (int bar = 0; bar < numBars; ++bar)
      values.push_back(
          std::sin(std::numbers::pi_v<float> * (static_cast<float>(bar) + 0.5f) / static_cast<float>(numBars)));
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

}  // namespace

static const AddStage debugWidgets("debug widgets for templates", [](Stage& stage) {
  static Static<Purse> purse;
  const Ref<SteadyEqualiser> music = New<SteadyEqualiser>();
  DiContainer& services = stage.Services();
  services.Bind<IMusicEQController>().FromInstance(music);
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<DrovikAssetLoader>().FromInstance(purse->CreateLoader());
  services.Bind<VantorPooling>();
  SceneObject& page = ShowExhibits(
      stage,
      {{"DebugSongListEqualizer",
        R"("children": [{"name": "Equaliser", "use": "Managed/devtools/DebugEqualiser", "rect": {"sizeDelta": [440, 240]}}])"},
       {"DebugOverlayScreenTextElement",
        R"("children": [{"name": "Line", "use": "Managed/devtools/DebugText", "rect": {"sizeDelta": [300, 60]}}])"},
       {"FlyingCurrenciesTestScreen",
        R"("components": [{"type": "FlyingCurrenciesTestScreen", "fields": {"start": "@Start", "end": "@End"}}], "children": [
          {"name": "Start", "rect": {"anchoredPosition": [-180, -40, 0], "sizeDelta": [90, 90]}, "components": [{"type": "Icon", "fields": {"sign": "Box", "ink": "Lamp", "size": 90}}]},
          {"name": "End", "rect": {"anchoredPosition": [180, 40, 0], "sizeDelta": [90, 90]}, "components": [{"type": "Icon", "fields": {"sign": "Coin", "ink": "Own", "size": 90}}]}])"}},
      /*height=*/260);

  auto* bars = PartOf<DebugSongListEqualizer>(page, "Equaliser");
  stage.Step("8 bars", [=] { bars->numBars = 8; });
  stage.Step("music", [=] { music->GenerateFakeData(); });
  stage.Expect("8 bars show it", [=] { return bars->Bars().size() == 8 && bars->Bars()[4]->SizeDelta().y > 200; });
  stage.Step("none", [=] { bars->numBars = -1; });
  stage.Expect("no bars", [=] { return bars->Bars().empty(); });
  stage.Step("32 bars", [=] { bars->numBars = 32; });
  stage.Step("music", [=] { music->GenerateFakeData(); });

  auto* line = PartOf<DebugOverlayScreenTextElement>(page, "Line");
  stage.Step("a text", [=] { line->Setup("frame 16.6 ms"); });
  stage.Expect("is shown", [=] { return line->GetComponent<SwayText>()->Text() == "frame 16.6 ms"; });

  auto* screen = PartOf<FlyingCurrenciesTestScreen>(page, "FlyingCurrenciesTestScreen");
  config::FlyingCurrencyDefinition* coins = purse->currencies->SoftCurrencyDefinition()->flyingCurrenciesMediumPile();
  stage.Step("coins are loaded", [=, &services] {
    services.Resolve<VantorPooling>()->PrePool<FlyingCurrencyElement>(coins->ElementPrefab(), 5);
  });
  stage.Wait(0.2f);
  const auto fly = [=, &services] {
    auto* flock =
        Instantiate(
            *services.Resolve<DiInjector>(), Resources::Load<SceneObject>("Managed/flocks/Flock"), screen->Placement())
            ->GetComponent<FlyingCurrenciesAnimator>();
    screen->ActiveCurrencyAnimator = flock;
    if (flock->Setup({.FlyingCurrencyDefinition = coins, .Source = screen->start, .Destination = screen->end}, 1))
      flock->StartCoroutine(flock->PlayCoroutine());
  };
  stage.Step("coins fly", fly);
  stage.Wait(0.6f);
  stage.Expect(
      "they are on their way", [=] { return screen->Animating() && screen->ActiveCurrencyAnimator->HasLeft(); });
  stage.Step("reset", [=] { screen->Reset(); });
  stage.Expect("they have gone", [=] { return !screen->Animating() && screen->Placement()->ChildCount() == 2; });
  stage.Step("and again", fly);
});

}  // namespace lumaro
