/*
 * Plays a chain of ten steps against a small reward scene and acts as the player. ChainTemplate
 * turns kSteps into a column of labelled rows, one for each step, and appends the scene that the
 * steps point at with their "@Reward" paths. The stage registers types, provides the clip and
 * binds the services before it builds the page. It then gives the page's counter and coin to the
 * bar and adds the callbacks and the transaction, and only after that starts the chain, taps and
 * checks the result.
 */
#include "engine/assets/Animation.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/componentlibrary/motion/FurtherChainSteps.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/ICurrencyBar.h"
#include "logic/requirements/Conditions.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rules/RuleLists.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/shop.h"

namespace lumaro {

namespace {

// A bar with one counter. A coin flies into it before it counts.
class OneCoinBar final : public Object, public ICurrencyBar {
 public:
  // Both are set once the page is built. The methods below use them unchecked, so the chain must
  // not play before that.
  Ref<SceneObject> counter, coin;

  Task<> EnsureLoaded() override { return {}; }
  bool IsVisible() const override { return counter->ActiveSelf(); }
  void SetVisible(bool visible, bool) override { counter->SetActive(visible); }
  // The text changes when the coin lands, not when the flight starts. The one coin object is moved
  // to the source, shown for the flight and hidden again, ready for the next call.
  void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from,
                      Callback<> onComplete) override {
    coin->SetActive(true);
    coin->Transform()->SetPosition(from->Position());
    MoveTo(*coin->Transform(), counter->Transform()->Position(), /*seconds=*/0.7f)
        .OnComplete()
        .Add({this, [this, step, onComplete] {
                coin->SetActive(false);
                counter->GetComponent<Face>()->SetText(Concat(step->AmountAfter()));
                // Comes last, so that whoever waits for the update finds the new amount already
                // shown.
                onComplete();
              }});
  }
};

struct Content {
  // Declared first because the members below are created with it, and members are initialized in
  // the order of declaration.
  DrovikRoot root;
  Ptr<config::GameConfig> config = New<config::GameConfig>(root);
  Ptr<config::CurrencyDefinition> coins = New<config::CurrencyDefinition>(root);
  Content() {
    config->FtueConfig = New<config::FtueConfig>(root);
    // The same number as ToCurrencyStr in kSteps.
    coins->id = 1;
    config->Currencies.Add(coins);
  }
};

// The steps in their order, with their fields.
constexpr std::pair<const char*, const char*> kSteps[] = {
    {"UIAnimChainStep", R"("animSequencer": "@Reward/Appears")"},
    {"AnimationChainStep", R"("anim": "@Reward/Medal", "clip": "stages/Turn")"},
    {"UpdateCurrencyChainStep", R"("ToCurrencyStr": 1)"},
    {"WaitForSecondsChainStep", R"("Delay": 1.5, "skipMode": "SkipOnAnyInput", "skipChainOverride": "@Reward")"},
    {"ActionChainStep", ""},
    {"ToggleProxyChainStep", R"("StepToToggle": "@Reward/More")"},
    {"WaitForRandomSecondsChainStep", R"("DelayMin": 0.2, "DelayMax": 0.8)"},
    {"WaitOnButtonChainStep", R"("Buttons": ["@Reward/Go"], "activateOnPlay": ["@Reward/Go"])"},
    {"WaitOnUIButtonRedundantChainStep",
     R"("Button": "@Reward/Take", "activateOnPlay": ["@Reward/Take"], "deactivateOnPlay": ["@Reward/Go"])"},
    {"FlyingElementsChainStep", R"("From": "@Reward/Medal", "deactivateOnPlay": ["@Reward/Take"])"}};

// The reward that the chain presents, with an animation for the medal and one for the second star.
constexpr const char* kRewardScene =
    R"({"name": "Reward", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"preferredWidth": 900, "preferredHeight": 640}}, {"type": "SkipSongsOverride"}], "children": [
  {"name": "Counter", "use": "widgets/CoinChip", "active": false, "rect": {"anchoredPosition": [300, 260, 0]}, "set": {"Face": {"text": "100"}}},
  {"name": "Medal", "use": "widgets/Medal", "rect": {"anchoredPosition": [0, 80, 0]}, "set": {"Face": {"sign": "Star"}}, "components": [{"type": "CanvasGroup"}, {"type": "Animation"}]},
  {"name": "Second", "use": "widgets/StarChip", "rect": {"anchoredPosition": [260, 80, 0]}, "set": {"Face": {"text": "1"}}, "components": [{"type": "CanvasGroup"}]},
  {"name": "Title", "use": "widgets/HeadText", "rect": {"sizeDelta": [800, 80], "anchoredPosition": [0, -80, 0]}, "set": {"SwayText": {"alignment": "Center"}}},
  {"name": "Go", "use": "widgets/LitButton", "active": false, "rect": {"anchoredPosition": [0, -220, 0]}, "set": {"Face": {"text": "Continue"}}},
  {"name": "Take", "active": false, "rect": {"sizeDelta": [360, 132], "anchoredPosition": [0, -220, 0]}, "components": [{"type": "Surface", "fields": {"kind": "Raised"}}, {"type": "Button"}],
   "children": [{"use": "widgets/LabelText", "rect": {"sizeDelta": [300, 80]}, "set": {"SwayText": {"text": "Take it", "alignment": "Center"}}}]},
  {"name": "Coin", "use": "widgets/CoinChip", "active": false, "set": {"Face": {"text": "25"}}},
  {"name": "Appears", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [{"Target": "@Reward/Medal", "Duration": 0.5,
     "actions": [{"type": "UIAnimFadeAction"}, {"type": "UIAnimScaleAction", "fields": {"Ease": {"Ease": "OutBack"}}}]}]}}]},
  {"name": "Follows", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [{"Target": "@Reward/Second", "Duration": 0.5,
     "actions": [{"type": "UIAnimFadeAction"}, {"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [-260, 0, 0]}}]}]}}]},
  {"name": "More", "components": [{"type": "UIAnimChainStep", "fields": {"animSequencer": "@Reward/Follows"}}]}]})";

// Writes each step twice: as a path in the chain's list and as a row with the component. The first
// entry gives "@Chain/UIAnimChainStep" and a row of that name, so the order of kSteps sets both
// the list and the layout.
std::string ChainTemplate() {
  std::string order, rows;
  for (const auto& [type, fields] : kSteps) {
    const char* comma = order.empty() ? "" : ", ";
    order += Concat(comma, "\"@Chain/", type, "\"");
    rows += Concat(
        comma, R"({"name": ")", type, R"(", "use": "widgets/LabelText", "set": {"SwayText": {"text": ")", type,
        R"("}}, "components": [{"type": "CanvasGroup"}, {"type": ")", type, R"(", "fields": {)", fields, "}}]}");
  }
  return Concat(
      R"({"name": "Chain", "use": "widgets/Column", "set": {"VerticalLayoutGroup": {"spacing": 16, "expandWidth": false}}, "components": [{"type": "SequenceChain", "fields": {"steps": [)",
      order, R"(]}}], "children": [)", rows, "]}, ", kRewardScene);
}

}  // namespace

