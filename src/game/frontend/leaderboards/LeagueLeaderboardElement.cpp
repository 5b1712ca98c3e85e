#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/tween/Tweens.h"
#include "game/config/Config.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/songinfo/grades/GradeSummaryElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "game/ui/widgets/Words.h"
#include "logic/campaign/grades/GradingSystem.h"

namespace lumaro {

static constexpr const char* kDash = "rank-not-set-dash";

void LeagueLeaderboardElement::OnInjected() {
  friendNudgeSentReceiver->Add(this, &LeagueLeaderboardElement::OnNudgeSent);
  if (bragButton) bragButton->AddListener({this, [this] { Tell(&LeagueLeaderboardListData::OnBragSelected); }});
  if (viewProfileButton)
    viewProfileButton->AddListener({this, [this] { Tell(&LeagueLeaderboardListData::OnViewProfileSelected); }});
}

void LeagueLeaderboardElement::Tell(Callback<SocialPlayer&> LeagueLeaderboardListData::* listener) const {
  if (Config() && Config()->Player() && Config().get()->*listener) (Config().get()->*listener)(*Config()->Player());
}

void LeagueLeaderboardElement::OnNudgeSent(const FriendNudgeSent& sent) {
  if (!Config() || Config()->Player() != sent.Target.get()) return;
  Config()->AlreadyBraggedTo = true;
  Config()->CanBragTo = false;
  Refresh();
}

// ---- Drawing

void LeagueLeaderboardElement::Refresh() {
  if (!Config()) return;
  const LeagueLeaderboardListData& row = *Config();
  SetStates(row);
  if (viewProfileButton)
    viewProfileButton->SetInteractable(profileStatsDataProvider->PlayerViewingEnabled() && row.OnViewProfileSelected);
  if (pointsLabel)
    pointsLabel->SetLoc(SwayLang::GetTranslator("league-leaderboard-element-points").Bind("points", row.Points));
  if (rewardsLabel) rewardsLabel->SetLoc(row.StarsRewards);
  if (row.ShowGrades) ShowGrades(row);
  if (!row.Data->Loaded || !row.Player()) return;
  profileElement->Setup(row.Player());
  ShowNumbers(row);
  if (row.CustomDrawer) row.CustomDrawer->SetupVisuals(*this);
}

void LeagueLeaderboardElement::SetStates(const LeagueLeaderboardListData& row) {
  using State = LeagueLeaderboardElementState::State;
  using enum State;
  const std::pair<State, bool> states[] = {
      {IsLoading, !row.Data->Loaded || !row.Player()},
      {IsUserEntry, row.IsUser},
      {CanBrag, row.CanBragTo},
      {AlreadyBragged, row.AlreadyBraggedTo},
      {RankedUp, row.RankedUp},
      {RankedDown, row.RankedDown},
      {ShowPercentile, row.ShowPercentile},
      {ShowScore, row.ShowScore},
      {ShowPoints, row.ShowPoints && row.Points > 0},
      {ShowReward, row.ShowRewards && row.StarsRewards > 0},
      {ShowBeatmapRanks, row.ShowBeatmapRanks},
      {ShowTotalStars, !row.ShowBeatmapRanks},
      {IsShowdown, row.IsShowdown},
      {BragBackground, row.CanBragTo || row.AlreadyBraggedTo},
      {State::ShowGrades, row.ShowGrades}};
  for (const auto& [which, on] : states) state->SetStateActive(which, on);
}

void LeagueLeaderboardElement::ShowGrades(const LeagueLeaderboardListData& row) {
  const std::vector<config::Grade*>& ascending = gradingSystem->GetSortedGradesAscending(row.BeatmapType);
  for (int place = static_cast<int>(ascending.size()); const Ref<GradeSummaryEntry>& entry : grades) {
    config::Grade* grade = GetSafe(ascending, --place);
    const int count = row.Player() ? row.Player()->GradeCount(grade) : 0;
    entry->Show(count > 0);
    if (count > 0) entry->Setup(grade, count);
  }
}

void LeagueLeaderboardElement::ShowNumbers(const LeagueLeaderboardListData& row) {
  const bool isRanked = !row.ShowScore || row.Score() > 0;
  if (isRanked) positionLabel->SetLoc(row.Position());
  else positionLabel->SetLoc(kDash);
  ShowPodium(isRanked ? row.Position() : 0);
  scoreLabel->SetLoc(row.Score());
  if (!percentileLabel) return;
  if (row.Data->Percentile < 1) percentileLabel->SetLoc(kDash);
  else
    percentileLabel->SetLoc(
        SwayLang::GetTranslator("league-leaderboard-element-percent").Bind("percent", row.Data->Percentile));
}

void LeagueLeaderboardElement::ShowPodium(int position) {
  if (!podium) return;
  constexpr Ink kMetals[] = {Ink::Lamp, Ink::Chalk, Ink::Warm};
  const bool isOnPodium = position >= 1 && position <= std::ssize(kMetals);
  podium->Owner()->SetActive(isOnPodium);
  positionLabel->GetComponent<Words>()->SetInk(isOnPodium ? Ink::Dark : Ink::Chalk);
  if (isOnPodium) podium->SetTint(Theme::ColorOf(kMetals[position - 1]));
}

void LeagueLeaderboardElement::Clear() {
  BaseListItem::Clear();
  profileElement->Clear();
  Tweens::CompleteAll(visuals);
  visuals->SetAnchoredPosition({});
  if (bragButton) bragButton->Placement()->SetLocalScale({1, 1, 1});
  if (braggedMark) braggedMark->SetLocalScale({1, 1, 1});
}

void LeagueLeaderboardElement::SetFtueUiElementId(const std::string& id) {
  if (ftueElement) ftueElement->SetElementId(id);
}

// ---- Animating a change of ranks

void LeagueLeaderboardElement::StandWhere(const LeagueLeaderboardElement& other) {
  visuals->SetAnchoredPosition((other.Placement()->LocalPosition() - Placement()->LocalPosition()).xy());
}

Tween LeagueLeaderboardElement::ComeToPlace(float seconds) {
  return AnchoredMoveTo(*visuals, {}, seconds).Ease(EaseKind::InOutCubic);
}

Transform& LeagueLeaderboardElement::BragPart() const {
  return Config()->AlreadyBraggedTo ? *braggedMark : *bragButton->Placement();
}

void LeagueLeaderboardElement::HideBrag() { BragPart().SetLocalScale({0, 0, 1}); }

Tween LeagueLeaderboardElement::ShowBrag() {
  return ScaleTo(BragPart(), {1, 1, 1}, Motion::kDialog.seconds).Ease(Motion::kDialog.ease);
}

}  // namespace lumaro
