#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/gameplay.h"

namespace lumaro {

class LiveOpsLeaderboardEventsClient;
namespace logic {
class LiveOpsLeaderboardEvent;
class SkillRatingCalculator;
}  // namespace logic

// The contest that runs: where the player stands in it, the skill by which rooms are chosen, and the scores that the
// made-up opponents will reach.
class QAOverlayLeaderboardEventElement final : public QAOverlayElement {
 public:
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { UpdateState(); }

 private:
  Ref<logic::LiveOpsLeaderboardEvent> FindEvent() const;  // anew at each use: an event ends when its time has come
  const std::vector<Ptr<config::SongDifficulty>>& Difficulties();
  void UpdateState();
  std::string DescribeLeaderboard(logic::LiveOpsLeaderboardEvent& event) const;
  void OnSetSkillBtnClicked(const config::SongDifficulty& difficulty);
  void OnSetScoreBtnClicked();
  void OnPrintBotScoresClicked();
  void OnSetNextSpinGrandPrize();
  void Flush();

  Inject<LiveOpsLeaderboardEventsClient> leaderboardEventsClient;
  Inject<logic::SkillRatingCalculator> skillRatingCalculator;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::VexorPlayerData> playerData;

  std::vector<Ptr<config::SongDifficulty>> difficulties;
  Ref<Label> activeTxt, skillsTxt, botScoresTxt;
  Ref<InputField> skillInputField, scoreInputField;
  Ref<SceneObject> whileActive, whileJoined;  // rows that need an event, and a room of it

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
