#include "game/frontend/social/friends/SocialFriendElement.h"

#include "game/config/Config.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperFrontend.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/notifications/NotificationHandle.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/UIAnimCustomAction.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

using enum SocialPlayerConnection;

void SocialFriendDividerElement::OnStarted() {
  if (button)
    button->AddListener({this, [this] {
                           if (Config().ClickCallback) Config().ClickCallback();
                         }});
}

void SocialFriendDividerElement::Refresh() { title->SetLocalisedText(Config().DividerLocalisedText); }

void SocialFriendElement::OnInjected() {
  const auto onTap =
      [this](const Ref<UIButton>& button, const Ref<FlowMotion>& animation, bool connects, const char* source = "") {
        button->AddListener({this, [=, this] {
                               const Ref<SocialPlayer> player = Config().Profile;
                               if (!connects || HasName()) return Act(animation, player, connects, source);
                               coroutineRunner->StartCoroutine(ConnectWithName(animation, player, source));
                             }});
      };
  onTap(addFriendButton, animIsRequest, /*connects=*/true, "search");
  onTap(acceptFriendRequestButton, animRequestAccepted, /*connects=*/true);
  onTap(cancelFriendRequestButton, animRequestCancel, /*connects=*/false);
  onTap(declineFriendRequestButton, animRequestDecline, /*connects=*/false);
  removeFriendRequestButton->AddListener({this, &SocialFriendElement::AskToRemove});
  playAgainstButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(ShowSongBoard()); }});
  viewProfileButton->SetInteractable(profileStatsDataProvider->PlayerViewingEnabled());
  viewProfileButton->AddListener(
      {this, [this] {
         PublicViewProfileScreen::Open(
             *screenManager, *Config().Profile, PublicViewProfileScreen::SourceScreen::FriendList);
       }});
  if (elementSizing) elementSizing->CacheValues();
}

void SocialFriendElement::AddListeners() {
  Config().Profile->Changed.AddUnique(this, &SocialFriendElement::OnPlayerChanged);
}

void SocialFriendElement::RemoveListeners() {
  Config().Profile->Changed.Remove(this, &SocialFriendElement::OnPlayerChanged);
  RunPendingAction();
}

void SocialFriendElement::Clear() {
  BaseSocialFriendElement::Clear();
  profileElement->Clear();
}

// ---- Drawing

void SocialFriendElement::Refresh() {
  const Ref<SocialPlayer> player = Config().Profile;
  if (!player) return;
  loadSocialPlayerDispatcher->Dispatch({player});
  profileElement->Setup(player);
  UpdateState(*player);
  UpdateLabels(*player);
  UpdatePose(player->ConnectionType);
  if (timeSince) timeSince->Setup(LastNewsOf(*player));
}

void SocialFriendElement::UpdateState(const SocialPlayer& player) {
  using State = PlayerElementState::State;
  const SocialPlayerConnection connection = player.ConnectionType;
  state->SetStateActive(State::IsFriend, connection == Linked);
  state->SetStateActive(State::CanBeRemoved, connection == Linked && player.ArePurelyGameFriends());
  state->SetStateActive(State::CanBeAddedAsFriend, connection == NoConnection && !players->IsUser(&player));
  state->SetStateActive(State::FriendRequestSent, connection == UserRequested);
  state->SetStateActive(State::FriendRequestReceived, connection == TheyRequested);
  state->SetStateActive(State::Loading, !player.HasLoaded());
  gkidFriendGO->SetActive(player.AreSocialFriends);
}

void SocialFriendElement::UpdateLabels(const SocialPlayer& player) {
  auto named = [](const std::string& name) {
    return SwayLang::GetTranslator("social-screen-player-name-placeholder").Bind("playerName", name).ToString();
  };
  std::string first = named(player.Name()), second = named(player.UniqueName());
  if (player.ConnectionType == UserRequested) first = Lang::Tran("social-screen-you-sent-friend-request");
  if (player.ConnectionType == TheyRequested)
    first = std::exchange(second, Lang::Tran("social-screen-friend-request-received"));
  friendRequestNameLabel->SetLocalisedText(first);
  friendRequestSubLabelAndNameId->SetLocalisedText(second);
}

