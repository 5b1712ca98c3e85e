#include "game/frontend/social/SocialInstaller.h"

#include "engine/scene/Component.h"
#include "game/frontend/leaderboards/FixedListLeaderboardView.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperFrontend.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperGame.h"
#include "game/frontend/leaderboards/song/FriendRankElement.h"
#include "game/frontend/leaderboards/song/SongStartLeaderboard.h"
#include "game/frontend/profile/PublicViewProfileScreen.h"
#include "game/frontend/profile/looks/CallingCardElement.h"
#include "game/frontend/profile/looks/CallingCardVisualsElement.h"
#include "game/frontend/profile/looks/EmojiAutoLoader.h"
#include "game/frontend/profile/looks/ProfileElement.h"
#include "game/frontend/profile/looks/UsernameElement.h"
#include "game/frontend/profile/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/stats/ProfileStatsElement.h"
#include "game/frontend/social/brags/BragSender.h"
#include "game/frontend/social/brags/EmojiSelectorDialog.h"
#include "game/frontend/social/brags/FriendBragElement_Slimline.h"
#include "game/frontend/social/brags/FriendBragResultsScreen.h"
#include "game/frontend/social/brags/RankBragRooster.h"
#include "game/frontend/social/brags/ShareConfirmDialog.h"

namespace lumaro {

void BindSessionSocialScreens(DiContainer& session) {
  session.Bind<ProfileStatsDataProvider>();
  session.Bind<BragSender>();
  session.Bind<BeatmapLeaderboardScreenController>();
  session.Bind<BeatmapLeaderboardScreenHelperGame>();
}

void BindFrontendSocialScreens(DiContainer& frontend) {
  frontend.Bind<RankBragRooster>();
  frontend.Bind<BeatmapLeaderboardScreenHelperFrontend>();
}

void RegisterSocialComponents() {
  RegisterComponents<ProfileElement, UsernameElement, CallingCardElement, CallingCardVisualsElement, EmojiAutoLoader>();
  RegisterComponents<PublicViewProfileScreen, ProfileStatsElement, ProfileStatsSubElement, ProfileScreenStatElement>();
  RegisterComponents<EmojiSelectorDialog, EmojiSelectorElement, FriendBragElement_Slimline, FriendBragResultsScreen, ShareConfirmDialog>();
  RegisterComponents<LeagueLeaderboardElement, LeagueLeaderboardElementState, LeagueLeaderboardListElement>();
  RegisterComponents<FixedListLeaderboardView, GlobalLeaderboardView, MiniLeaderboardView>();
  RegisterComponents<BeatmapLeaderboardScreen, SongStartLeaderboard, FriendRankElement>();
}

}  // namespace lumaro
