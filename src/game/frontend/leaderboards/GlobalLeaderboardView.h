#pragma once
#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"
#include "logic/friends/LeaderboardNaming.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

class ConnectionNotice;
class FlowMotion;
class LeagueLeaderboardElement;
class MainMenuController;
class ScreenManager;
class SocialLeaderboards;
class SocialPlayers;
class UIButton;
struct LeaderboardListChangedEvent;

// A large leaderboard from the server, which loads more rows while the player scrolls. The user's own row is pinned to
// the bottom. When the list reaches the user's place, the pinned row moves into the list.
class GlobalLeaderboardView final : public BaseLeagueLeaderboardView {
 public:
  void Setup(logic::LeaderboardInfo leaderboard) { leaderboardInfo = std::move(leaderboard); }
  void OnTransitionIn();  // shows cached rows if they are recent enough, and loads the rest

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void LoadNextPage();
  void OnListChanged(const LeaderboardListChangedEvent& event);
  void ShowWhetherReachable();
  void ShowEntries(const LeaderboardEntries& list, const Ref<LeaderboardDataEntry>& playerEntry);
  Ref<LeagueLeaderboardListData> RowOf(const Ref<LeaderboardDataEntry>& entry);
  void ViewProfile(SocialPlayer& player);
  float UnpinProgress() const;  // 0: pinned to the bottom; 1: the list's own row has replaced the pinned one

  Inject<ConnectionNotice> connection;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
  Inject<ScreenManager> screenManager;
  Inject<SocialLeaderboards> leaderboards;
  Inject<SocialPlayers> socialPlayers;
  Inject<config::LeaderboardsConfig> leaderboardsConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<LeaderboardListChangedEvent>> listChangedListener;

  std::vector<Ref<SceneObject>> listFewGOs, disabledGOs, unreachableGOs;
  int fewCountThreshold = 0;
  Ref<LeagueLeaderboardElement> pinnedPlayerElement;
  // Between these two positions, the pinned row moves together with the user's row in the list.
  Ref<RectTransform> unpinAnimationStartPosition, unpinAnimationEndPosition;
  Ref<FlowMotion> unpinningAnimation;  // its position follows UnpinProgress()
  std::vector<Ref<UIButton>> addFriendsButtons;

  logic::LeaderboardInfo leaderboardInfo;
  bool needToLoadMore = false;
  bool isUnreachable = false;

 public:
  using Self = GlobalLeaderboardView;
  using Authored =
      Fields<BaseLeagueLeaderboardView, &Self::listFewGOs, &Self::disabledGOs, &Self::unreachableGOs,
             &Self::fewCountThreshold, &Self::pinnedPlayerElement, &Self::unpinAnimationStartPosition,
             &Self::unpinAnimationEndPosition, &Self::unpinningAnimation, &Self::addFriendsButtons>;
};

}  // namespace lumaro
