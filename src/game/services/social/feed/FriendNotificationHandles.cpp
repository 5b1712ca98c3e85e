#include "game/services/social/feed/FriendNotificationHandles.h"

#include "game/config/DeveloperSettings.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model.h"

namespace lumaro {

using vantor::notifications::UpdateFriendStatusType;

// Older servers send the whole player, and newer ones only the id.
static std::string ClideOf(const std::string& clide, const Ptr<model::PlayerTO>& player) {
  return clide.empty() && player ? player->clide : clide;
}

// ---- Friend requests

std::string UpdateFriendState_NotificationHandle::Clide() const {
  return ClideOf(NotificationTO().friendClide, NotificationTO().player);
}

SocialPlayer& UpdateFriendState_NotificationHandle::Player() const {
  return Clide().empty() ? players->User() : players->GetOrCreatePlayer(Clide());
}

// The feed does not list players without a name.
int UpdateFriendState_NotificationHandle::GetNumUnseenItems() const {
  return Player().IsInvalid() ? 0 : FriendNotificationHandle::GetNumUnseenItems();
}

void UpdateFriendState_NotificationHandle::OnAdded() {
  if (Clide().empty()) return;
  std::erase_if(feed->SocialFeedToDisplay, [this](const Ref<INotificationHandle>& entry) {
    auto* earlier = As<UpdateFriendState_NotificationHandle>(entry);
    return earlier && earlier->Clide() == Clide();
  });
  if (StatusType() != UpdateFriendStatusType::Rejected && StatusType() != UpdateFriendStatusType::Removed) {
    loadPlayerDispatcher->Dispatch({&Player()});
    if (featureFlags->FriendListEnabled()) feed->SocialFeedToDisplay.push_back(this);
  }
  feedListChangedDispatcher->Dispatch({});
}

void UpdateFriendState_NotificationHandle::OnAddedLive() {
  if (Clide().empty()) return;
  using enum SocialPlayerConnection;
  SocialPlayer& player = Player();
  // A leaderboard may have loaded the player before they chose their name.
  if (NotificationTO().player) player.PopulateFromTO(NotificationTO().player);
  else if (player.IsInvalid()) loadDataDispatcher->Dispatch({.Clides = {player.Clide}});
  const SocialPlayerConnection before = player.ConnectionType;
  switch (StatusType()) {
    case UpdateFriendStatusType::Accepted: player.ConnectionType = Linked; break;
    case UpdateFriendStatusType::RequestReceived:
      player.ConnectionType = before == Linked ? Linked : TheyRequested;
      break;
    case UpdateFriendStatusType::Rejected:
    case UpdateFriendStatusType::Removed: player.ConnectionType = NoConnection; break;
    default: break;
  }
  if (player.ConnectionType == before) return;
  player.AreGameFriends = player.ConnectionType != NoConnection;
  player.DispatchChanged();
  friendListChangedDispatcher->Dispatch({});
}

// ---- Brags

std::string Nudge_NotificationHandle::Clide() const {
  return ClideOf(NotificationTO().sendingClide, NotificationTO().player);
}

void Nudge_NotificationHandle::OnAdded() {
  BeatmapTemplate* beatmap = NotificationTO().beatmap();
  if (!featureFlags->FriendsSongLeaderboardEnabled() || Clide().empty()) return;
  if (!beatmap || !campaignSongs->IsUserPlayable(beatmap) || !userBeatmaps->IsOwned(beatmap)) return;
  if (const model::FriendBragTO* known = userBrags->Get(NotificationTO().id); known && known->hidden) return;
  loadPlayerDispatcher->Dispatch({&players->GetOrCreatePlayer(Clide())});
  runner->StartCoroutine(StoreBrag());
}

// Adds the brag to the feed only after it was stored, because the feed removes brags that are not in the profile.
Task<> Nudge_NotificationHandle::StoreBrag() {
  co_await vexorClient->Answered();
  if (!userBrags->Get(NotificationTO().id)) {
    auto audit = New<commands::FriendBragReceived_VexorAudit>(NotificationTO().Root());
    audit->Brag = &NotificationTO();
    vexorClient->Execute(audit);
  }
  feed->SocialFeedToDisplay.push_back(this);
  feedListChangedDispatcher->Dispatch({});
}

// ---- Shared scores

SocialPlayer& Share_NotificationHandle::Player() const {
  const std::string clide = ClideOf(NotificationTO().sendingClide, NotificationTO().player);
  return clide.empty() ? players->User() : players->GetOrCreatePlayer(clide);
}

void Share_NotificationHandle::OnAdded() {
  if (!developerSettings->DebugSettings_EnableScoreShareFeature.Value() || !NotificationTO().beatmap()) return;
  if (NotificationTO().player && !Player().HasLoaded()) Player().PopulateFromTO(NotificationTO().player);
  loadPlayerDispatcher->Dispatch({&Player()});
  feed->SocialFeedToDisplay.push_back(this);
  feedListChangedDispatcher->Dispatch({});
}

}  // namespace lumaro
