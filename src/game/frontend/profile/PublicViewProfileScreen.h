#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class FlowMultiToggle;
class ProfileElement;
class ProfileStatsDataProvider;
class ProfileStatsElement;
class PublicProfileStatsData;
class ScreenManager;
class SocialPlayer;
class UIButton;

// Another player's card and statistics. Nothing can be touched until the server has sent them; without a profile it
// closes.
class PublicViewProfileScreen final : public UIDialog {
 public:
  enum class SourceScreen { Unknown, Leaderboard_Local, Leaderboard_Friends, Leaderboard_BeatmapFriends, FriendList };

  static void Open(ScreenManager& screens, SocialPlayer& player, SourceScreen source);
  void Setup(SocialPlayer& player, SourceScreen source);
  SourceScreen Source() const { return source; }  // for analytics

  std::string AnalayticsTrackingName() const override { return "view_profile"; }
  void OnInjected() override;

 private:
  void OnDataLoaded(const Ref<SocialPlayer>& loadedPlayer, const Ref<PublicProfileStatsData>& data);
  Task<> CloseOnceOpen();

  Inject<ProfileStatsDataProvider> profileDataProvider;

  Ref<ProfileElement> profileElement;
  Ref<ProfileStatsElement> statsUi;
  Ref<FlowMultiToggle> state;
  std::vector<Ref<UIButton>> closeButtons;

  Ref<SocialPlayer> player;
  SourceScreen source = SourceScreen::Unknown;

 public:
  using Self = PublicViewProfileScreen;
  using Authored = Fields<UIDialog, &Self::profileElement, &Self::statsUi, &Self::state, &Self::closeButtons>;
};

}  // namespace lumaro
