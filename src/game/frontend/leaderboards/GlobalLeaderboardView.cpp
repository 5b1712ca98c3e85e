#include "game/frontend/leaderboards/GlobalLeaderboardView.h"

#include "engine/scene/SceneObject.h"
#include "game/app/GameObjectUtils.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/SocialTab.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/events.h"

namespace lumaro {

static constexpr int kRowsAhead = 5;  // the next page is loaded when so few rows are left below

void GlobalLeaderboardView::OnInjected() {
  listChangedListener->Add(this, &GlobalLeaderboardView::OnListChanged);
  leaderboardList->SigItemFilled.Add(
      {this, [this](LeagueLeaderboardElement* element) {
         needToLoadMore |=
             element->Config()->Player() && element->Config()->Position() >= std::ssize(Entries()) - kRowsAhead;
       }});
  for (const Ref<UIButton>& button : addFriendsButtons)
    button->AddListener(
        {this, [this] { coroutineRunner->StartCoroutine(mainMenuController->StartSocialFlow(SocialTab::Friends)); }});
}

void GlobalLeaderboardView::OnTransitionIn() {
  const bool isOn =
      leaderboardInfo.FriendsOnly
          ? featureFlags->FriendsLeaderboardEnabled()
          : featureFlags->GlobalLeaderboardEnabled();
  SetAllActive(!isOn, disabledGOs);
  isUnreachable = false;
  if (!isOn) return SetAllActive(false, listEmptyGOs);
  leaderboards->ClearLeaderboardIfExpired(leaderboardInfo);
  const SocialLeaderboards::LeaderboardCacheData* kept = leaderboards->GetDataForLeaderboard(leaderboardInfo);
  if (kept && (!kept->List.empty() || kept->ReachedEnd)) return ShowEntries(kept->List, kept->PlayerEntry);
  Clear();
  LoadNextPage();
}

void GlobalLeaderboardView::OnLateUpdate() {
  if (std::exchange(needToLoadMore, false)) LoadNextPage();
  ShowWhetherReachable();
  const float unpinned = pinnedPlayerElement->Config() ? UnpinProgress() : 1;
  pinnedPlayerElement->Owner()->SetActive(unpinned < 1);
  if (unpinned == 1) return;
  const Vec3 start = unpinAnimationStartPosition->Position(), end = unpinAnimationEndPosition->Position();
  pinnedPlayerElement->Placement()->SetPosition(start + (end - start) * unpinned);
  unpinningAnimation->SetPosition(unpinned * unpinningAnimation->Duration());
}

// Empty rows would look like a leaderboard that loads for ever. When the server answers again, they would flash up for
// some frames, until it has sent the first page.
void GlobalLeaderboardView::ShowWhetherReachable() {
  const bool isLoadingFirstPage = !Entries().empty() && !Entries().front()->Data->Loaded;
  isUnreachable = isLoadingFirstPage && (isUnreachable || !connection->ServerAnswers());
  SetAllActive(isUnreachable, unreachableGOs);
  leaderboardList->Owner()->SetActive(!isUnreachable);
}

void GlobalLeaderboardView::LoadNextPage() {
  const int limit = leaderboardInfo.FriendsOnly ? -1 : leaderboardsConfig->maxGlobalLeaderboardRows;
  leaderboards->TryLoadNext(leaderboardInfo, limit);
  const auto& board = *leaderboards->GetDataForLeaderboard(leaderboardInfo);  // the data can already be there
  if (board.List.size() != Entries().size()) ShowEntries(board.List, board.PlayerEntry);
}

void GlobalLeaderboardView::OnListChanged(const LeaderboardListChangedEvent& event) {
  if (!event.Leaderboard.AreTheSame(leaderboardInfo)) return;
  const SocialLeaderboards::LeaderboardCacheData* kept = leaderboards->GetDataForLeaderboard(leaderboardInfo);
  const bool isComplete = featureFlags->FriendLeaderboardRefreshBugfix() && kept && kept->ReachedEnd;
  if (ActiveInHierarchy() || isComplete) ShowEntries(event.Entries, event.PlayerEntry);
}

void GlobalLeaderboardView::ShowEntries(const LeaderboardEntries& list, const Ref<LeaderboardDataEntry>& playerEntry) {
  LeaderboardRows rows;
  rows.reserve(list.size());
  for (std::size_t i = 0; i < list.size(); ++i) {  // reuses existing rows, because a leaderboard can be long
    const bool isKept = i < Entries().size() && Entries()[i]->Data == list[i];
    rows.push_back(isKept ? Entries()[i] : RowOf(list[i]));
  }
  Show(std::move(rows));
  SetAllActive(fewCountThreshold >= 1 && std::ssize(list) <= fewCountThreshold, listFewGOs);
  ShowAddFriendsButtons(addFriendsButtons, list.size());

  Ref<LeagueLeaderboardListData> pinned = playerEntry ? RowOf(playerEntry) : nullptr;
  if (pinned) {
    pinned->ShowScore = false;
    pinned->ShowPercentile =
        pinned->Position() < 1 || pinned->Position() >= leaderboardsConfig->maxGlobalLeaderboardRows;
  }
  pinnedPlayerElement->SetConfig(pinned);
}

Ref<LeagueLeaderboardListData> GlobalLeaderboardView::RowOf(const Ref<LeaderboardDataEntry>& entry) {
  auto row = New<LeagueLeaderboardListData>(entry);
  row->BeatmapType = leaderboardInfo.BeatmapType;
  row->ShowGrades = row->ShowScore = true;
  row->IsUser = socialPlayers->IsUser(row->Player());
  row->OnViewProfileSelected = {this, &GlobalLeaderboardView::ViewProfile};
  return row;
}

void GlobalLeaderboardView::ViewProfile(SocialPlayer& player) {
  using enum PublicViewProfileScreen::SourceScreen;
  const auto amongFriends = leaderboardInfo.Beatmap ? Leaderboard_BeatmapFriends : Leaderboard_Friends;
  PublicViewProfileScreen::Open(*screenManager, player, leaderboardInfo.FriendsOnly ? amongFriends : Leaderboard_Local);
}

float GlobalLeaderboardView::UnpinProgress() const {
  const float start = unpinAnimationStartPosition->Position().y, end = unpinAnimationEndPosition->Position().y;
  for (const Ref<LeagueLeaderboardElement>& row : ActiveElements()) {
    if (!row->Config() || !row->Config()->IsUser) continue;
    const auto corners = row->Area()->WorldCorners();
    const float middle = (corners[0].y + corners[1].y) / 2;
    return std::clamp((middle - start) / (end - start), 0.0f, 1.0f);
  }
  return 0;
}

}  // namespace lumaro
