#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class ConnectionNotice;
class FlowMultiToggle;
class GradeSummaryEntry;
class ProfileElement;
class ProfileStatsDataProvider;
class ProfileStatsElement;
class PublicProfileStatsData;
class ScreenManager;
class SocialPlayer;
class UIButton;
class VantorAppAnalytics;

// Another player's profile card and statistics. Input is locked until the server has sent the data. If there is no such
// profile, the screen closes and says so.
class PublicViewProfileScreen final : public UIDialog {
 public:
  enum class SourceScreen { Unknown, Leaderboard_Local, Leaderboard_Friends, Leaderboard_BeatmapFriends, FriendList };

  static void Open(ScreenManager& screens, SocialPlayer& player, SourceScreen source);
  void Setup(SocialPlayer& player, SourceScreen source);

  std::string AnalayticsTrackingName() const override { return {}; }  // Setup reports more details than this name
  void OnInjected() override;

 private:
  void OnDataLoaded(const Ref<SocialPlayer>& loadedPlayer, const Ref<PublicProfileStatsData>& data);
  Task<> CloseOnceOpen();

  Inject<ConnectionNotice> connection;
  Inject<ProfileStatsDataProvider> profileDataProvider;
  Inject<VantorAppAnalytics> analytics;

  Ref<ProfileElement> profileElement;
  Ref<ProfileStatsElement> statsUi;
  Ref<GradeSummaryEntry> starEntry;
  Ref<FlowMultiToggle> state;
  std::vector<Ref<UIButton>> closeButtons;

  Ref<SocialPlayer> player;

 public:
  using Self = PublicViewProfileScreen;
  using Authored =
      Fields<UIDialog, &Self::profileElement, &Self::statsUi, &Self::starEntry, &Self::state, &Self::closeButtons>;
};

}  // namespace lumaro
