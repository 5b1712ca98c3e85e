#include "game/frontend/social/friends/FriendsFlowListElement.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/SceneObject.h"
#include "game/app/GameObjectUtils.h"
#include "game/frontend/options/account/signin/AccountBindingSignInSettingsElement.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

void FriendsFlowListElement::OnStarted() {
  const bool isOn = featureFlags->FriendListEnabled();
  SetAllActive(!isOn, disabledDisplay);
  SetAllActive(isOn, featureEnabledDisplay);
  if (!isOn) return;
  socialConnectionsChanged->Add({this, [this](SocialConnectionListChanged) { needRefreshing = true; }});
  invalidProfileFoundListener->Add({this, [this](const InvalidProfileFoundEvent&) { needRefreshing = true; }});
  searchResult->Add({this, [this](const SearchPlayersByNameResultsEvent& results) {
                       search = results;
                       needRefreshing = true;
                     }});
  loadAllFriends->Dispatch(
      {.OnlyIfRequired = true, .JustRetrieveClides = true, .Callback = {this, [this] { needRefreshing = true; }}});
  SetupList();
}

// Runs after the tasks, because the rows change in them. The list must be sorted in the same frame.
void FriendsFlowListElement::OnLateUpdate() {
  const bool isSilent = !connection->ServerAnswers();
  if (std::exchange(isServerSilent, isSilent) != isSilent) needRefreshing = true;
  if (needRefreshing && featureFlags->FriendListEnabled()) SetupList();
}

bool FriendsFlowListElement::SupportsSocialFriends() const {
  return featureFlags->GKIDEnabled() &&
         AccountBindingSignInSettingsElement::HasSomethingToOffer(*featureFlags, *signIns);
}

void FriendsFlowListElement::SetupList() {
  needRefreshing = false;
  const bool isSearching = !search.searchTerm.empty();
  Rows rows = isSearching ? SearchRows() : FriendRows();
  if (!isSearching && !rows.empty() && SupportsSocialFriends()) rows.push_back({.SocialLoginButtons = true});
  const bool isWaiting = rows.empty() && !players->HasLoadedFriendsOnce;
  SetAllActive(isWaiting && !isServerSilent, loadingDisplay);
  SetAllActive(isWaiting && isServerSilent, unreachableDisplay);
  SetAllActive(rows.empty() && players->HasLoadedFriendsOnce, noFriendsDisplay);
  RefreshActiveElements();
  Setup(std::move(rows));
  socialFeed->MarkSeenNewFriendRequestsIfRequired();
}

FriendsFlowListElement::Rows FriendsFlowListElement::RowsOf(const std::vector<Ref<SocialPlayer>>& shown) const {
  Rows rows;
  for (const Ref<SocialPlayer>& player : shown)
    if (!player->IsInvalid() && !players->IsUser(player.get())) rows.push_back({player});
  return rows;
}

FriendsFlowListElement::Rows FriendsFlowListElement::SearchRows() const {
  if (search.error) return {{.DividerLocalisedText = Lang::Tran("social-search-tab-error")}};
  Rows rows = RowsOf(search.results);
  const char* title = search.results.empty() ? "social-search-tab-no-results" : "social-search-tab";
  rows.insert(rows.begin(), {.DividerLocalisedText = Lang::Tran(title)});
  return rows;
}

FriendsFlowListElement::Rows FriendsFlowListElement::FriendRows() {
  Rows rows = RowsOf(players->GetAllAnyConnectionPlayers());
  SortStable(
      rows, [](const auto& a, const auto& b) { return b.Profile->ConnectionType <=> a.Profile->ConnectionType; });
  int requests =
      IndexOf(rows, [](const auto& row) { return row.Profile->ConnectionType == SocialPlayerConnection::Linked; });
  if (requests < 1) return rows;

  if (requests >= 2 && !expandMultiRequests) {
    rows[1] = {.DividerLocalisedText =
                   SwayLang::GetTranslator("social-search-tab-num-requests").Bind("num", requests - 1).ToString(),
               .ClickCallback = {this, [this] { expandMultiRequests = needRefreshing = true; }}};
    rows.erase(rows.begin() + 2, rows.begin() + requests);
    requests = 2;
  }
  rows.insert(rows.begin() + requests, {.DividerLocalisedText = Lang::Tran("social-search-tab-friends")});
  return rows;
}

Ref<BaseSocialFriendElement> FriendsFlowListElement::GetItemPrefab(int index) {
  const PlayerElementConfig* row = GetConfig(index);
  if (!row || row->Profile) return prefab;
  if (row->SocialLoginButtons) return socialLoginButtons;
  return row->ClickCallback ? expandPrefab : headerPrefab;
}

}  // namespace lumaro
