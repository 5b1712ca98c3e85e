#pragma once
#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"
#include "logic/leaderboards/LeaderboardNaming.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMotion;
class LeagueLeaderboardElement;
class MainMenuController;
class ScreenManager;
class SocialLeaderboards;
class SocialPlayers;
class UIButton;
struct LeaderboardListChangedEvent;

// A large board of the server, which loads on as the player scrolls. The player's own row is pinned at the bottom until
// the list has come to it, and then moves into the list.
class GlobalLeaderboardView final : public BaseLeagueLeaderboardView {
 public:
  void Setup(logic::LeaderboardInfo leaderboard) { leaderboardInfo = std::move(leaderboard); }
  void OnTransitionIn();  // shows what is kept of it, unless that is too old, and loads the rest

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void LoadNextPage();
  void OnListChanged(const LeaderboardListChangedEvent& event);
  void ShowEntries(const LeaderboardEntries& list, const Ref<LeaderboardDataEntry>& playerEntry);
  Ref<LeagueLeaderboardListData> RowOf(const Ref<LeaderboardDataEntry>& entry);
  void ViewProfile(SocialPlayer& player);
  float UnpinProgress() const;  // 0 pinned, 1 once the list's own row of the player has taken its place

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
  Inject<ScreenManager> screenManager;
  Inject<SocialLeaderboards> leaderboards;
  Inject<SocialPlayers> socialPlayers;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<LeaderboardListChangedEvent>> listChangedListener;

  std::vector<Ref<SceneObject>> listFewGOs, disabledGOs;
  int fewCountThreshold = 0;
  Ref<LeagueLeaderboardElement> pinnedPlayerElement;
  // Between these two places the pinned row moves along with the player's row in the list.
  Ref<RectTransform> unpinAnimationStartPosition, unpinAnimationEndPosition;
  Ref<FlowMotion> unpinningAnimation;  // as far as the pinned row has come on its way
  std::vector<Ref<UIButton>> addFriendsButtons;

  logic::LeaderboardInfo leaderboardInfo;
  bool needToLoadMore = false;

 public:
  using Self = GlobalLeaderboardView;
  using Authored =
      Fields<BaseLeagueLeaderboardView, &Self::listFewGOs, &Self::disabledGOs, &Self::fewCountThreshold,
             &Self::pinnedPlayerElement, &Self::unpinAnimationStartPosition, &Self::unpinAnimationEndPosition,
             &Self::unpinningAnimation, &Self::addFriendsButtons>;
};

}  // namespace lumaro
