#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

class LiveOpsLeaderboardEventsClient;
namespace logic {
class LiveOpsLeaderboardEvent;
class SkillRatingCalculator;
}  // namespace logic

// Shows the current leaderboard event: the player's position, the skill that decides who the opponents are, and the
// final scores of the bots.
class QAOverlayLeaderboardEventElement final : public QAOverlayElement {
 public:
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { UpdateState(); }

 private:
  // Call this for each use, because an event can end at any time.
  Ref<logic::LiveOpsLeaderboardEvent> FindEvent() const;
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
  Inject<sharedlang::LangConfig> langConfig;

  std::vector<Ptr<config::SongDifficulty>> difficulties;
  Ref<Label> activeTxt, skillsTxt, botScoresTxt;
  Ref<InputField> skillInputField, scoreInputField;
  // Rows for an active event, and rows for an event that the player has joined.
  Ref<SceneObject> whileActive, whileJoined;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