static const AddStage chains("chain steps for templates", [](Stage& stage) {
  UseTexts({});
  ComponentLibraryFeature::RegisterTypes();
  UiFeature::RegisterTypes();
  const Ref<AnimationClip> turn = New<AnimationClip>();
  turn->length = 0.8f;
  // The last key is at 0.8 seconds, the length of the clip, so that one play covers the whole way
  // from 0 to 360.
  turn->tracks = {{"", AnimationClip::Value::TurnZ, {{{0, 0}, {0.8f, 360}}}}};
  Resources::Provide("stages/Turn", turn);
  static Static<Content> content;
  const auto bar = New<OneCoinBar>();
  DiContainer& services = stage.Services();
  services.Bind<config::GameConfig>().FromInstance(content->config);
  services.Bind<logic::Conditions>().FromInstance(logic::ListConditions());
  services.Bind<logic::Requirements>();
  services.Bind<ICurrencyBar>().FromInstance(bar);

  SceneObject& page = ShowWidgets(stage, ChainTemplate());
  bar->counter = FindInChildren(page, "Counter");
  bar->coin = FindInChildren(page, "Coin");
  auto* chain = PartOf<FlowChain>(page, "Chain");
  // A row is faint at 0.35 before its step, fully opaque during it and at 0.7 afterwards.
  for (const Ref<BaseChainStep>& step : chain->steps) {
    auto* row = step->GetComponent<CanvasGroup>();
    row->SetAlpha(0.35f);
    step->onStart.Add({row, [row] { row->SetAlpha(1); }});
    step->onFinish.Add({row, [row] { row->SetAlpha(0.7f); }});
  }
  auto* title = PartOf<SwayText>(page, "Title");
  PartOf<ActionChainStep>(page, "ActionChainStep")->Action = {
      title, [=] {
        title->SetText("Well played");
        bar->SetVisible(false, /*instant=*/true);
      }};
  // The proxy points at More, which is not in the chain's own list and has a step for the Follows
  // animation.
  PartOf<ToggleProxyChainStep>(page, "ToggleProxyChainStep")->SetIsOn(true);
  // The counter starts at 100 and 25 are added, which is where the 125 in the last check comes
  // from.
  PartOf<FlyingElementsChainStep>(page, "FlyingElementsChainStep")
      ->Setup(New<logic::CurrencyTransactionStep>(*content->coins, 25, 100));

  // Rows are named after their step type, so the name tells which step is active. There may be no
  // active step, hence the first test.
  auto plays = [chain](const char* step) { return chain->ActiveStep() && chain->ActiveStep()->Name() == step; };
  stage.Step("the reward is presented", [=] { chain->Play(); });
  stage.Expect("the counter appears", [=] { return bar->IsVisible(); }, /*withinSeconds=*/2);
  stage.Expect("the chain waits", [=] { return plays("WaitForSecondsChainStep"); }, /*withinSeconds=*/0.5f);
  stage.Wait(0.5f);
  // About 0.5 of the 1.5 seconds have passed here. The delay alone would last about another
  // second, so an end within 0.1 seconds must come from the tap.
  stage.Tap(bar->counter);
  stage.Expect("a touch skips this", [=] { return !plays("WaitForSecondsChainStep"); }, /*withinSeconds=*/0.1f);
  // The Follows animation takes 0.5 seconds and the random wait at most 0.8, together 1.3, which
  // leaves room within the limit of 2.
  stage.Expect("it waits for the player", [=] { return plays("WaitOnButtonChainStep"); }, /*withinSeconds=*/2);
  stage.Wait(0.3f);
  // Go and Take start inactive and lie at the same place. The steps switch them on in turn, and
  // the step for Take switches Go off.
  stage.Tap(FindInChildren(page, "Go"));
  stage.Wait(0.3f);
  stage.Tap(FindInChildren(page, "Take"));
  // The flight takes 0.7 seconds and the text changes only on landing, so the limit must stay
  // above that.
  stage.Expect(
      "the coins have arrived",
      [=] { return !chain->IsPlaying() && Says(bar->counter->GetComponent<Face>()) == "125"; },
      /*withinSeconds=*/2);
});

}  // namespace lumaro