void SocialFriendElement::UpdatePose(SocialPlayerConnection connection) {
  if (elementSizing) elementSizing->PerformAction(connection == Linked ? 0 : 1);
  if (pendingAction) return;  // its animation is playing
  // animIsRequest is the last one, because the others began in its pose.
  for (const Ref<FlowMotion>& animation :
       {animRequestAccepted, animRequestDecline, animRequestCancel, animRequestRemove, animIsRequest}) {
    if (!animation) continue;
    animation->Rewind();
    animation->RestoreToOriginalState();
  }
  if (!animIsRequest || (connection != UserRequested && connection != TheyRequested)) return;
  animIsRequest->PlayFromStart();
  animIsRequest->Skip();
}

std::optional<DateTime> SocialFriendElement::LastNewsOf(const SocialPlayer& player) const {
  for (const Ref<INotificationHandle>& entry : feedData->SocialFeedToDisplay)
    if (auto* update = As<UpdateFriendState_NotificationHandle>(entry); update && update->Clide() == player.Clide)
      return update->TimeStamp();
  return {};
}

// ---- Actions

// The cached board can be older than the friendship, so it is loaded again. Without an answer the cached one must do.
Task<> SocialFriendElement::ShowSongBoard() {
  const Ptr<BeatmapTemplate> song = playSongModel->CurrentBeatmapTemplate();
  if (connectionNotice->ServerAnswers()) {
    const InteractionLock lock(*eventBus, "SocialFriendElement.ShowSongBoard");
    Completion<> loaded;
    friendLeaderboards->SyncLeaderboard(
        leaderboardNaming->GetBeatmapLeaderboardInfo(*song, /*friendsOnly=*/true),
        {this, [loaded](const SyncResult&) mutable { loaded.Set(); }});
    co_await server->AnsweredInTime(loaded);
  }
  songBoard->ShowBeatmapFriendLeaderboard(song, /*returningToMainMenuOnClose=*/false);
}

void SocialFriendElement::AskToRemove() {
  // Copied, because the row may show another player when the user answers.
  const Ref<SocialPlayer> player = Config().Profile;
  ShowPopupWithButtonsEvent popup;
  popup.Title = SwayLang::GetTranslator("dialog-removefriend-title").Bind("friend", player->Name()).ToString();
  popup.Description = SwayLang::GetTranslator("dialog-removefriend-body").Bind("friend", player->Name()).ToString();
  popup.ButtonA.Text = Lang::Tran("dialog-removefriend-no");
  popup.ButtonB = {.Text = Lang::Tran("dialog-removefriend-yes"), .Action = {this, [this, player] { Remove(player); }}};
  popupSignal->Dispatch(popup);
}

// Meanwhile the friend may have removed the player, and even asked again.
void SocialFriendElement::Remove(const Ref<SocialPlayer>& player) {
  if (player->ConnectionType == Linked) Act(animRequestRemove, player, /*connects=*/false);
}

bool SocialFriendElement::HasName() const { return !players->User().Name().empty(); }

// The other player reads who is asking. So a player without a name chooses one first.
Task<> SocialFriendElement::ConnectWithName(
    Ref<FlowMotion> animation, Ref<SocialPlayer> player, std::string socialSource) {
  if (createProfile->Active()) co_return;  // the button was tapped twice
  const SocialPlayerConnection before = player->ConnectionType;
  co_await createProfile->ShowCoroutine();
  while (createProfile->Active()) co_await NextFrame();
  if (HasName() && player->ConnectionType == before) Act(animation, player, /*connects=*/true, socialSource);
}

void SocialFriendElement::Act(const Ref<FlowMotion>& animation, const Ref<SocialPlayer>& player, bool connects,
                              const std::string& socialSource) {
  const Callback<> action{this, [=, this] {
                            if (connects) addFriend->Dispatch({player, socialSource});
                            else removeFriend->Dispatch({player});
                            player->DispatchChanged();
                          }};
  // After a question, the row may be inactive or show another player. Then there is nothing to animate.
  if (!ActiveAndEnabled() || Config().Profile != player) return action();
  if (pendingAction) return;
  pendingAction = action;
  StartCoroutine(ActAfter(animation));
}

Task<> SocialFriendElement::ActAfter(Ref<FlowMotion> animation) {
  if (animation) co_await animation->PlayCoroutine();
  RunPendingAction();
}

void SocialFriendElement::RunPendingAction() {
  if (pendingAction) std::exchange(pendingAction, {})();
}

}  // namespace lumaro
