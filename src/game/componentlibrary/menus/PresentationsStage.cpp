#include "game/componentlibrary/menus/BeatmapLeaderboardScreenPlayerElement.h"
#include "game/componentlibrary/menus/ChestRewardElement.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/chain/GroupSteps.h"

namespace lumaro {

// A row of a leaderboard. Its animations move it, count its numbers and show its brag button.
static constexpr const char* kBoardRow = R"({"rect": {"sizeDelta": [460, 120]}, "components": [
  {"type": "Surface", "fields": {"kind": "Row"}}, {"type": "CanvasGroup"}, {"type": "MoveCurveCustomAction", "fields": {"target": "@.", "curve": {"keys": [{"time": 0, "value": 0}, {"time": 0.5, "value": 0.1}, {"time": 1, "value": 0}]}}},
  {"type": "BeatmapLeaderboardScreenPlayerElement", "fields": {
    "scoreLabel": "@Score", "rankLabel": "@Rank", "bragButton": "@Brag", "isPlayerObj": "@Own", "BraggedObject": "@Bragged", "canvasGroup": "@.",
    "animateScoreUp": "@CountScore", "animatePositionUp": "@Move", "animatePositionDown": "@Move", "animateEnableBrag": "@ShowBrag",
    "interpolateScoreUpAction": "@Score", "interpolateRankNumberAction": "@Rank", "moveCurveActions": ["@."]}}],
  "children": [
  {"name": "Rank", "use": "widgets/HeadText", "rect": {"anchoredPosition": [-150, 0, 0], "sizeDelta": [80, 80]},
   "components": [{"type": "InterpolateNumberCustomAction", "fields": {"text": "@Rank"}}]},
  {"name": "Score", "use": "widgets/LabelText", "rect": {"anchoredPosition": [0, 0, 0], "sizeDelta": [180, 80]},
   "components": [{"type": "InterpolateNumberCustomAction", "fields": {"text": "@Score"}}]},
  {"name": "Brag", "use": "widgets/RoundButton", "rect": {"anchoredPosition": [160, 0, 0], "sizeDelta": [100, 100]}, "set": {"Face": {"sign": "Send"}}},
  {"name": "Bragged", "rect": {"anchoredPosition": [160, 0, 0]}, "components": [{"type": "Icon", "fields": {"sign": "Check", "ink": "Good"}}]},
  {"name": "Own", "rect": {}},
  {"name": "CountScore", "components": [{"type": "MotionChainStep", "fields": {"animSequencer": "@CountScore"}}, {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
    "Steps": [{"Target": "@.", "Duration": 0.8, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@Score"]}}]}]}}]},
  {"name": "Move", "components": [{"type": "MotionChainStep", "fields": {"animSequencer": "@Move"}}, {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
    "Steps": [{"Target": "@.", "Duration": 0.8, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@Rank", "@."], "ease": {"Ease": "InOutSine"}}}]}]}}]},
  {"name": "ShowBrag", "components": [{"type": "MotionChainStep", "fields": {"animSequencer": "@ShowBrag", "activateOnPlay": ["@Brag"]}}, {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
    "Steps": [{"Target": "@Brag", "Duration": 0.3, "actions": [{"type": "UIAnimScaleAction", "fields": {"Ease": {"Ease": "OutBack"}}}]}]}}]}]})";

// A reward that flies out of the chest, and later jumps.
static constexpr const char* kReward = R"({"rect": {"sizeDelta": [190, 88]}, "components": [
  {"type": "ChestRewardElement", "fields": {"animateInStep": "@ComeIn", "rewardStep": "@Jump"}}], "children": [
  {"name": "ComeIn", "components": [{"type": "MotionChainStep", "fields": {"animSequencer": "@ComeIn"}}, {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
    "Steps": [{"Target": "@.", "Duration": 0.5, "actions": [{"type": "UIAnimScaleAction"}, {"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [0, -140, 0], "Ease": {"Ease": "OutBack"}}}]}]}}]},
  {"name": "Jump", "components": [{"type": "MotionChainStep", "fields": {"animSequencer": "@Jump"}}, {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
    "Steps": [{"Target": "@.", "Duration": 0.5, "actions": [{"type": "UIAnimPunchAction", "fields": {"Control": "Scale", "Amount": [0.4, 0.4, 0]}}]}]}}]}]})";

static const AddStage presentations("presentations for templates", [](Stage& stage) {
  UseTexts({});
  ObjectTemplate::Provide("stages/BoardRow", kBoardRow);
  ObjectTemplate::Provide("stages/ChestReward", kReward);
  SceneObject& page = ShowExhibits(
      stage,
      {{"BeatmapLeaderboardScreenPlayerElement",
        R"("components": [{"type": "FlowChain", "fields": {"steps": ["@Climb", "@Boast"]}}], "children": [
          {"name": "Upper", "rect": {"anchoredPosition": [0, 70, 0]}}, {"name": "Lower", "rect": {"anchoredPosition": [0, -70, 0]}},
          {"name": "Ann", "use": "stages/BoardRow", "rect": {"anchoredPosition": [0, 70, 0]}},
          {"name": "You", "use": "stages/BoardRow", "rect": {"anchoredPosition": [0, -70, 0]}, "set": {"Surface": {"kind": "SelectedRow"}}},
          {"name": "Climb", "components": [{"type": "ParallelChainStep"}]}, {"name": "Boast", "components": [{"type": "ParallelChainStep"}]}])"},
       {"ChestRewardElement", R"("components": [{"type": "FlowChain", "fields": {"steps": ["@All"]}}], "children": [
          {"name": "All", "components": [{"type": "GroupChainStep"}]},
          {"name": "Coins", "use": "stages/ChestReward", "rect": {"anchoredPosition": [-105, 80, 0]}, "children": [{"use": "widgets/CoinChip", "set": {"Face": {"text": "120"}}}]},
          {"name": "Gems", "use": "stages/ChestReward", "rect": {"anchoredPosition": [105, 80, 0]}, "children": [{"use": "widgets/GemChip", "set": {"Face": {"text": "5"}}}]},
          {"name": "Chest", "rect": {"anchoredPosition": [0, -60, 0]}, "components": [{"type": "Icon", "fields": {"sign": "Box", "ink": "Lamp", "size": 130}}]}])"}},
      /*height=*/300);

  using Row = BeatmapLeaderboardScreenPlayerElement;
  auto *ann = PartOf<Row>(page, "Ann"), *you = PartOf<Row>(page, "You");
  ann->Setup({.BeatmapScore = 700, .BeatmapRank = 0});
  you->Setup({.BeatmapScore = 500, .BeatmapRank = 1});
  stage.Wait(0.1f);
  stage.Step("a new score: the row climbs, and then it can brag", [=, &page] {
    auto *climb = PartOf<ParallelChainStep>(page, "Climb"), *boast = PartOf<ParallelChainStep>(page, "Boast");
    const Ref<Transform> upper = FindInChildren(page, "Upper")->Transform(),
                         lower = FindInChildren(page, "Lower")->Transform();
    you->AddScoreUpAnimation(*climb, 500, 900);
    you->AddMovePositionAnimation(*climb, lower, upper, 1, 0);
    ann->AddMovePositionAnimation(*climb, upper, lower, 0, 1);
    you->AddEnableBragAnimation(*boast);
    PartOf<FlowChain>(page, "BeatmapLeaderboardScreenPlayerElement")->Play();
  });
  stage.Wait(0.4f);
  const auto reads = [](Row* row, const char* label, const char* text) {
    return FindInChildren(*row->Owner(), label)->GetComponent<SwayText>()->Text() == text;
  };
  stage.Expect(
      "it is the first",
      [=] { return reads(you, "Score", "900") && reads(you, "Rank", "1") && reads(ann, "Rank", "2"); },
      /*withinSeconds=*/1);
  stage.Wait(0.5f);

  auto played = std::make_shared<std::string>();
  stage.Step("a chest opens: each reward comes, and then each jumps", [=, &page] {
    auto* chain = PartOf<GroupChainStep>(page, "All");
    const std::vector<ChestRewardElement*> rewards = page.GetComponentsInChildren<ChestRewardElement>();
    for (const ChestRewardElement* reward : rewards) reward->AddAnimateInToChain(*chain);
    for (const ChestRewardElement* reward : rewards) reward->AddRewardToChain(*chain);
    for (const Ref<BaseChainStep>& step : chain->steps)
      step->onStart.Add({step, [=] { *played += Concat(step->Owner()->Parent()->Name(), step->Name(), " "); }});
    PartOf<FlowChain>(page, "ChestRewardElement")->Play();
  });
  stage.Wait(0.7f);
  stage.Expect(
      "in this order", [=] { return *played == "CoinsComeIn GemsComeIn CoinsJump GemsJump "; }, /*withinSeconds=*/2);
  stage.Wait(0.2f);
});

}  // namespace lumaro
