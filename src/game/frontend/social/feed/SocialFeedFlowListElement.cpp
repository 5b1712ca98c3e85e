#include "game/frontend/social/feed/SocialFeedFlowListElement.h"

#include "core/collections/ListQueries.h"
#include "core/random/QVRandom.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/navigation/SocialTab.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/services/notifications/NotificationHandle.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/friends/UserFriendBrags.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"

namespace lumaro {

void SocialFeedFlowListElement::OnStarted() {
  feedListChangedListener->Add({this, [this](SocialFeedDisplayListChanged) { needRefreshing = true; }});
  socialConnectionsChanged->Add({this, [this](SocialConnectionListChanged) { needRefreshing = true; }});
  invalidProfileFoundListener->Add({this, [this](const InvalidProfileFoundEvent&) { needRefreshing = true; }});
  // Which requests are still open is known only from the list of friends.
  loadAllFriends->Dispatch(
      {.OnlyIfRequired = true, .JustRetrieveClides = true, .Callback = {this, [this] { needRefreshing = true; }}});
}

void SocialFeedFlowListElement::OnUpdate() {
  if (needRefreshing) Refresh();
  else if (hasUnseenRows && !ActiveElements().empty() && std::exchange(hasUnseenRows, false))
    feedData->MarkSocialFeedAsSeen();
}

// The feed is marked as seen only after the rows have been drawn, because they mark what is new.
void SocialFeedFlowListElement::Refresh() {
  needRefreshing = false;
  std::vector<Ref<INotificationHandle>> rows =
      FindAll(feedData->SocialFeedToDisplay, [this](const auto& entry) { return IsValid(entry); });
  std::ranges::reverse(rows);
  emptyFeed->SetActive(rows.empty());
  hasUnseenRows = !rows.empty();
  if (rows.empty()) feedData->MarkSocialFeedAsSeen();
  RefreshActiveElements();
  Setup(std::move(rows));
}

bool SocialFeedFlowListElement::IsValid(const Ref<INotificationHandle>& entry) const {
  const auto* update = As<UpdateFriendState_NotificationHandle>(entry);
  if (update && update->Player().IsInvalid()) return false;  // for example, the account was deleted
  const auto* nudge = As<Nudge_NotificationHandle>(entry);
  if (!nudge) return true;
  const auto& brag = nudge->NotificationTO();
  return userFriendBrags->Get(brag.id) && campaignSongs->IsUserPlayable(brag.beatmap()) &&
         brag.beatmapVersion == logic::GetVersion(brag.beatmap());
}

Ref<SocialFeedElement> SocialFeedFlowListElement::GetItemPrefab(int index) {
  const Ref<INotificationHandle> entry = GetSafe(Configs(), index);
  if (As<Nudge_NotificationHandle>(entry)) return friendBrag;
  if (As<Share_NotificationHandle>(entry)) return friendShare;
  const auto* update = As<UpdateFriendState_NotificationHandle>(entry);
  return update && update->Player().ConnectionType == SocialPlayerConnection::TheyRequested
             ? friendRequestPrefab
             : prefab;
}

void SocialNoFeed::OnStarted() {
  Friends->AddListener({this, [this] { socialScreen->SelectState(SocialTab::Friends); }});
  std::vector<BeatmapTemplate*> liked, all;
  for (const model::BeatmapTO& owned : userBeatmaps->Songs()) {
    all.push_back(owned.template_());
    if (userLikedBeatmaps->IsLikedBeatmap(owned.template_())) liked.push_back(owned.template_());
  }
  const BeatmapTemplate* suggested = PickOne(liked.empty() ? all : liked);
  if (!suggested) return;
  const config::SongTemplate& song = *suggested->Song();
  songTitle->SetLoc(SwayLang::GetTranslator("social-no-feed-song")
                        .Bind("title", song.SongTitleLoc())
                        .Bind("artist", song.SongArtistLoc()));
}

}  // namespace lumaro
