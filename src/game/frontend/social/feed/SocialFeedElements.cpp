#include "game/frontend/social/feed/SocialFeedElements.h"

#include "game/config/Config.h"
#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/social/SocialScreenController.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/frontend/social/friends/SocialFriendElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/UserFriendBrags.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/vantor.model.h"
#include "model/vantor.notifications.h"

namespace lumaro {

static SocialPlayer& FriendOf(const Ref<INotificationHandle>& entry) {
  return As<UpdateFriendState_NotificationHandle>(entry)->Player();
}

static const char* StatusTextOf(vantor::notifications::UpdateFriendStatusType status) {
  using enum vantor::notifications::UpdateFriendStatusType;
  switch (status) {
    case RequestSent: return "socialhub-requestsent";
    case RequestReceived: return "socialhub-requestreceived";
    case Accepted: return "socialhub-friendadded";
    default: return nullptr;
  }
}

// ---- Requests

void SocialFeedElement_GenericFriendUpdate::AddListeners() {
  FriendOf(Config()).Changed.AddUnique(this, &SocialFeedElement_GenericFriendUpdate::OnPlayerChanged);
}

void SocialFeedElement_GenericFriendUpdate::RemoveListeners() {
  FriendOf(Config()).Changed.Remove(this, &SocialFeedElement_GenericFriendUpdate::OnPlayerChanged);
}

void SocialFeedElement_GenericFriendUpdate::Refresh() {
  const auto* update = As<UpdateFriendState_NotificationHandle>(Config());
  if (!update) return profileElement->Clear();
  profileElement->Setup(&update->Player());
  if (timeSince) timeSince->Setup(update->TimeStamp());
  const char* text = StatusTextOf(update->StatusType());
  if (!statusText) return;
  statusText->SetLocalisedText(
      text ? SwayLang::GetTranslator(text).Bind("name", update->Player().Name()).ToString() : "");
}

void SocialFeedElement_FriendRequest::Refresh() {
  if (Config()) friendElement->SetConfig({&FriendOf(Config())});
  else friendElement->Clear();
}

// ---- Brags

static int AbsoluteScoreOf(const Ptr<BeatmapScore>& score) { return score ? score->absoluteScore : 0; }

void SocialFeedElement_FriendBrag::OnInjected() {
  playButton->AddListener({this, [this] {
                             if (friendBrag) socialScreenController->ToGame(friendBrag);
                           }});
  closeButton->AddListener({this, [this] {
                              if (friendBrag) socialScreenController->HideBrag(*friendBrag);
                            }});
}

void SocialFeedElement_FriendBrag::Refresh() {
  const auto* nudge = As<Nudge_NotificationHandle>(Config());
  friendBrag = nudge ? userFriendBrags->Get(nudge->NotificationTO().id) : nullptr;
  if (!friendBrag) return;
  const bool isNew = feed->IsUnseen(friendBrag->date());
  // The two dates come from different clocks. So the scores decide whether the friend has improved the score.
  const bool isRaised = AbsoluteScoreOf(friendBrag->scoreToBeat) > AbsoluteScoreOf(nudge->NotificationTO().score);
  const bool isHighest =
      AbsoluteScoreOf(friendBrag->scoreToBeat) >=
      logic::GradingSystem::GetAbsoluteMaxScoreForDifficulty(*gameConfig, logic::GetDifficulty(friendBrag->beatmap()));
  state->SetStateActive("Beaten", friendBrag->beaten);
  state->SetStateActive("CanBeBeaten", !friendBrag->beaten && !isHighest);
  state->SetStateActive("IsHighest", !friendBrag->beaten && isHighest);
  state->SetStateActive("New", isNew);
  state->SetStateActive("UnseenScore", !isNew && isRaised && feed->IsUnseen(friendBrag->dateOfLastUpdate()));
  if (timeSince) timeSince->Setup(nudge->TimeStamp());  // friendBrag->date() is when this player received it
  bragElement->Setup(*friendBrag);
  songInfoElement->Setup(*friendBrag->beatmap());
  const model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(friendBrag->beatmap());
  if (owned && owned->HighestScore) yourScoreLabel->SetLoc(owned->HighestScore->absoluteScore);
}

// ---- Shared scores

void SocialFeedElement_FriendShare::OnInjected() {
  likeButton->AddListener({this, [this] {
                             state->SetStateActive("CanLike", false);
                             state->SetStateActive("Liked", true);
                           }});
}

void SocialFeedElement_FriendShare::Refresh() {
  const auto* share = As<Share_NotificationHandle>(Config());
  if (!share) return;
  state->SetStateActive("New", share->GetNumUnseenItems() > 0);
  state->SetStateActive("CanLike", !socialPlayers->IsUser(&share->Player()));
  state->SetStateActive("Liked", false);
  if (timeSince) timeSince->Setup(share->TimeStamp());
  scoreElement->Setup(share->Player(), share->NotificationTO().score.get());
  songInfoElement->Setup(*share->NotificationTO().beatmap());
}

}  // namespace lumaro
