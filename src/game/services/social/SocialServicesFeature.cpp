#include "game/services/social/SocialServicesFeature.h"

#include "core/injection/SignalCommand.h"
#include "engine/app/Application.h"
#include "game/config/Config.h"
#include "game/services/notifications/GameNotificationService.h"
#include "game/services/social/ImageStorage.h"
#include "game/services/social/ProfileImageProvider.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayerLoader.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LastPlayedBeatmapScoreTracking.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "game/services/social/calls/FriendListCommands.h"
#include "game/services/social/calls/InventedFriends.h"
#include "game/services/social/calls/PlayerCommands.h"
#include "game/services/social/calls/ScoreCommands.h"
#include "game/services/social/calls/SocialResponseErrorHandling.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/services/social/feed/UserSocialNotificationsManager.h"
#include "logic/profile/PlayerNaming.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

template <class TEvent, class TCommand>
static void BindCall(DiContainer& session) {
  BindCommand<Signal<TEvent>, TCommand>(session);
}

void SocialServicesFeature::BindApp(DiContainer& app) {
  app.Bind<ImageStorage>().FromInstanceInjected(New<ImageStorage>(Application::PersistentDataPath() + "/Images"));
}

void SocialServicesFeature::BindSession(DiContainer& session) {
  session.Bind<config::LeaderboardsConfig>().FromInstance(Config::GameConfig().leaderboardsConfig);
  session.Bind<Signal<RequestSocialPlayerLoadEvent>>();
  session.Bind<Signal<SearchPlayersByNameResultsEvent>>();
  session.Bind<Signal<SocialConnectionListChanged>>();
  session.Bind<Signal<SocialFeedDisplayListChanged>>();
  session.Bind<Signal<InvalidProfileFoundEvent>>();
  session.Bind<Signal<FriendNudgeSent>>();
  session.Bind<Signal<FriendScoreShareSent>>();
  session.Bind<Signal<LeaderboardListChangedEvent>>();

  BindCall<LoadAllSocialFriendsEvent, LoadAllSocialFriends_Command>(session);
  BindCall<LoadAllSocialFriendsCommsEvent, LoadAllSocialFriends_CommsCommand>(session);
  BindCall<LoadSocialFriendsDataEvent, LoadSocialFriendsData_Command>(session);
  BindCall<AddFriendEvent, AddFriend_Command>(session);
  BindCall<RemoveFriendEvent, RemoveFriend_Command>(session);
  BindCall<SearchPlayersByNameEvent, SearchPlayersByName_Command>(session);
  BindCall<NudgeFriendEvent, NudgeFriend_Command>(session);
  BindCall<FriendShareEvent, FriendShare_Command>(session);
  BindCall<GetLeaderboardEvent, GetLeaderboard_Command>(session);
  BindCall<GetLeaderboardWithViewsEvent, GetLeaderboardWithViews_Command>(session);
  BindCall<logic::NameChangedEvent, NameChangedPostProcess_Command>(session);  // an event of the rules

  session.Bind<SocialResponseErrorHandling>();
  session.Bind<SocialPlayers>();
  session.Bind<InventedFriends>();
  session.Bind<SocialPlayerLoader>();
  session.Bind<ProfileImageProvider>();
  session.Bind<SocialLeaderboards>();
  session.Bind<FriendLeaderboards>();
  session.Bind<LastPlayedBeatmapScoreTracking>();
  session.Bind<UserSocialFeedData>();
  session.Bind<GameNotificationService>();
  session.Bind<UserSocialNotificationsManager>();
}

}  // namespace lumaro
